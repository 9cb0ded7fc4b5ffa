#pragma once

#include "engine/objects/World.h"

namespace QL {

struct ApplicationUtils {
    /// Whether the game runs. Before it is set up nobody can tell, and the fallback is given.
    static bool IsPlaying(bool fallback) {
        return Engine::World::Exists() ? Engine::World::Get().IsPlaying() : fallback;
    }
};

}  // namespace QL
