/*
 * Deletes files with their companions, turns sizes into text, and empties or copies whole folders
 * through the engine's file functions.
 */
#include "ql/docs/FileUtils.h"

#include <cerrno>

#include "engine/files/Files.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace QL {

void FileUtils::DeleteAllFiles(const std::string& path) {
    using namespace Engine::Files;
    Delete(path);
    Delete(path + std::string(TemporaryExtension));
    Delete(path + std::string(PreviousExtension));
}

double FileUtils::ConvertToMb(double sizeInBytes, int digits) {
    return Runtime::RoundHalfEven(sizeInBytes / 1024 / 1024, digits);
}

std::string FileUtils::FormatSize(uint64_t sizeInBytes, int digits) {
    if (sizeInBytes < 1024) return std::to_string(sizeInBytes) + " B";
    double size = static_cast<double>(sizeInBytes);
    for (const char* unit : {" KB", " MB", " GB"}) {
        size /= 1024;
        // The rounded value decides the unit: 1,048,575 bytes with one digit round to 1024 KB and
        // so go on to 1 MB. GB is the last unit, however large the number.
        const double rounded = Runtime::RoundHalfEven(size, digits);
        if (rounded < 1024 || unit == std::string_view(" GB")) return Runtime::NumberText(rounded) + unit;
    }
    return {};
}

// Empty for a path that ends in "/", because empty parts are kept.
static std::string LastPartOf(const std::string& path) {
    return IOUtils::SplitPath(path).back();
}

void IOUtils::CleanDirectory(const std::string& path) {
    Engine::Files::DeleteFolder(path);
    Engine::Files::CreateFolder(path);
}

void IOUtils::CopyDirectory(const std::string& sourcePath, const std::string& destinationPath) {
    using namespace Engine::Files;
    // Checked before the destination is created, so a missing source leaves no empty folder
    // behind.
    if (!FolderExists(sourcePath)) throw Engine::FileException("copy", sourcePath, ENOENT);
    CreateFolder(destinationPath);
    for (const std::string& file : List(sourcePath)) {
        // Only files pass through this filter; a subfolder is copied whatever its name.
        if (!IsUnwantedSystemFile(file)) Copy(file, Combine(destinationPath, LastPartOf(file)));
    }
    for (const std::string& folder : ListFolders(sourcePath))
        CopyDirectory(folder, Combine(destinationPath, LastPartOf(folder)));
}

bool IOUtils::IsUnwantedSystemFile(const std::string& path) {
    return LastPartOf(path) == ".DS_Store";
}

std::vector<std::string> IOUtils::SplitPath(const std::string& path) {
    return Runtime::Split(path, "/");
}

}  // namespace QL
