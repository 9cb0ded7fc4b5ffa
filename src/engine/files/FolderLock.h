#pragma once

#include <string>

namespace Engine {

/// Claims a folder for one running program. The claim ends with the object, or with the process however that
/// ends. It lies on a file that only the folder's user can open, so that nobody else can hold it. Where there
/// can be no such file or no locks, everybody gets one.
class FolderLock {
public:
    /// Throws a Runtime::IOException when somebody else has the folder.
    explicit FolderLock(const std::string& folder);
    ~FolderLock();
    FolderLock(const FolderLock&) = delete;

    bool IsWritable() const;

private:
    const std::string _folder;
    const int _descriptor;
};

}  // namespace Engine
