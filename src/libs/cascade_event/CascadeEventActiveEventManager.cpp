#include "libs/cascade_event/CascadeEventActiveEventManager.h"

#include <algorithm>
#include <utility>

#include "libs/cascade_event/CascadeEventConfigManager.h"
#include "libs/cascade_event/CascadeEventExceptions.h"
#include "libs/cascade_event/CascadeEventSystemExternalDependencies.h"
#include "ql/core/PlatformDetector.h"
#include "ql/packs/CdnResourcesManager.h"
#include "runtime/Numbers.h"

namespace QL {

DESCRIBE_ENUM(StartFailReason, "QL.CascadeEvent.StartFailReason", Unknown, None, NotEnoughProgress,
              HasAlreadyActiveEvent, StartTimeInFuture, EndTimeInPast, ResourcesNotReady)

namespace {

using Manager = CascadeEventActiveEventManager;
using Reason = CascadeEventFinishReason;
using Runtime::Format;

constexpr size_t RememberedFinishedEvents = 16;

std::string Signed(std::string_view text) {
    return "CascadeEventActiveEventManager." + std::string(text);
}

std::string_view Verdict(StartFailReason reason) {
    switch (reason) {
        case StartFailReason::StartTimeInFuture:
            return "start time is in the future";
        case StartFailReason::EndTimeInPast:
            return "end time is in the past";
        case StartFailReason::ResourcesNotReady:
            return "resources are not ready";
        case StartFailReason::NotEnoughProgress:
            return "level is too low";
        case StartFailReason::HasAlreadyActiveEvent:
            return "event is already active";
        default:
            return "can be started";
    }
}

/// What a player can have in a stage that asks for so many: the last one completes it.
int32_t MostItems(const CascadeEventActiveEventState& state, int32_t required) {
    const bool isOver = state.FinishReason == Reason::Victory || state.FinishReason == Reason::Time;
    return std::max(required - (isOver ? 0 : 1), 0);
}

}  // namespace

Manager::CascadeEventActiveEventManager(const CascadeEventSystemExternalDependencies& host,
                                        const CascadeEventConfigManager& configManager,
                                        CdnResourcesManager& resources)
    : _host(host), _configManager(configManager), _resources(resources) {}

void Manager::Load(CascadeEventState state) {
    _saved = std::move(state);
    _saved.StateVersion = 0;
    FollowConfig();
    MendEndTime();
    _updater.Start();
    PublishTotalItemsCount();
}

void Manager::Reset() {
    _saved.ActiveEventState.reset();
    _updater.Stop();
}

void Manager::FollowConfig() {
    CheckWaiting();
    FitProgress();
}

/// Nothing could name or draw an event without its entry, or without the player's stage, and a last stage
/// that asks for less would take items away. But the next config may have it right. And one that lies ahead
/// is there because the clock was wrong, or is wrong now: it was when another event may start.
void Manager::CheckWaiting() {
    const std::optional<CascadeEventActiveEventState>& state = _saved.ActiveEventState;
    const CascadeEventInfo* event = state ? _configManager.Find(state->Id) : nullptr;
    if (event && _configManager.IsOutdated()) {
        const std::vector<CascadeEventStageInfo>& stages = event->StageInfos;
        const auto stage = static_cast<size_t>(state->StageIndex);
        const bool isLast = stage + 1 == stages.size();  // the others pass on what is too much
        if (stage >= stages.size() ||
            (isLast && state->CurrentItemsCount > MostItems(*state, stages[stage].RequiredItems)))
            event = nullptr;
    }
    const Runtime::DateTime now = _host.CurrentTimeGetter();
    _isWaiting = event ? state->FinishReason != Reason::Time && IsFarAhead(event->StartTime, now)
                       : state && _configManager.IsOutdated() && now < state->EndTime;
    if (!event || !_isWaiting) return;
    _isWaiting = std::ranges::none_of(Config()->EventInfos, [this](const CascadeEventInfo& other) {
        return CanStartEvent(other) == StartFailReason::None;
    });
}

/// A new config may have fewer stages, or ask for less in the last one. Whoever was further wins with the
/// next item, and is paid once; an event that was won stays so, also when there is more to do in it now.
void Manager::FitProgress() {
    if (!HasActiveEvent() || !_configManager.Find(GetState()->Id)) return;
    CascadeEventActiveEventState& state = *_saved.ActiveEventState;
    const bool hasMost = IsActiveEventCompleted() || state.StageIndex > MaxStageIndex();
    if (!hasMost && state.StageIndex < MaxStageIndex()) return;
    state.StageIndex = MaxStageIndex();
    const int32_t most = MostItems(state, RequiredItemsForCurrentStage());
    state.CurrentItemsCount = hasMost ? most : std::min(state.CurrentItemsCount, most);
}

/// The end of a running event stays as it was at the start, whatever a new config says. Only one that lay
/// years too late was a slip, and would keep all other events away.
void Manager::MendEndTime() {
    constexpr Runtime::TimeSpan Year(366 * Runtime::TimeSpan::TicksPerDay);
    const CascadeEventInfo* event = HasActiveEvent() ? _configManager.Find(GetState()->Id) : nullptr;
    if (event && ActiveEventEndTime() - event->EndTime > Year)
        _saved.ActiveEventState->EndTime = event->EndTime;
}

// Starting and ending

void Manager::Update() {
    if (NetworkReachabilityDetector::GetNetworkReachability() == Engine::NetworkReachability::NotReachable)
        return;
    const bool wasActive = HasActiveEvent();
    CheckWaiting();
    if (wasActive && !HasActiveEvent()) OnEventConcluded.Fire(Reason::None);
    if (const Reason reason = FindFinishReason(); reason != Reason::None) ConcludeActiveEvent(reason);
    TryStartNewEvent();
}

Reason Manager::FindFinishReason() const {
    if (!HasActiveEvent() || !Config()) return Reason::None;
    const CascadeEventInfo* event = _configManager.Find(GetState()->Id);
    if (!event) return Reason::Config;
    if (IsTimeOver(*event)) return Reason::Time;
    return _resources.IsResourcePackReady(event->ViewId) ? Reason::None : Reason::Resources;
}

bool Manager::IsTimeOver(const CascadeEventInfo& event) const {
    // One that the host has kept after its end stays over, wherever the clock is set.
    if (ActiveEventFinishReason() == Reason::Time) return true;
    const Runtime::DateTime now = _host.CurrentTimeGetter();
    return now >= ActiveEventEndTime() || IsFarAhead(event.StartTime, now);
}

void Manager::ConcludeActiveEvent(Reason reason) {
    _saved.ActiveEventState->FinishReason = reason;
    Log(Format("ConcludeActiveEvent: event finished with reason: {0}", reason));
    if (_host.AllowResetState(reason)) DropActiveEvent();
    OnEventConcluded.Fire(reason);
    TrySave();
}

void Manager::DropActiveEvent() {
    const CascadeEventActiveEventState& state = *GetState();
    const bool wasPlayed = state.TotalItemsCount > 0;
    if (wasPlayed && (state.FinishReason == Reason::Resources || state.FinishReason == Reason::Config)) {
        _saved.BackupEventState = state;
        Log(Format("ConcludeActiveEvent: Created backupState for event '{0}'. Reason: '{1}'", state.Id,
                   state.FinishReason),
            LogType::Warning);
    } else if (wasPlayed && state.FinishReason == Reason::Time) {
        std::vector<std::string>& finished = _saved.FinishedEventsNamesList;
        finished.push_back(state.Id);
        if (finished.size() > RememberedFinishedEvents) finished.erase(finished.begin());
    }
    LogEvent("event_expired", state.TotalStageProgress);
    _saved.ActiveEventState.reset();
}

void Manager::TryStartNewEvent() {
    const std::shared_ptr<const CascadeEventRootInfo> config = Config();
    if (HasActiveEvent() || _isWaiting || !config) return;
    const std::vector<CascadeEventInfo>& events = config->EventInfos;
    for (size_t i = 0; i < events.size(); ++i) {
        const StartFailReason reason = CanStartEvent(events[i]);
        SetEventStartResult(i, events[i].Id, reason);
        if (reason != StartFailReason::None) continue;
        for (size_t untried = i + 1; untried < _lastStartCheckResult.size(); ++untried)
            _lastStartCheckResult[untried].Reason = StartFailReason::Unknown;
        StartEvent(events[i]);
        Log(Format("TryStartNewEvent: event '{0}' started", events[i].Id));
        LogEvent("event_started");
        return;
    }
    _lastStartCheckResult.resize(events.size());
}

StartFailReason Manager::CanStartEvent(const CascadeEventInfo& event) const {
    const Runtime::DateTime now = _host.CurrentTimeGetter();
    if (HasActiveEvent()) return StartFailReason::HasAlreadyActiveEvent;
    if (event.StartTime > now) return StartFailReason::StartTimeInFuture;
    if (event.EndTime < now || std::ranges::count(_saved.FinishedEventsNamesList, event.Id) > 0)
        return StartFailReason::EndTimeInPast;
    if (!_resources.IsResourcePackReady(event.ViewId)) return StartFailReason::ResourcesNotReady;
    if (_host.CurrentLevelGetter() < event.MinLevel) return StartFailReason::NotEnoughProgress;
    return StartFailReason::None;
}

void Manager::SetEventStartResult(size_t position, const std::string& eventId, StartFailReason reason) {
    if (position == _lastStartCheckResult.size()) _lastStartCheckResult.emplace_back();
    StartCheckResult& result = _lastStartCheckResult.at(position);
    // A calendar of years is tried every second: the log hears only what is new.
    if (result.EventId == eventId && result.Reason == reason && reason != StartFailReason::None) return;
    result = {eventId, reason};
    Log(Format("CanStartEvent: event '{0}' {1}", eventId, Verdict(reason)));
}

void Manager::StartEvent(const CascadeEventInfo& event) {
    Log("StartEvent");
    if (GetBackupState() && GetBackupState()->Id == event.Id) {
        _saved.ActiveEventState = GetBackupState();
        _saved.ActiveEventState->EndTime = event.EndTime;
        if (IsMaxedProgress(*GetEventProgress())) _saved.ActiveEventState->FinishReason = Reason::Victory;
        FitProgress();
        Log("StartEvent: event started from backup with id = " + event.Id, LogType::Warning);
    } else {
        _saved.ActiveEventState = CascadeEventActiveEventState{.Id = event.Id, .EndTime = event.EndTime};
    }
    _saved.BackupEventState.reset();
    OnEventStarted.Fire();
    Log(Format("StartEvent: event started with id = {0}, end time = {1}", event.Id, event.EndTime));
    TrySave();
}

// Progress

void Manager::AddItemsToProgress(int32_t count) {
    if (!IsActiveEventRunning() || count == 0) return;
    if (count < 0) {
        _host.Report<Runtime::ArgumentOutOfRangeException>(Signed("AddItems: items amount is negative"));
        return;
    }
    OnItemBeforeReceived.Fire();
    std::optional<CascadeEventActiveEventState>& state = _saved.ActiveEventState;
    if (!state) return;
    state->CurrentItemsCount = Runtime::SaturatingAdd(state->CurrentItemsCount, count);
    state->TotalItemsCount = Runtime::SaturatingAdd(state->TotalItemsCount, count);
    while (IsActiveEventRunning()) {
        const CascadeEventStageInfo* stage = ActiveEventCurrentStageInfo();
        if (!stage || state->CurrentItemsCount < stage->RequiredItems) break;
        state->CurrentItemsCount -= stage->RequiredItems;
        AdvanceStage();
    }
    if (IsActiveEventCompleted()) state->CurrentItemsCount = RequiredItemsForCurrentStage();
    OnItemReceived.Fire();
    PublishTotalItemsCount();
    TrySave();
}

void Manager::AdvanceStageInternal(bool skipCompletionCheck) {
    if (!IsActiveEventRunning()) {
        _host.Report<CascadeEventNotActiveException>(Signed("AdvanceStageInternal: event is not active"));
        return;
    }
    if (!skipCompletionCheck && !CanCompleteStage()) {
        _host.Report<Runtime::InvalidOperationException>(
            Signed("AdvanceStageInternal: stage is not completed"));
        return;
    }
    if (!ActiveEventInfo()) return;
    CascadeEventActiveEventState& state = *_saved.ActiveEventState;
    const int32_t reached = std::min(Runtime::SaturatingAdd(state.StageIndex, 1), TotalEventStages());
    state.StageIndex = std::min(reached, MaxStageIndex());
    state.TotalStageProgress = std::min(state.TotalStageProgress + 1, MaxStageIndex());
    LogEvent("event_milestone_completed", reached);
    if (reached == TotalEventStages()) {
        LogEvent("event_completed");
        ConcludeActiveEvent(Reason::Victory);
        Log("AdvanceStageInternal: event finished by victory");
    }
    TrySave();
}

void Manager::ResetActiveEvent() {
    Log("ResetActiveEvent");
    if (!HasActiveEvent()) return Log("ResetActiveEvent: event is not active", LogType::Warning);
    _saved.ActiveEventState->StageIndex = 0;
    _saved.ActiveEventState->CurrentItemsCount = 0;
    PublishTotalItemsCount();
    TrySave();
}

void Manager::CheatResetActiveEventProgress() {
    if (!RequireEvent("CheatResetActiveEventProgress")) return;
    _saved.ActiveEventState->FinishReason = Reason::None;
    _saved.ActiveEventState->StageIndex = 0;
    TrySave();
}

void Manager::CheatConcludeActiveEvent(Reason reason) {
    if (RequireEvent("CheatConcludeActiveEvent")) ConcludeActiveEvent(reason);
}

bool Manager::IsMaxedProgress(CascadeEventProgress progress) const {
    const std::vector<CascadeEventStageInfo>& stages = Stages();
    return !stages.empty() && progress.Stage >= MaxStageIndex() &&
           progress.ItemsCount >= stages.back().RequiredItems;
}

CascadeEventProgress Manager::CalcProgressAdvance(CascadeEventProgress from, int32_t added) const {
    const CascadeEventStageInfo* stage = FindStage(from.Stage);
    if (!stage) return from;
    CascadeEventProgress to{from.Stage, Runtime::SaturatingAdd(from.ItemsCount, added)};
    while (to.ItemsCount >= stage->RequiredItems) {
        const CascadeEventStageInfo* next = FindStage(to.Stage + 1);
        if (!next) return {to.Stage, stage->RequiredItems};
        to = {to.Stage + 1, to.ItemsCount - stage->RequiredItems};
        stage = next;
    }
    return to;
}

std::optional<Manager::RewardIds> Manager::GetSubRewardsIds(CascadeEventProgress from,
                                                            CascadeEventProgress to) const {
    std::optional<RewardIds> ids;
    const int32_t last = std::min(to.Stage, MaxStageIndex());
    for (int32_t index = std::max(from.Stage, 0); index <= last; ++index) {
        const std::vector<CascadeEventSubStageInfo>* subStages = GetSubStageInfos(index);
        if (!subStages) continue;
        if (!ids) ids.emplace();
        const int32_t passed = index == from.Stage ? from.ItemsCount : 0;
        const int32_t reached = index == to.Stage ? to.ItemsCount : FindStage(index)->RequiredItems;
        for (const CascadeEventSubStageInfo& subStage : *subStages) {
            if (passed < subStage.RequiredItems && subStage.RequiredItems <= reached)
                ids->push_back(subStage.RewardId);
        }
    }
    return ids;
}

Manager::RewardIds Manager::GetAllRewardsIds(CascadeEventProgress from, CascadeEventProgress to) const {
    RewardIds ids = GetSubRewardsIds(from, to).value_or(RewardIds());
    for (int32_t stage = from.Stage; stage < to.Stage; ++stage) ids.push_back(GetRewardId(stage));
    return ids;
}

// Reading

const std::optional<CascadeEventActiveEventState>& Manager::GetState() const {
    static const std::optional<CascadeEventActiveEventState> none;
    return _isWaiting ? none : _saved.ActiveEventState;
}

const std::shared_ptr<const CascadeEventRootInfo>& Manager::Config() const {
    return _configManager.Config();
}

std::optional<CascadeEventProgress> Manager::GetEventProgress() const {
    if (!HasActiveEvent()) return std::nullopt;
    return CascadeEventProgress{GetState()->StageIndex, GetState()->CurrentItemsCount};
}

const CascadeEventInfo* Manager::GetEventInfo(const std::string& eventId) const {
    if (eventId.empty()) {
        _host.Report<Runtime::ArgumentNullException>(Signed("GetEventInfo: eventId is null or empty"));
        return nullptr;
    }
    if (!Config()) _host.Report<CascadeEventNullConfigException>(Signed("GetEventInfo: config is null"));
    return _configManager.Find(eventId);
}

Runtime::TimeSpan Manager::ActiveEventTimeLeft() const {
    return RequireEvent("ActiveEventTimeLeft") ? ActiveEventEndTime() - _host.CurrentTimeGetter()
                                               : Runtime::TimeSpan();
}

const CascadeEventInfo* Manager::ActiveEventInfo() const {
    if (!RequireEvent("ActiveEventInfo")) return nullptr;
    const CascadeEventInfo* event = GetEventInfo(GetState()->Id);
    if (!event) {
        _host.Report<CascadeEventInfoNotFoundException>(
            Signed(Format("ActiveEventInfo: event info with id: '{0}' not found", GetState()->Id)));
    }
    return event;
}

std::string Manager::ActiveEventViewId() const {
    const CascadeEventInfo* event = ActiveEventInfo();
    return event ? event->ViewId : std::string();
}

int32_t Manager::TotalEventStages() const {
    return static_cast<int32_t>(Stages().size());
}

int32_t Manager::MaxStageIndex() const {
    return std::max(TotalEventStages() - 1, 0);
}

int32_t Manager::ActiveEventTotalStageCount() const {
    return RequireEvent("ActiveEventTotalStageCount") ? TotalEventStages() : 0;
}

const CascadeEventStageInfo* Manager::ActiveEventCurrentStageInfo() const {
    if (!RequireEvent("ActiveEventCurrentStageInfo")) return nullptr;
    return FindStage(IsActiveEventCompleted() ? MaxStageIndex() : ActiveEventStageIndex());
}

std::string Manager::ActiveEventCurrentStageRewardId() const {
    const CascadeEventStageInfo* stage =
        RequireEvent("CurrentStageRewardId") ? ActiveEventCurrentStageInfo() : nullptr;
    return stage ? stage->RewardId : std::string();
}

int32_t Manager::RequiredItemsForCurrentStage() const {
    const CascadeEventStageInfo* stage =
        RequireEvent("RequiredItemsForCurrentStage") ? ActiveEventCurrentStageInfo() : nullptr;
    return stage ? stage->RequiredItems : 0;
}

int32_t Manager::CurrentItemsCount() const {
    return RequireEvent("CurrentItemsCountIndex") ? GetState()->CurrentItemsCount : 0;
}

const CascadeEventStageInfo* Manager::GetStageInfo(int32_t index) const {
    const CascadeEventStageInfo* stage = FindStage(index);
    if (!stage) {
        _host.Report<Runtime::ArgumentOutOfRangeException>(
            Signed(Format("GetStageInfoByIndex: stage index: '{0}' is out of range", index)));
    }
    return stage;
}

int32_t Manager::GetStageIndex(const CascadeEventStageInfo& stage) const {
    for (int32_t index = 0; index < TotalEventStages(); ++index) {
        if (FindStage(index) == &stage) return index;
    }
    return -1;
}

std::string Manager::GetRewardId(int32_t stageIndex) const {
    Log(Format("GetRewardId: stage index = '{0}'", stageIndex));
    if (!RequireEvent("GetRewardId")) return {};
    if (const CascadeEventStageInfo* stage = FindStage(stageIndex)) return stage->RewardId;
    _host.Report<Runtime::ArgumentOutOfRangeException>(
        Signed(Format("GetRewardId: stage index: '{0}' is out of range", stageIndex)));
    return {};
}

const std::vector<CascadeEventSubStageInfo>* Manager::GetSubStageInfos(int32_t stageIndex) const {
    const CascadeEventStageInfo* stage = RequireEvent("GetSubStageInfos") ? FindStage(stageIndex) : nullptr;
    return stage && !stage->SubStageInfos.empty() ? &stage->SubStageInfos : nullptr;
}

int32_t Manager::GetRequiredItemsForSubReward(const std::string& rewardId, int32_t stageIndex) const {
    const CascadeEventStageInfo* stage = FindStage(stageIndex);
    if (!stage) return -1;
    const auto found = std::ranges::find(stage->SubStageInfos, rewardId, &CascadeEventSubStageInfo::RewardId);
    return found == stage->SubStageInfos.end() ? -1 : found->RequiredItems;
}

const CascadeEventActiveEventState& Manager::StateOrEmpty() const {
    static const CascadeEventActiveEventState empty;
    return HasActiveEvent() ? *GetState() : empty;
}

const std::vector<CascadeEventStageInfo>& Manager::Stages() const {
    static const std::vector<CascadeEventStageInfo> none;
    const CascadeEventInfo* event = ActiveEventInfo();
    return event ? event->StageInfos : none;
}

const CascadeEventStageInfo* Manager::FindStage(int32_t index) const {
    const std::vector<CascadeEventStageInfo>& stages = Stages();
    return index >= 0 && index < std::ssize(stages) ? &stages[static_cast<size_t>(index)] : nullptr;
}

// Telling the host

bool Manager::RequireEvent(std::string_view member) const {
    if (!HasActiveEvent())
        _host.Report<CascadeEventNotActiveException>(Signed(member) + ": event is not active");
    return HasActiveEvent();
}

void Manager::TrySave() const {
    Log("TrySave");
    if (_host.SaveCallback) _host.SaveCallback();
}

void Manager::Log(std::string_view text, LogType type) const {
    _host.LogCallback(type, Signed(text));
}

void Manager::LogEvent(const std::string& name, std::optional<int32_t> progress) const {
    JsonValue::Object properties{{"type", _host.EventType}, {"event_id", ActiveEventId()}};
    if (progress) properties.Add("progress", *progress);
    _host.AmplitudeLogEventCallback(name, properties);
}

void Manager::PublishTotalItemsCount() const {
    _host.AmplitudeUpdatePropertyCallback(TotalItemsCountProperty, std::to_string(TotalItemsCount()));
}

}  // namespace QL
