#pragma once

#include <sys/types.h>

namespace Engine {

/// From now on, what the program makes is its user's alone: a player's files hold logins.
void MakeFilesPrivate();

/// While one lives, new files are like the user's others again: for what a player means to pass on, and for
/// programs that the game starts.
class OrdinaryFiles {
public:
    OrdinaryFiles();
    ~OrdinaryFiles();
    OrdinaryFiles(const OrdinaryFiles&) = delete;

private:
    const mode_t _previousMask;
};

}  // namespace Engine
