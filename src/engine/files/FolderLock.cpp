/*
 * Claims the folder through a non-blocking exclusive flock on its ".lock" file, held for as long
 * as the descriptor stays open; of the errors flock can give, EWOULDBLOCK alone counts as "taken".
 */
#include "engine/files/FolderLock.h"

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <cerrno>

#include "runtime/Exception.h"

namespace Engine {

FolderLock::FolderLock(const std::string& folder)
    : _folder(folder),
      _descriptor(open((folder + "/.lock").c_str(), O_RDWR | O_CREAT | O_NOFOLLOW | O_CLOEXEC, 0600)) {
    if (flock(_descriptor, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    // The destructor does not run for an object whose constructor throws, so the descriptor is
    // closed here.
    close(_descriptor);
    throw Runtime::IOException("The game is running already with the files in '" + folder + "'");
}

FolderLock::~FolderLock() {
    if (_descriptor >= 0) close(_descriptor);
}

bool FolderLock::IsWritable() const {
    return faccessat(AT_FDCWD, _folder.c_str(), W_OK, AT_EACCESS) == 0;
}

}  // namespace Engine
