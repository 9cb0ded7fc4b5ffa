#pragma once

#include <memory>
#include <string>

#include "game/basics/ids/LevelId.h"
#include "ql/core/EventBus.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class GameState;
struct PrestigeSettingsConfig;
struct PrestigeState;
struct ProgressControllerState;

/// Lets the game go on when the regular levels are used up: in numbered rounds, each with the levels that the
/// config names for it. A run, once started, never ends. It works on the progress controller's record, and
/// leaves saving to that controller.
class PrestigeController {
public:
    /// The kitchen of the prestige levels.
    static constexpr const char* WordsRestaurant = "Words";
    /// What a won prestige level pays.
    static constexpr int32_t PrestigeTrophiesReward = 1;

    PrestigeController(GameState& owner, QL::IConfigsLoader& configsLoader);

    QL::EventBus<> OnPrestigeStarted;
    QL::EventBus<> OnPrestigeRoundChanged;

    void UpdateState(std::shared_ptr<ProgressControllerState> state) { _state = std::move(state); }
    void TryRefreshConfig();

    Rerorod::PrestigeState& PrestigeState() const;
    bool IsPrestigeRunning() const;
    /// 0 before the first round.
    int32_t PrestigeRoundIndex() const;
    /// The next level's place in the round, counted from 0.
    int32_t CurrentPrestigeLevelIndex() const;
    /// How many levels were won over all rounds.
    int32_t FinishedPrestigeLevelsCount() const;
    /// How many levels the round has.
    int32_t CurrentPrestigeRoundMaxLevel() const;
    LevelId GetCurrentPrestigeLevelId(bool isNewGameplay) const;
    /// The variant of the level configs that the round plays; empty for the ordinary ones.
    std::string GetCurrentRoundVariant() const;
    /// The same by the settings that ship with the program, whose levels are always there.
    std::string GetShippedRoundVariant() const;

    void StartPrestige();
    /// Starts the next round when this one is played through, which one without levels never is.
    bool TryStartNewRound();
    void StartNewRound();
    void ResetPrestigeRun();

    void Cheat_EndPrestige();
    /// Goes no further back than to the round's first level.
    void Cheat_GoBack(int32_t levels);
    void Cheat_AdvanceRound() { StartNewRound(); }
    void Cheat_SetRound(int32_t index) { BeginRound(index); }

private:
    void BeginRound(int32_t index);

    GameState& _owner;
    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<ProgressControllerState> _state;
    std::shared_ptr<const PrestigeSettingsConfig> _config;
};

}  // namespace Rerorod
