#include "engine/files/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

#include "runtime/Exception.h"

namespace Engine {

FolderLock::FolderLock(const std::string& folder)
    : _descriptor(open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC)) {
    if (flock(_descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    close(_descriptor);
    throw Runtime::IOException("The game is running already with the files in '" + folder + "'");
}

FolderLock::~FolderLock() {
    if (_descriptor >= 0) close(_descriptor);
}

bool FolderLock::IsWritable() const {
    return faccessat(_descriptor, ".", W_OK, AT_EACCESS) == 0;
}

}  // namespace Engine
