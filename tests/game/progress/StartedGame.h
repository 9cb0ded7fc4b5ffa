#pragma once

#include "game/environment/Installation.h"

/// A new player's state, without any screen.
struct StartedGame : Installation {
    StartedGame() { Start(); }
};
