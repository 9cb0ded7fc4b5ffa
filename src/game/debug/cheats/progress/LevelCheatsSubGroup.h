#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Wins levels with all their rewards, goes back, or jumps to the level of an index.
class LevelCheatsSubGroup final : public CheatsGroup {
public:
    LevelCheatsSubGroup();

private:
    static void TryAdvanceLevels(int32_t count);
    static void AdvanceLevels(int32_t count);
    static void GoBack(int32_t count);
    static void TrySetLevel(int32_t index);
};

/// Starts and ends the prestige run, and chooses its round. It tells how things stood when the scene opened.
class PrestigeCheatsSubGroup final : public CheatsGroup {
public:
    PrestigeCheatsSubGroup();

private:
    static void SwitchPrestige();
    static void TryAdvanceRound(int32_t count);
    static void TrySetRound(int32_t index);
    static void SaveAndRestart();
};

}  // namespace Rerorod
