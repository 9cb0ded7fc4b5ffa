#pragma once

#include <optional>
#include <string>
#include <vector>

#include "libs/cascade_event/CascadeEventInfo.h"
#include "libs/cascade_event/CascadeEventState.h"
#include "ql/core/EventBus.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/log/LogType.h"

namespace QL {

class CascadeEventConfigManager;
class CdnResourcesManager;
struct CascadeEventSystemExternalDependencies;

enum class StartFailReason : int32_t {
    Unknown,
    None,  // it can start
    NotEnoughProgress,
    HasAlreadyActiveEvent,
    StartTimeInFuture,
    EndTimeInPast,
    ResourcesNotReady
};

struct StartCheckResult {
    std::string EventId;
    StartFailReason Reason = StartFailReason::Unknown;
};

/// The one event that is active, and the player's way through its stages. Once a second, while there is a
/// network, it ends the event whose time, config or pictures are gone, and starts the first that may start.
/// An event that an outdated config lacks, or whose last stage asks for less there than the player has, waits
/// for the next, at most until its own end, and one that lies ahead waits for its date, at most until another
/// may start. Meanwhile there seems to be none.
///
/// Nothing here throws. What needs an active event and finds none tells the host's exception callback and
/// gives 0, false or nothing. Pointers into the config hold until the next config.
class CascadeEventActiveEventManager {
public:
    using RewardIds = std::vector<std::string>;
    static constexpr const char* TotalItemsCountProperty = "total_cascade_event_points";

    CascadeEventActiveEventManager(const CascadeEventSystemExternalDependencies& host,
                                   const CascadeEventConfigManager& configManager,
                                   CdnResourcesManager& resources);

    EventBus<> OnEventStarted;
    EventBus<CascadeEventFinishReason> OnEventConcluded;
    EventBus<> OnItemBeforeReceived;
    EventBus<> OnItemReceived;

    /// Starts the checks; the first happens at once.
    void Load(CascadeEventState state);
    /// Drops the active event and stops the checks.
    void Reset();
    const CascadeEventState& State() const { return _saved; }
    const std::optional<CascadeEventActiveEventState>& GetState() const;
    const std::optional<CascadeEventActiveEventState>& GetBackupState() const {
        return _saved.BackupEventState;
    }
    const std::shared_ptr<const CascadeEventRootInfo>& Config() const;
    /// Why each event did not start when it was last tried.
    const std::vector<StartCheckResult>& LastStartCheckResult() const { return _lastStartCheckResult; }

    // These may be asked at any time.
    bool HasActiveEvent() const { return GetState().has_value(); }
    bool IsWaiting() const { return _isWaiting; }
    bool IsActiveEventRunning() const { return HasActiveEvent() && !IsActiveEventCompleted(); }
    bool IsActiveEventCompleted() const {
        return ActiveEventFinishReason() == CascadeEventFinishReason::Victory;
    }
    CascadeEventFinishReason ActiveEventFinishReason() const { return StateOrEmpty().FinishReason; }
    std::string ActiveEventId() const { return StateOrEmpty().Id; }
    int32_t ActiveEventStageIndex() const { return StateOrEmpty().StageIndex; }
    int32_t TotalItemsCount() const { return StateOrEmpty().TotalItemsCount; }
    int32_t TotalStageProgress() const { return StateOrEmpty().TotalStageProgress; }
    Runtime::DateTime ActiveEventEndTime() const { return StateOrEmpty().EndTime; }
    std::optional<CascadeEventProgress> GetEventProgress() const;
    const CascadeEventInfo* GetEventInfo(const std::string& eventId) const;

    // These need an active event.
    /// Negative when it is over.
    Runtime::TimeSpan ActiveEventTimeLeft() const;
    const CascadeEventInfo* ActiveEventInfo() const;
    std::string ActiveEventViewId() const;
    int32_t TotalEventStages() const;
    int32_t MaxStageIndex() const;
    int32_t ActiveEventTotalStageCount() const;
    const CascadeEventStageInfo* ActiveEventCurrentStageInfo() const;
    std::string ActiveEventCurrentStageRewardId() const;
    int32_t RequiredItemsForCurrentStage() const;
    int32_t CurrentItemsCount() const;
    bool CanCompleteStage() const { return RequireEvent("CanCompleteStage"); }
    const CascadeEventStageInfo* GetStageInfo(int32_t index) const;
    /// -1 for a stage of another event.
    int32_t GetStageIndex(const CascadeEventStageInfo& stage) const;
    std::string GetRewardId(int32_t stageIndex) const;
    /// Null when the stage has none.
    const std::vector<CascadeEventSubStageInfo>* GetSubStageInfos(int32_t stageIndex) const;
    /// -1 when the stage has no such reward.
    int32_t GetRequiredItemsForSubReward(const std::string& rewardId, int32_t stageIndex) const;

    // Ways through the active event; they change nothing.
    /// All items of the last stage.
    bool IsMaxedProgress(CascadeEventProgress progress) const;
    CascadeEventProgress CalcProgressAdvance(CascadeEventProgress from, int32_t added) const;
    /// Nothing when none of the stages has sub-stages.
    std::optional<RewardIds> GetSubRewardsIds(CascadeEventProgress from, CascadeEventProgress to) const;
    /// Those of the sub-stages, then those of the stages that are left behind.
    RewardIds GetAllRewardsIds(CascadeEventProgress from, CascadeEventProgress to) const;

    /// Completes as many stages as the items pay for. Only a running event takes any.
    void AddItemsToProgress(int32_t count);
    void AdvanceStage() { AdvanceStageInternal(false); }
    /// Back to the first stage; the total stays.
    void ResetActiveEvent();

    void CheatAdvanceStage() { AdvanceStageInternal(true); }
    void CheatResetActiveEventProgress();
    void CheatConcludeActiveEvent(CascadeEventFinishReason reason);

private:
    friend class CascadeEventSystem;

    void FollowConfig();
    void CheckWaiting();
    void FitProgress();
    void MendEndTime();
    void Update();
    CascadeEventFinishReason FindFinishReason() const;
    bool IsTimeOver(const CascadeEventInfo& event) const;
    void ConcludeActiveEvent(CascadeEventFinishReason reason);
    void DropActiveEvent();
    void TryStartNewEvent();
    StartFailReason CanStartEvent(const CascadeEventInfo& event) const;
    void SetEventStartResult(size_t position, const std::string& eventId, StartFailReason reason);
    void StartEvent(const CascadeEventInfo& event);
    void AdvanceStageInternal(bool skipCompletionCheck);

    const CascadeEventActiveEventState& StateOrEmpty() const;
    const std::vector<CascadeEventStageInfo>& Stages() const;
    const CascadeEventStageInfo* FindStage(int32_t index) const;
    bool RequireEvent(std::string_view member) const;

    void TrySave() const;
    void Log(std::string_view text, LogType type = LogType::Log) const;
    void LogEvent(const std::string& name, std::optional<int32_t> progress = {}) const;
    void PublishTotalItemsCount() const;

    const CascadeEventSystemExternalDependencies& _host;
    const CascadeEventConfigManager& _configManager;
    CdnResourcesManager& _resources;
    IntervalAsyncUpdater _updater{[this] { Update(); }};
    CascadeEventState _saved;
    bool _isWaiting = false;
    std::vector<StartCheckResult> _lastStartCheckResult;
};

}  // namespace QL
