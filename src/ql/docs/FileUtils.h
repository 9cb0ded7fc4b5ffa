#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace QL {

/// A file together with its companions: ".tmp", which a write that was interrupted leaves, and ".bac", the
/// version before. Whole files are written with Engine::Files or DocumentFile.
struct FileUtils {
    /// Also those of its companions that exist.
    static void DeleteAllFiles(const std::string& path);

    /// Megabytes of 1,048,576 bytes, rounded down.
    static uint64_t ConvertToMbStrict(uint64_t sizeInBytes) { return sizeInBytes >> 20; }
    static double ConvertToMb(double sizeInBytes, int digits);
    static int64_t GetBytesFromMb(int64_t mbs) { return mbs << 20; }
    /// "1.5 KB"
    static std::string FormatSize(uint64_t sizeInBytes, int digits);
};

/// Whole folders. What fails throws a FileException.
struct IOUtils {
    /// The folder is there afterwards, and empty.
    static void CleanDirectory(const std::string& path);
    /// With all subfolders, over what lies there already, without what file managers leave behind.
    static void CopyDirectory(const std::string& sourcePath, const std::string& destinationPath);
    static bool IsUnwantedSystemFile(const std::string& path);
    /// Empty parts are kept: an absolute path begins with one.
    static std::vector<std::string> SplitPath(const std::string& path);
};

}  // namespace QL
