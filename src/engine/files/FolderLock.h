#pragma once

#include <string>

namespace Engine {

/// Claims a folder for one running program. The claim ends with the object, or with the process however that
/// ends, and leaves no file behind. Where the file system knows no locks, everybody gets one.
class FolderLock {
public:
    /// Throws a Runtime::IOException when somebody else has the folder.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

    bool IsWritable() const;

private:
    const int _descriptor;
};

}  // namespace Engine
