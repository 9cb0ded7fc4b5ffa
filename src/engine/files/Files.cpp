/*
 * Wraps the system's file calls and turns their failures into a FileException that keeps the error
 * code. Write fills a temporary file beside the target, and Replace flushes it, keeps the previous
 * content if asked, renames it over the target and flushes the folder, so that readers find either
 * the old content or the new. Append is the exception and writes into the file itself. OpenFile
 * holds the descriptor for reading and writing alike.
 */
#include "engine/files/Files.h"

#include <fcntl.h>
#include <fnmatch.h>
#include <sys/stat.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <cstdio>
#include <cstring>
#include <filesystem>

#include "runtime/Text.h"

namespace Engine {

namespace {

// A user's used-up quota counts as a full disk, too.
bool IsDiskFullCode(int code) {
    return code == ENOSPC || code == EDQUOT;
}

/// An open file, closed at the end of its scope.
class OpenFile {
public:
    // Action and path are only referred to, so they must outlive the object. When opening fails
    // the constructor throws and the destructor does not run, so no invalid descriptor is closed.
    // O_CLOEXEC keeps the descriptor from programs started meanwhile.
    OpenFile(std::string_view action, const std::string& path, int flags)
        : _action(action), _path(path), _descriptor(open(path.c_str(), flags | O_CLOEXEC, 0666)) {
        if (_descriptor < 0) Throw();
    }
    ~OpenFile() { close(_descriptor); }
    OpenFile(const OpenFile&) = delete;
    OpenFile& operator=(const OpenFile&) = delete;

    std::string ReadAll() {
        std::string content;
        size_t length = 0;
        struct stat facts = {};
        fstat(_descriptor, &facts);
        for (;;) {
            // One byte more than the file has, so that its end shows without growing; system files tell no
            // size.
            content.resize(std::max<size_t>(facts.st_size + 1, length + 4096));
            const ssize_t count = read(_descriptor, content.data() + length, content.size() - length);
            // A signal came before any data did; the read is simply repeated.
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) Throw();
            length += count;
            // Only a read of nothing marks the end. A file under /proc reports size 0, so the
            // buffer grows to 4096 bytes beyond what has been read until that happens.
            if (count == 0) break;
        }
        content.resize(length);
        return content;
    }

    // The system may take only a part, so what remains is offered again.
    void WriteAll(std::string_view content) {
        while (!content.empty()) {
            const ssize_t count = write(_descriptor, content.data(), content.size());
            if (count < 0 && errno == EINTR) continue;
            if (count < 0) Throw();
            content.remove_prefix(count);
        }
    }

    void Flush() {
        if (fsync(_descriptor) != 0) Throw();
    }

private:
    // Reads errno, so it must directly follow the call that failed.
    [[noreturn]] void Throw() const { throw FileException(_action, _path, errno); }

