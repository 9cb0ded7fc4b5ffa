#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "runtime/Exception.h"

namespace Engine {

/// A file operation that failed, with the system's error number, so that callers can tell a full disk from a
/// missing file.
class FileException : public Runtime::IOException {
public:
    /// "Cannot <action> '<path>': <the system's reason>"
    FileException(std::string_view action, std::string_view path, int code);

    bool IsDiskFull() const;
    bool IsMissing() const;

    const int Code;
};

/// Whole files. Nothing here is ever written in place: new content goes to a file of its own beside the
/// target (".tmp"), reaches the disk, and then takes the target's name. Whoever is killed in between leaves
/// the old file or the new one, whole. Contents are std::string, be they text or bytes. What fails throws a
/// FileException.
namespace Files {

inline constexpr std::string_view TemporaryExtension = ".tmp";
inline constexpr std::string_view PreviousExtension = ".bac";

/// What becomes of the content that a write replaces: Keep leaves it beside the target, as ".bac".
enum class Previous { Discard, Keep };

bool Exists(const std::string& path);
bool FolderExists(const std::string& path);
int64_t Size(const std::string& path);

std::string ReadBytes(const std::string& path);
/// The file as UTF-8, without a byte-order mark; files that are marked as UTF-16 are converted.
std::string ReadText(const std::string& path);
/// The same for content that came from elsewhere.
std::string DecodeText(std::string bytes);

void Write(const std::string& path, std::string_view content, Previous previous = Previous::Discard);
/// Gives a finished file the target's name. Without a target this is a plain move, and an older ".bac" stays.
void Replace(const std::string& path, const std::string& temporary, Previous previous = Previous::Discard);
void Copy(const std::string& from, const std::string& to, Previous previous = Previous::Discard);
/// Fails with EEXIST when there is something at the new place.
void Move(const std::string& from, const std::string& to);
/// Adds to the end in place, for logs; the system decides when it reaches the disk.
void Append(const std::string& path, std::string_view content);

/// False when there was nothing to delete.
bool Delete(const std::string& path);
/// With all that lies in it.
bool DeleteFolder(const std::string& path);
/// With its parents; one that is there already is fine.
void CreateFolder(const std::string& path);

/// The paths of the files (or folders) right in a folder whose names match a pattern of * and ?, by name. A
/// missing folder has none.
std::vector<std::string> List(const std::string& folder, const std::string& pattern = "*");
std::vector<std::string> ListFolders(const std::string& folder, const std::string& pattern = "*");

/// The folder and the name with one "/" between them; an absolute name stands for itself.
std::string Combine(std::string_view folder, std::string_view name);
/// Whether a name from outside can stand in a path: it is not empty, and leads to no other folder.
bool IsPlainName(std::string_view name);
/// "." for a bare name.
std::string FolderOf(const std::string& path);

}  // namespace Files
}  // namespace Engine
