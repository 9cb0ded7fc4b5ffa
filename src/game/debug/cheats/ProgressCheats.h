#pragma once

#include "game/debug/cheats/CheatsGroup.h"

/// Cheats for the way through the levels, and for what the player meets in them.
namespace Rerorod {

class LevelFontController;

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

/// The player's cups, and the strength of the opponents.
class PrestigeLeaderboardCheatsSubGroup final : public CheatsGroup {
public:
    PrestigeLeaderboardCheatsSubGroup();

private:
    /// A negative number takes them away, as far as there are any.
    static void TryAddCups(int32_t cups);
};

/// The sizes of a phrase's letters, numbers and cells.
class LevelFontCheatsSubGroup final : public CheatsGroup {
public:
    LevelFontCheatsSubGroup();

private:
    using Getter = float (LevelFontController::*)() const;
    using Setter = void (LevelFontController::*)(float);

    void AddSize(const char* current, Getter get, const std::vector<float>& offered, const char* custom,
                 Setter set);
};

class TutorialsSubGroup final : public CheatsGroup {
public:
    TutorialsSubGroup();
};

/// A kitchen's upgrades. No menu has it.
class UpgradesCheatsSubGroup final : public CheatsGroup {
public:
    UpgradesCheatsSubGroup();
};

}  // namespace Rerorod
