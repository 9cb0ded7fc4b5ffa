#include "ql/docs/FileUtils.h"

#include "engine/files/Files.h"
#include "runtime/Numbers.h"

namespace QL {

void FileUtils::DeleteAllFiles(const std::string& path) {
    using namespace Engine::Files;
    Delete(path);
    Delete(path + std::string(TemporaryExtension));
    Delete(path + std::string(PreviousExtension));
}

double FileUtils::ConvertToMb(uint64_t sizeInBytes, int digits) {
    return Runtime::RoundHalfEven(static_cast<double>(sizeInBytes) / 1024 / 1024, digits);
}

std::string FileUtils::FormatSize(uint64_t sizeInBytes, int digits) {
    if (sizeInBytes < 1024) return std::to_string(sizeInBytes) + " B";
    double size = static_cast<double>(sizeInBytes);
    for (const char* unit : {" KB", " MB", " GB"}) {
        size /= 1024;
        const double rounded = Runtime::RoundHalfEven(size, digits);
        if (rounded < 1024 || unit == std::string_view(" GB")) return Runtime::NumberText(rounded) + unit;
    }
    return {};
}

}  // namespace QL
