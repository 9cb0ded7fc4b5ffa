#pragma once

#include <cstdint>

namespace Rerorod {

/// Why a level ended. Cheat comes from the debug menus; PausedOrClosedApp only analytics know.
enum class LevelFinishReason : int32_t { None, LevelWon, LevelLost, PlayerLeft, Cheat, PausedOrClosedApp };

inline bool IsWin(LevelFinishReason reason) {
    return reason == LevelFinishReason::LevelWon || reason == LevelFinishReason::Cheat;
}

}  // namespace Rerorod