    std::string_view _action;
    const std::string& _path;
    int _descriptor;
};

void Rename(const std::string& from, const std::string& to) {
    if (rename(from.c_str(), to.c_str()) != 0) throw FileException("replace", to, errno);
}

void WriteNew(const std::string& path, std::string_view content) {
    try {
        // Truncating lets a leftover from an interrupted run be overwritten. The nameless object
        // closes the file at the end of this statement, before the file can be removed below.
        OpenFile("write", path, O_WRONLY | O_CREAT | O_TRUNC).WriteAll(content);
    } catch (const FileException&) {
        unlink(path.c_str());  // a full disk needs the room
        throw;
    }
}

/// Puts a second name on the present content, so that the target is there all the time.
void KeepPrevious(const std::string& path) {
    const std::string previous = path + std::string(Files::PreviousExtension);
    const std::string temporary = previous + std::string(Files::TemporaryExtension);
    // link refuses a name that exists, so a leftover must go first.
    unlink(temporary.c_str());
    if (link(path.c_str(), temporary.c_str()) != 0) {
        // Nothing has been written under this name yet, so there is nothing to keep.
        if (errno == ENOENT) return;
        WriteNew(temporary, Files::ReadBytes(path));  // some memory cards know no second names
    }
    Rename(temporary, previous);
    unlink(temporary.c_str());  // renaming leaves both names when they already meant the same file
}

/// A new name is safe only when its folder is on the disk. Not all file systems offer that; the content is in
/// place by then, so it is no failure.
void FlushFolder(const std::string& path) {
    const int descriptor = open(Files::FolderOf(path).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    if (descriptor < 0) return;
    fsync(descriptor);
    close(descriptor);
}

std::vector<std::string> ListEntries(const std::string& folder, const std::string& pattern, bool folders) {
    std::vector<std::string> paths;
    std::error_code error;
    for (std::filesystem::directory_iterator entry(folder, error), end; !error && entry != end;
         entry.increment(error)) {
        std::error_code vanished;
        // With an error code of its own, an entry that vanishes during the listing does not end
        // the loop.
        if (entry->is_directory(vanished) != folders) continue;
        if (fnmatch(pattern.c_str(), entry->path().filename().c_str(), 0) == 0)
            paths.push_back(entry->path());
    }
    // A folder that does not exist gives an empty list; other errors throw.
    if (error && error.value() != ENOENT) throw FileException("list", folder, error.value());
    // The system lists in no particular order. Sorting goes by bytes, so "a10" comes before "a2".
    std::sort(paths.begin(), paths.end());
    return paths;
}

}  // namespace

// The action completes the sentence, as in "Cannot read 'a.txt': No such file or directory", so it
// must be a verb that fits.
FileException::FileException(std::string_view action, std::string_view path, int code)
    : IOException("Cannot " + std::string(action) + " '" + std::string(path) +
                  "': " + (IsDiskFullCode(code) ? "Disk full" : std::strerror(code))),
      Code(code) {}

bool FileException::IsDiskFull() const {
    return IsDiskFullCode(Code);
}
bool FileException::IsMissing() const {
    return Code == ENOENT;
}

namespace Files {

// Links are followed, so one that leads nowhere does not exist.
bool Exists(const std::string& path) {
    struct stat facts;
    return stat(path.c_str(), &facts) == 0 && !S_ISDIR(facts.st_mode);
}

bool FolderExists(const std::string& path) {
    struct stat facts;
    return stat(path.c_str(), &facts) == 0 && S_ISDIR(facts.st_mode);
}

int64_t Size(const std::string& path) {
    struct stat facts;
    if (stat(path.c_str(), &facts) != 0) throw FileException("measure", path, errno);
    return facts.st_size;
}

std::string ReadBytes(const std::string& path) {
    return OpenFile("read", path, O_RDONLY).ReadAll();
}

std::string ReadText(const std::string& path) {
    return DecodeText(ReadBytes(path));
}

std::string DecodeText(std::string bytes) {
    // Careless tools put the mark there twice.
    for (int i = 0; i < 2 && bytes.starts_with("\xEF\xBB\xBF"); ++i) bytes.erase(0, 3);
    const bool bigEndian = bytes.starts_with("\xFE\xFF");
    if (!bigEndian && !bytes.starts_with("\xFF\xFE")) return bytes;
    std::u16string units;
    // Starts behind the mark and drops an odd last byte. After FE FF, the bytes 04 1F give 0x041F;
    // after FF FE the same character is stored as 1F 04.
    for (size_t i = 2; i + 1 < bytes.size(); i += 2) {
        const auto first = static_cast<unsigned char>(bytes[i]);
        const auto second = static_cast<unsigned char>(bytes[i + 1]);
        units += static_cast<char16_t>(bigEndian ? first << 8 | second : second << 8 | first);
    }
    return Runtime::ToUtf8(units);
}

void Write(const std::string& path, std::string_view content, Previous previous) {
    // Lies in the target's folder because renaming works only within one file system.
    const std::string temporary = path + std::string(TemporaryExtension);
    WriteNew(temporary, content);
    Replace(path, temporary, previous);
}

void Replace(const std::string& path, const std::string& temporary, Previous previous) {
    // The content must reach the disk before the name does, or a power failure could leave the
    // name with incomplete content.
    OpenFile("write", temporary, O_RDONLY).Flush();
    // Has to precede the renaming, which takes the old content's name away.
    if (previous == Previous::Keep) KeepPrevious(path);
    Rename(temporary, path);
    FlushFolder(path);
}

void Copy(const std::string& from, const std::string& to, Previous previous) {
    Write(to, ReadBytes(from), previous);
}

void Move(const std::string& from, const std::string& to) {
    // Refuses an existing target in the same step as the move, with EEXIST.
    if (renameat2(AT_FDCWD, from.c_str(), AT_FDCWD, to.c_str(), RENAME_NOREPLACE) == 0) return;
    // EINVAL comes from file systems without this flag and ENOSYS from kernels without the call;
    // other errors are final.
    if (errno != EINVAL && errno != ENOSYS) throw FileException("move to", to, errno);
    // The file system cannot do both in one step.
    if (Exists(to) || FolderExists(to)) throw FileException("move to", to, EEXIST);
    Rename(from, to);
}

void Append(const std::string& path, std::string_view content) {
    OpenFile("write", path, O_WRONLY | O_CREAT | O_APPEND).WriteAll(content);
}

bool Delete(const std::string& path) {
    if (unlink(path.c_str()) == 0) return true;
    // Saved because lstat below may overwrite it.
    const int reason = errno;
    // A disk that is only for reading refuses before it looks.
    struct stat facts;
    if (reason == ENOENT || (lstat(path.c_str(), &facts) != 0 && errno == ENOENT)) return false;
    throw FileException("delete", path, reason);
}

bool DeleteFolder(const std::string& path) {
    std::error_code error;
    // remove_all counts what it removed, so a missing folder gives 0 and thus false.
    const bool deleted = std::filesystem::remove_all(path, error) > 0;
    if (error) throw FileException("delete", path, error.value());
    return deleted;
}

// Creates missing parents as well, and a folder that is already there is no error.
void CreateFolder(const std::string& path) {
    std::error_code error;
    std::filesystem::create_directories(path, error);
    if (error) throw FileException("create", path, error.value());
}

std::vector<std::string> List(const std::string& folder, const std::string& pattern) {
    return ListEntries(folder, pattern, false);
}

std::vector<std::string> ListFolders(const std::string& folder, const std::string& pattern) {
    return ListEntries(folder, pattern, true);
}

// An absolute name ignores the folder: "/a" and "/b" give "/b", while "a" and "b" give "a/b".
std::string Combine(std::string_view folder, std::string_view name) {
    if (folder.empty() || name.starts_with('/')) return std::string(name);
    std::string path(folder);
    if (!path.ends_with('/')) path += '/';
    return path.append(name);
}

bool IsPlainName(std::string_view name) {
    // The length is given because the text would otherwise end before its zero character, which
    // system calls take for the end of a name.
    constexpr std::string_view separators("/\\\0", 3);
    return !name.empty() && name != "." && name.find_first_of(separators) == name.npos &&
           name.find("..") == name.npos;
}

std::string FolderOf(const std::string& path) {
    const size_t slash = path.rfind('/');
    // The slash stays, so "saves/a" gives "saves/" and "/a" gives "/". A bare name lies in the
    // current folder.
    return slash == std::string::npos ? "." : path.substr(0, slash + 1);
}

}  // namespace Files
}  // namespace Engine
