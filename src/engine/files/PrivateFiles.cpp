#include "engine/files/PrivateFiles.h"

#include <sys/stat.h>

namespace Engine {

// It can only be read by setting it.
static const mode_t UsersMask = [] {
    const mode_t mask = umask(0);
    umask(mask);
    return mask;
}();

void MakeFilesPrivate() {
    umask(S_IRWXG | S_IRWXO);
}

OrdinaryFiles::OrdinaryFiles() : _previousMask(umask(UsersMask)) {}

OrdinaryFiles::~OrdinaryFiles() {
    umask(_previousMask);
}

}  // namespace Engine
