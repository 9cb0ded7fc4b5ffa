#pragma once

#include <list>
#include <vector>

#include "engine/tasks/Task.h"
#include "game/config/boosters/BoostersInfo.h"
#include "game/core/boosters/IEndlessBoosterReceiver.h"
#include "game/core/state/BaseManager.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/OrderedSet.h"

namespace Rerorod {

class CommonWindowsHelper;
class KitchenWindowsHelper;
struct BoosterRecommendation;

/// Ends a booster that works for a time only, unless the timer itself ends first.
class TempBoosterTimer {
public:
    TempBoosterTimer(std::function<void(BoosterType)> onBoosterEnd, BoosterType boosterType, float time);

    ~TempBoosterTimer() { _cancellation.Cancel(); }
    TempBoosterTimer(const TempBoosterTimer&) = delete;

    const BoosterType TemporaryBoosterType;

private:
    static Engine::Task<> Run(std::function<void(BoosterType)> onBoosterEnd, BoosterType boosterType,
                              float time, Engine::CancellationToken token);

    Engine::CancellationSource _cancellation;
};

/// How a scene's screens get at boosters: whether the player has one, using it in the level, adding a bought
/// pack, and which ones to recommend. Once a second it tells how long the endless ones still last, and ends
/// them. It keeps nothing: the stock is the BoostersController's, the active ones are the LevelController's.
class BoosterManager : public BaseManager, public IEndlessBoosterReceiver {
public:
    /// For the main screen.
    explicit BoosterManager(std::shared_ptr<CommonWindowsHelper> windowsHelper);
    /// For a level.
    explicit BoosterManager(const std::shared_ptr<KitchenWindowsHelper>& windowsHelper);
    void DeInit() override;

    /// What the start-level window selects by itself for a replay.
    Runtime::OrderedSet<BoosterType> PreSelectedBoosters;

    std::vector<BoosterInfo> AllBoosters() const;
    bool IsBoosterUnlocked(BoosterType type) const;
    int32_t GetBoosterAmount(BoosterType type) const;
    /// Whether the player has one in stock, or an endless one.
    bool HasBooster(BoosterType type) const;
    bool IsAdditionalBoost(BoosterType type) const { return type == BoosterType::LetterClue; }
    bool IsPostLevelBoosterFree() const;
    float PotentialTipsMultiplierFromRoyalCalmBooster() const;
    bool CanRoyalCalmBoosterEnableTips() const;

    /// Whether any of them works in the level.
    bool IsBoosterActive(const std::vector<BoosterType>& types) const;
    /// Activates it, and takes one from the stock unless it is free.
    bool TryUseBooster(BoosterType type);
    bool UseFreeBooster(BoosterType type) { return ActivateBooster(type, false); }
    bool ActivateBooster(BoosterType type, bool isPurchasedBooster);
    void DeactivateBooster(BoosterType type);
    void ActivateTemporaryBooster(BoosterType type, QL::TimeDelta time);
    void StartBoosterTimer(BoosterType type, QL::TimeDelta boosterTime);
    void RegisterFreeBoosterForNextReplay(const std::vector<BoosterType>& types);

    void ShowBoosterWindow(BoosterType type, bool momentOfNeed) const;
    int32_t GetBoosterPackPrice(BoosterType type, bool isMomentOfNeed) const;
    /// What the buyer is shown, and gets: with the clue bonus.
    int32_t GetBoosterPackCount(BoosterType type, bool momentOfNeed) const;
    /// How many boosters a pack has, without the bonus.
    int32_t GetBoostersAmountToBuy(BoosterType type, bool momentOfNeed) const;
    int32_t TryIncreaseBoosterAmountByBonus(BoosterType type, int32_t amount) const;
    /// Adds a pack that the caller has taken the coins for.
    void AddBooster(BoosterType type, bool momentOfNeed);
    /// The same for one booster out of the pack.
    void AddSingleBooster(BoosterType type);

    /// The time waits until the booster is unlocked and its tutorial is over.
    void AddEndlessBooster(BoosterType type, Runtime::TimeSpan timeSpan) override;
    void UpdateEndlessBoosterUnlock(BoosterType type);
    void SetBoosterAsEndlessForCurrentLevel(BoosterType type);
    bool IsTutorialBoosterLevel(BoosterType type) const { return _endlessBoostersOnLevel.Contains(type); }
    /// For a time, or for this level.
    bool IsEndlessBooster(BoosterType type) const;
    bool IsEndlessBoosterActive(BoosterType type) const;
    bool IsEndlessBoosterPending(BoosterType type) const;
    bool IsEndlessBoosterActiveOrPending(BoosterType type) const;
    QL::TimeDelta GetEndlessBoosterTimeDelta(BoosterType type) const;
    Runtime::DateTime CurrentTime() const;

    std::vector<BoosterType> GetStartLevelWindowRecommendedBoosters(bool isLoseLevel) const;
    std::vector<BoosterType> GetLoseLevelBoosterWindowRecommendedBooster() const;

private:
    void CheckEndlessBoosters();
    std::vector<BoosterType> SearchRecommendationInTable(const std::vector<BoosterRecommendation>& rows,
                                                         bool isLostLevel) const;
    std::vector<BoosterType> ConstructRecommendationWithRandomBoosters(
        const std::vector<BoosterType>& recommendedBoostersFromConfig) const;

    std::shared_ptr<CommonWindowsHelper> _windowsHelper;
    QL::IntervalAsyncUpdater _intervalAsyncUpdater;
    std::list<TempBoosterTimer> _tempBoostersTimer;
    Runtime::OrderedSet<BoosterType> _endlessBoostersOnLevel;
};

}  // namespace Rerorod
