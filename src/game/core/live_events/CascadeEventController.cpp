/*
 * Ties the cascade event library to the game's saves, configs and connection. PostLoad builds the
 * event system and refreshes the configs, which feeds it the calendar and decides whether the
 * event rests or goes on from its saved state. Items gather in the saved state and pass through
 * ProcessPendingEventItems to the rewards flow once nothing holds them back. The system reports
 * its changes through a callback that writes its state into the save. Methods that use the system
 * or the rewards flow unchecked need PostLoad to have run.
 */
#include "game/core/live_events/CascadeEventController.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/live_events/CascadeEventConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventControllerState.h"
#include "game/core/live_events/CascadeEventRewardsFlow.h"
#include "game/core/live_events/LiveEventHosting.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/SceneEvents.h"
#include "libs/cascade_event/CascadeEventInfo.h"
#include "libs/cascade_event/CascadeEventSystem.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "ql/log/LogOnce.h"
#include "runtime/Numbers.h"

namespace Rerorod {

namespace {

constexpr int32_t BonusPercentPerTrophy = 10;

/// Headers that were downloaded before the cache's first version have another shape.
void CleanUpHeadersFromCache() {
    try {
        // With an empty file name the format gives the folder itself.
        const std::string folder = Runtime::Format(CascadeEventController::CachedResourcePathFormat,
                                                   Engine::Device::Shared().DataFolder(), "");
        for (const char* pattern : {"*_meta_header.png", "*_window_header.png"}) {
            for (const std::string& file : Engine::Files::List(folder, pattern)) Engine::Files::Delete(file);
        }
    } catch (const Engine::FileException&) {
        // An old header is no reason to do without the event.
    }
}

}  // namespace

CascadeEventController::CascadeEventController(GameState& owner, OrvantaContext& context)
    : StateController(owner), _context(context) {}
CascadeEventController::~CascadeEventController() = default;

void CascadeEventController::PostLoad() {
    StateController::PostLoad();
    // The exchange stores the new version while it compares the old one, so the clean-up runs only
    // when the saved number differs. As file errors are swallowed there, a failed clean-up does
    // not keep the event from loading.
    if (std::exchange(_state->CacheVer, CacheVer) != CacheVer) CleanUpHeadersFromCache();
    if (_eventSystem) _eventSystem->Reset();
    // The system must exist before the refresh, which otherwise takes in the configs but returns
    // before the event can go on.
    CreateEventSystem();
    TryRefreshConfig();
    QL::EventManager::Subscribe<InternetConnectionStatusChanged>(
        this, {this, &CascadeEventController::OnInternetStatusChanged});
}

void CascadeEventController::CreateEventSystem() {
    using Names = CascadeEventCdnResourcesNames;
    auto host =
        HostCascadeEvent(*Owner.TimeController, *Owner.ProgressController, RerorodLogTag::CascadeEvent);
    // All settings have to be in place before the host is moved into the system below.
    host.SaveCallback = [this] { UpdateStateAndSave(); };
    host.CdnResourcesExternalSettings =
        LiveEventPictures({Names::EventIcon, Names::MetaHeader, Names::WindowBackground},
                          "events/cascade_event", "Events/CascadeEvent");
    host.EventType = "CascadeEvent";
    _eventSystem = std::make_shared<QL::CascadeEventSystem>(std::move(host));
    // A new system holds no saved state yet. Marking it as resting makes the next RestOrGoOn see a
    // change and load that state, unless crosswords are on.
    _isResting = true;
    QL::CascadeEventActiveEventManager& manager = _eventSystem->ActiveEventManager();
    // The flow and the subscription below belong to this system's manager, so both are made anew
    // with each system. The lookup goes through `this` and not through a copied config, so that it
    // finds the packs of the latest one.
    _rewardsFlow = std::make_shared<CascadeEventRewardsFlow>(
        "cascade_event_stage_reward", manager,
        [this](const std::string& id) { return GetRewardPackForEvent(id); });
    manager.OnEventStarted.Subscribe(this, {this, &CascadeEventController::OnEventStarted});
}

void CascadeEventController::TryRefreshConfig() {
    bool isOutdated = false;
    // Without a new config the old one stays in use, and the resting state below is still brought
    // up to date, since it depends on the features and not on the calendar.
    if (const auto config = _context.ConfigsLoader->GetOutdatable<CascadeEventConfig>(isOutdated)) {
        _config = config;
        if (_eventSystem) _eventSystem->UpdateConfig(config->CascadeEventEventRootInfo, isOutdated);
        if (const auto patterns = _context.ConfigsLoader->GetLatest<CascadeEventPatternConfig>())
            _patternConfig = patterns;
        // This comes after both configs have been replaced, as the check looks for the calendar's
        // events among the patterns. The calendar itself may be null.
        if (_eventSystem && config->CascadeEventEventRootInfo) ReportGaps(*config->CascadeEventEventRootInfo);
    }
    if (!_eventSystem) return;
    // The calendar is handed over first, so a saved state that is loaded here meets the new
    // events.
    RestOrGoOn();
    EndWithoutEntry(*_eventSystem);
}

void CascadeEventController::ReportGaps(const QL::CascadeEventRootInfo& calendar) const {
    _rewardsFlow->ReportUnknownRewards(calendar);
    for (const QL::CascadeEventInfo& event : calendar.EventInfos) {
        if (FindPattern(event.Id)) continue;
        QL::LogErrorOnce(QL::LogTag::Configs,
                         "The event {0} has no pattern: without letters nobody can play it", event.Id);
    }
}

// Null both without a pattern config and without an entry for the event. The pointer leads into
// the config, so it must not be kept beyond the next refresh.
const CascadeEventPatternInfo* CascadeEventController::FindPattern(const std::string& eventId) const {
    if (!_patternConfig) return nullptr;
    const auto& patterns = _patternConfig->CascadeEventPatternRootInfo.PatternInfos;
    const auto found = std::ranges::find(patterns, eventId, &CascadeEventPatternInfo::Id);
    return found == patterns.end() ? nullptr : &*found;
}

void CascadeEventController::RestOrGoOn() {
    const bool hasCrosswords = Owner.DefsController->FeaturesInfo()->NewGameplay;
    // Only a change counts. The exchange notes the new value and compares the old one, so a
    // refresh that leaves the gameplay as it was neither loads the state again nor fires the event
    // below.
    if (std::exchange(_isResting, hasCrosswords) == hasCrosswords) return;
    if (!hasCrosswords) return _eventSystem->LoadState(_state->CascadeEventSystemStateRaw.value_or(""));
    // The saved state is not written here, since loading it again is how the event goes on later.
    // The end is announced after the reset, so that a listener who asks the manager finds it
    // already emptied.
    ActiveEventManager()->Reset();
    ActiveEventManager()->OnEventConcluded.Fire(QL::CascadeEventFinishReason::None);
}

void CascadeEventController::Reset() {
    StateController::Reset();
    if (_eventSystem) _eventSystem->Reset();
    // The pair of object and method must match the one subscribed in PostLoad. The system was
    // reset but not dropped, so ActiveEventManager still gives a manager afterwards.
    QL::EventManager::Unsubscribe<InternetConnectionStatusChanged>(
        {this, &CascadeEventController::OnInternetStatusChanged});
}

void CascadeEventController::UpdateStateAndSave() {
    _state->CascadeEventSystemStateRaw = _eventSystem->GetState();
    Owner.Save(false);
}

// The event

std::shared_ptr<QL::CascadeEventActiveEventManager> CascadeEventController::ActiveEventManager() const {
    if (!_eventSystem) return nullptr;
    // The pointer leads to the manager but shares ownership of the whole system, so a caller who
    // holds it keeps the system alive even when PostLoad replaces it.
    return {_eventSystem, &_eventSystem->ActiveEventManager()};
}

bool CascadeEventController::IsEventActive() const {
    return _eventSystem && ActiveEventManager()->IsActiveEventRunning();
}

std::optional<QL::CascadeEventProgress> CascadeEventController::EventProgress() const {
    return _eventSystem ? ActiveEventManager()->GetEventProgress() : std::nullopt;
}

QL::TimeDelta CascadeEventController::GetLeftEventTime(const std::string& eventId) const {
    return _eventSystem->GetLeftEventTime(eventId, CurrentTime());
}

Runtime::DateTime CascadeEventController::CurrentTime() const {
    return Owner.TimeController->InterpolatedTime();
}

// A missing pattern and a negative stage give an empty text without a word in the log. Only a
// stage past the pattern's end is logged: with five stages, 0 to 4 have a letter and 5 is an
// error.
std::string CascadeEventController::GetTargetLetter(int32_t stageIndex) const {
    if (!IsEventActive()) return {};
    const CascadeEventPatternInfo* pattern = FindPattern(ActiveEventManager()->ActiveEventId());
    const int32_t stage = stageIndex == -1 ? ActiveEventManager()->ActiveEventStageIndex() : stageIndex;
    if (!pattern || stage < 0) return {};
    if (stage < std::ssize(pattern->StageInfos))
        return pattern->StageInfos.at(static_cast<size_t>(stage)).Letter;
    QL::Log::TraceErrorFormat(
        RerorodLogTag::Behaviour,
        "Failed to get letter for stage: {0}. Not enough pattern stages for event: {1}.", stage, pattern->Id);
    return {};
}

bool CascadeEventController::IsVisiblyStarted() const {
    return _state->IsVisiblyStarted;
}

void CascadeEventController::CountEventWindowShow() {
    _state->IsVisiblyStarted = true;
    Owner.Save(false);
}

// Each start takes back what CountEventWindowShow noted for the event before, so the new one
// counts as unseen until its window is shown.
void CascadeEventController::OnEventStarted() {
    _state->IsVisiblyStarted = false;
    Owner.Save(false);
}

void CascadeEventController::Cheat_FinishActiveEvent(QL::CascadeEventFinishReason reason) {
    _eventSystem->FinishActiveEvent(reason);
}

// What a level earns

int32_t CascadeEventController::GetPrestigeBonusForEventItemsPercent(int32_t trophies) const {
    return Owner.ProgressController->IsPrestigeRunning() ? trophies * BonusPercentPerTrophy : 0;
}

int32_t CascadeEventController::GetPrestigeBonusForEventItems(int32_t collected, int32_t trophies) const {
    // The product is formed as a double, so that many items do not overflow it. Halves go to the
    // even number: with one trophy, 5 items give 0.5 and so 0, while 15 give 1.5 and so 2.
    const double bonus =
        static_cast<double>(collected) * GetPrestigeBonusForEventItemsPercent(trophies) / 100;
    return Runtime::TruncateToInt32(Runtime::RoundHalfEven(bonus));
}

int32_t CascadeEventController::GetDifficultyEventItemsMultiplier(DifficultyGrade difficulty) {
    switch (difficulty) {
        case DifficultyGrade::Hard:
            return 2;
        case DifficultyGrade::SuperHard:
            return 3;
        default:
            return 1;
    }
}

int32_t CascadeEventController::CalculateTotalItemsCount(int32_t baseCount, int32_t trophiesEarned,
                                                         bool isPrestigeRunning,
                                                         int32_t difficultyMultiplier) {
    // Adding 99 rounds a started item up, unlike the method above: 5 items and one trophy give 149
    // / 100, so 1. The bonus is rounded before the difficulty multiplies it, and a multiplier of 2
    // makes 12 of these 6.
    const int32_t bonus =
        isPrestigeRunning ? (trophiesEarned * BonusPercentPerTrophy * baseCount + 99) / 100 : 0;
    return difficultyMultiplier * (baseCount + bonus);
}

// Items and rewards

void CascadeEventController::AddPendingEventItems(int32_t count) {
    // The sum stops at the limit of the type instead of wrapping round to a negative count, which
    // would look like nothing waiting.
    _state->PendingItems = Runtime::SaturatingAdd(_state->PendingItems, count);
    Owner.Save(false);
}

int32_t CascadeEventController::PendingItemsCount() const {
    return _state->PendingItems;
}

std::optional<RewardItemInfo> CascadeEventController::CreateRewardItemInfo() const {
    return PendingItemsAsReward(RewardItemType::CascadeEvent, PendingItemsCount());
}

void CascadeEventController::ProcessPendingEventItems() {
    // `_isResting` turns false only once a system exists, so testing it first also protects the
    // call on the manager. The connection has to be tested before the count is emptied, because
    // AddEventItems drops what it gets while offline.
    if (!HasPendingItems() || _isResting || !InternetWatcher::IsInternetAvailable() ||
        ActiveEventManager()->IsWaiting())
        return;
    // The group lasts to the end of the method, so that the emptied count and the items' arrival
    // belong to one save.
    const UnsaveGroup together = Owner.BeginGroupSave();
    // The count is zero before the items are handed on, so a call that comes back here meanwhile
    // cannot hand them over twice.
    AddEventItems(std::exchange(_state->PendingItems, 0));
}

void CascadeEventController::CollectAllPendingRewards() {
    ProcessPendingEventItems();
    Owner.Save(false);
}

void CascadeEventController::AddEventItems(int32_t count) {
    if (InternetWatcher::IsInternetAvailable()) _rewardsFlow->AddItems(count);
}

void CascadeEventController::OnInternetStatusChanged(const InternetConnectionStatusChanged& status) {
    // Items held back by the missing connection get their chance now; the other conditions are
    // tested again there.
    if (status.InternetAvailable) ProcessPendingEventItems();
}

bool CascadeEventController::NeedToGiveRewardsOnProgressAdvance(int32_t count) const {
    return _rewardsFlow->NeedToGiveRewardsOnProgressAdvance(count);
}

bool CascadeEventController::TryAddRewardsAsPending(QL::CascadeEventProgress from,
                                                    QL::CascadeEventProgress to) {
    return _rewardsFlow->TryAddRewardsAsPending(from, to);
}

const RewardPackInfo* CascadeEventController::GetRewardPackForEvent(const std::string& rewardId) const {
    // Before the first config arrives there is no pack for any name, which callers cannot tell
    // from an unknown name.
    return _config ? _config->FindRewardPackWithName(rewardId) : nullptr;
}

// Pictures

std::shared_ptr<const QL::ResourcePack> CascadeEventController::GetEventResources(
    const std::string& eventId) const {
    return _eventSystem->GetResourcePack(eventId);
}

Engine::Asset<Engine::Sprite> CascadeEventController::GetEventSpriteFromResources(
    const std::string& spriteName) const {
    const std::string eventId = ActiveEventManager()->ActiveEventId();
    // The pack can be null while an event is active, so callers must be ready to show no picture.
    if (const auto pack = GetEventResources(eventId)) return pack->Resources.Get(spriteName);
    QL::Log::TraceError(RerorodLogTag::Window,
                        "Can't get icon for event id " + eventId + " because resources are not available");
    return nullptr;
}

Engine::Task<> CascadeEventController::ProcessWaitingDownloadRequests(Engine::CancellationToken token) {
    return _eventSystem->ProcessAllWaitingDownloads(std::move(token));
}

}  // namespace Rerorod
