#pragma once

#include <optional>

#include "engine/assets/Asset.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/StateController.h"
#include "libs/cascade_event/CascadeEventActiveEventManager.h"

namespace Engine {
class Sprite;
}
namespace QL {
struct CascadeEventRootInfo;
class CascadeEventSystem;
class ResourcePack;
}  // namespace QL

namespace Rerorod {

class CascadeEventRewardsFlow;
class OrvantaContext;
struct CascadeEventConfig;
struct CascadeEventControllerState;
struct CascadeEventPatternConfig;
struct CascadeEventPatternInfo;
struct InternetConnectionStatusChanged;
struct RewardPackInfo;

struct CascadeEventCdnResourcesNames {
    static constexpr const char* EventIcon = "event_icon";
    static constexpr const char* MetaHeader = "meta_header";
    static constexpr const char* WindowBackground = "window_background";
};

/// The event in which the player collects letters. Each stage names a letter, and each one of them that a won
/// level held is an item. Items wait here until the main screen hands them to the event, which it does only
/// while there is internet; the stages that they complete become pending rewards. Crosswords open no letters:
/// while they are played no event starts or shows, and one that has begun rests as it was saved.
class CascadeEventController : public StateController<CascadeEventControllerState> {
public:
    static constexpr int32_t CacheVer = 1;
    static constexpr const char* CachedResourcePathFormat = "{0}/Events/CascadeEvent/Cached/{1}";

    CascadeEventController(GameState& owner, OrvantaContext& context);
    ~CascadeEventController() override;

    /// Null until the saves are loaded.
    std::shared_ptr<QL::CascadeEventActiveEventManager> ActiveEventManager() const;
    /// Started, and not yet completed.
    bool IsEventActive() const;
    std::optional<QL::CascadeEventProgress> EventProgress() const;
    QL::TimeDelta GetLeftEventTime(const std::string& eventId) const;
    Runtime::DateTime CurrentTime() const;
    /// The letter that earns items in a stage, -1 being the current one. Empty while no event runs.
    std::string GetTargetLetter(int32_t stageIndex = -1) const;

    /// The event's window has been shown since the event started.
    bool IsVisiblyStarted() const;
    void CountEventWindowShow();

    // Bonuses that no flow pays: a level's items are the letters that CascadeEventItemHandler counts.
    int32_t GetPrestigeBonusForEventItemsPercent(int32_t trophies) const;
    int32_t GetPrestigeBonusForEventItems(int32_t collected, int32_t trophies) const;
    static int32_t GetDifficultyEventItemsMultiplier(DifficultyGrade difficulty);
    static int32_t CalculateTotalItemsCount(int32_t baseCount, int32_t trophiesEarned, bool isPrestigeRunning,
                                            int32_t difficultyMultiplier);

    // Items on their way to the event
    void AddPendingEventItems(int32_t count);
    int32_t PendingItemsCount() const;
    bool HasPendingItems() const { return PendingItemsCount() > 0; }
    /// Nothing when none wait.
    std::optional<RewardItemInfo> CreateRewardItemInfo() const;
    /// Hands the waiting items to the event. Without internet they go on waiting.
    void ProcessPendingEventItems();
    void CollectAllPendingRewards();
    /// Adds items to the event at once. Without internet they are not counted.
    void AddEventItems(int32_t count);

    // Rewards
    bool NeedToGiveRewardsOnProgressAdvance(int32_t count) const;
    bool TryAddRewardsAsPending(QL::CascadeEventProgress from, QL::CascadeEventProgress to);
    /// Null when there is none. It holds until the configs are refreshed.
    const RewardPackInfo* GetRewardPackForEvent(const std::string& rewardId) const;

    // Pictures; null while they are not there
    std::shared_ptr<const QL::ResourcePack> GetEventResources(const std::string& eventId) const;
    /// A picture of the active event.
    Engine::Asset<Engine::Sprite> GetEventSpriteFromResources(const std::string& spriteName) const;
    Engine::Task<> ProcessWaitingDownloadRequests(Engine::CancellationToken token);

    void UpdateStateAndSave();
    void Cheat_FinishActiveEvent(QL::CascadeEventFinishReason reason);

    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;

private:
    void CreateEventSystem();
    void RestOrGoOn();
    /// Tells the log what events of the calendar lack.
    void ReportGaps(const QL::CascadeEventRootInfo& calendar) const;
    const CascadeEventPatternInfo* FindPattern(const std::string& eventId) const;
    void OnEventStarted();
    void OnInternetStatusChanged(const InternetConnectionStatusChanged& status);

    OrvantaContext& _context;
    std::shared_ptr<QL::CascadeEventSystem> _eventSystem;
    std::shared_ptr<CascadeEventRewardsFlow> _rewardsFlow;
    std::shared_ptr<const CascadeEventConfig> _config;
    std::shared_ptr<const CascadeEventPatternConfig> _patternConfig;
    bool _isResting = true;
};

}  // namespace Rerorod
