#pragma once

#include <optional>
#include <vector>

#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/KitchenModels.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/state/BaseManager.h"
#include "game/screens/level/PlayedLevel.h"

namespace QL {
class MBCallback;
}

namespace Rerorod {

class CascadeEventItemHandler;
class ComboScoreHandler;
class EndLevelEffectsController;
class ILevelLimits;
class ILevelTarget;
class KitchenWindowsHelper;
class LevelStarter;
class ServedVisitorsHandler;
class SoftCurrencyHandler;
struct LevelAttemptTimeLeft;
struct LevelAttemptVisitorsLeft;

/// Runs one level, from the moment its scene is ready until the player is back on the main screen. The puzzle
/// and the windows tell it how the level ends, which happens once in a scene. A win stores its rewards, and
/// leads through the celebration, the win window and the ads that are due; a third mistake leads to the offer
/// of a revive, while the level is still active.
class LevelProcessManager : public BaseManager, public ILevelSession {
public:
    LevelProcessManager(QL::MBCallback* updateCallbackTool,
                        std::shared_ptr<KitchenWindowsHelper> windowsHelper, const LevelStarter& starter);
    ~LevelProcessManager() override;

    /// Calls the timers of kitchen levels in every frame. May be null.
    QL::MBCallback* UpdateCallbackTool;

    void SetupHandlers();
    void StartLevel() { _isLevelActive = true; }
    void DeInitHandlers();
    void DeInit() override;

    bool IsLevelActive() const override { return _isLevelActive; }
    bool IsWinLevel() const { return _lastFinishReason == LevelFinishReason::LevelWon; }
    /// Empty while it is active.
    const PlayedLevel& FinishedLevel() const { return _finishedLevel; }
    int32_t RevivesCount() const override { return _revivesCount; }
    int32_t RidoAttemptsCount() const override { return _ridoAttemptsCount; }

    void ShowPauseWindow();
    void AddRidoAttempt() { ++_ridoAttemptsCount; }
    void AddInitialCascadeEventItems(int32_t amount);

    // What a win would bring for the running events
    int32_t CascadeEventItemsCount() const { return GetLevelEventRewards().Value; }
    RewardItemInfo GetLevelEventRewards() const;
    std::optional<RewardItemInfo> GetTournamentRewards() const { return CreateTournamentReward(1); }
    /// Nothing for no items, or while no such event runs.
    static std::optional<RewardItemInfo> CreateEventReward(int32_t count);
    static std::optional<RewardItemInfo> CreateTournamentReward(int32_t count);

    /// After the third mistake: leads to the window in which the player revives or gives up.
    void StartReplayFlow();
    void Revive();

    /// Does nothing once the level is over.
    void CompleteLevel(LevelFinishReason finishReason);
    void StartCompleteLevel() { CompleteLevel(LevelFinishReason::LevelWon); }
    void StartLoseLevel(LevelFinishReason reason) { CompleteLevel(reason); }
    void LeaveLevel(bool tryShowWarning);
    /// Loses the level, and stays in its scene to offer another try with that booster.
    void StartCompleteLevelWithRecommendation(BoosterType boosterType);
    void OnLevelFailWithRecommendation(BoosterType boosterType);
    void ReplayLevel(const std::vector<BoosterType>& activeBoosters,
                     const std::vector<BoosterType>& recommendedBoosters);
    void ReturnFromLevel();
    bool NeedToSkipInterstitial() const;

    // Kitchen levels offer a last chance when their time or their visitors have run out.
    void SetLastChanceWindowAppearance(bool allow);
    void ShowLastChanceWindowByTime();
    void ShowLastChanceWindowByVisitor();

    // A kitchen level's rules and counters. Whoever sets a kitchen up puts them here; without them nothing is
    // counted, and no target is reached.
    std::shared_ptr<ILevelLimits> CurLevelTypeHandler;
    std::shared_ptr<ILevelTarget> LevelTargetHandler;
    std::shared_ptr<Rerorod::SoftCurrencyHandler> SoftCurrencyHandler;
    std::shared_ptr<Rerorod::ServedVisitorsHandler> ServedVisitorsHandler;
    std::shared_ptr<Rerorod::ComboScoreHandler> ComboScoreHandler;

    int32_t CurLevelTarget() const;
    int32_t CurLevelTargetProgress() const;
    bool IsCompleteLevelTarget() const;
    int32_t ServedVisitorsCount() const;
    int32_t LeftVisitorsCount() const;
    int32_t TotalHearts() const;
    int32_t TotalComboMoney() const;
    int32_t TotalTips() const;
    int32_t FoodIncome() const;
    int32_t BoosterMoney() const;
    int32_t ComboScore() const;
    /// What the foods cost at their present upgrades, and what boosters add to that, which is nothing.
    static std::pair<int32_t, int32_t> CalculateMoneyForFoods(const std::vector<FoodModel>& foods);
    void UpdateTypeProgress();
    void CheatLoseByTarget();
    void CheatSetupLevelTime(float seconds);
    /// The level's clock waits, as for a tutorial.
    void PauseUpdateLevelHandler() { _areLimitsPaused = true; }
    void ContinueUpdateLevelHandler() { _areLimitsPaused = false; }

private:
    void UpdateLimits();
    void DeInitKitchenHandlers();
    void OnLevelTimeLeft(const LevelAttemptTimeLeft&) { ShowLastChanceWindowByTime(); }
    void OnLevelVisitorsLeft(const LevelAttemptVisitorsLeft&) { ShowLastChanceWindowByVisitor(); }

    void FinishLevel(LevelFinishReason finishReason);
    void AddLevelRewards(const PlayedLevel& level, bool isFirstTry);
    void ShowEndLevelWindow(bool win);
    Engine::Task<> WinLevelFlow();
    Engine::Task<> TryShowInterstitialAndWaitClose();
    Engine::Task<> TryShowNoAdsOfferWindowAndWaitClose();
    Engine::Task<> ReplayFlow();
    Engine::Task<> OnLevelFail();

    std::shared_ptr<KitchenWindowsHelper> _windowsHelper;
    Engine::Ref<EndLevelEffectsController> _endLevelEffectsController;
    std::shared_ptr<CascadeEventItemHandler> _cascadeEventItemHandler;
    PlayedLevel _finishedLevel;
    LevelFinishReason _lastFinishReason = LevelFinishReason::None;
    bool _isLevelActive = false;
    bool _areLimitsPaused = false;
    bool _isSceneOver = false;  // flows that still wait must not steer the next scene
    int32_t _revivesCount = 0;
    int32_t _ridoAttemptsCount = 0;
};

}  // namespace Rerorod
