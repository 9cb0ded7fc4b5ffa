#include "game/screens/room/popups/MetaPopupsManager.h"

#include <algorithm>

#include "engine/tasks/Waits.h"
#include "game/config/popups/PopupInfos.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/SceneEvents.h"
#include "game/events/WindowEvents.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/live_events/cascade/CascadeEventWindow.h"
#include "game/screens/live_events/prestige/PrestigeLeaderboardWindow.h"
#include "game/screens/room/MetaScreenManager.h"
#include "game/screens/room/popups/CascadeEventStartPopupHandler.h"
#include "game/screens/room/popups/CrossPromoPopupHandler.h"
#include "game/screens/room/popups/LeaderboardPopupHandler.h"
#include "game/screens/room/popups/LoginReminderPopupHandler.h"
#include "game/screens/room/popups/RateDialogPopupHandler.h"
#include "game/screens/room/popups/SaleAutoOpenPopupHandler.h"
#include "game/screens/room/popups/TournamentPopupHandler.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EngineContext.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

namespace {

using PopupRequests = std::vector<PopupHandler::Request>;

size_t MaxPopupsCount() {
    return std::max(GameState::Instance().DefsController->PopupSchedulingInfo()->MaxAutoOpenWindowsCount, 0);
}

PopupRequests TakeRequests(PopupHandler& handler, const PopupsRequestArgs& args, size_t maxCount) {
    PopupRequests requests = handler.GetRequests(args);
    requests.resize(std::min(requests.size(), maxCount));
    return requests;
}

/// False when the run was cancelled.
Engine::Task<bool> RunRequests(PopupRequests requests, Engine::CancellationToken token) {
    try {
        for (const PopupHandler::Request& request : requests) {
            co_await request();
            // Its window may have led to another, such as that of a prize.
            while (!token.IsCancelled() && WindowManager::Get().HasWindows()) co_await Engine::NextFrame();
            token.ThrowIfCancelled();
        }
    } catch (const Runtime::OperationCanceledException&) {
        co_return false;
    }
    co_return true;
}

}  // namespace

void MetaPopupsManager::Init() {
    Init({std::make_shared<RateDialogPopupHandler>(), std::make_shared<LeaderboardPopupHandler>(),
          std::make_shared<SaleAutoOpenPopupHandler>(), std::make_shared<CrossPromoPopupHandler>(),
          std::make_shared<LoginReminderPopupHandler>(), std::make_shared<TournamentPopupHandler>(),
          std::make_shared<CascadeEventStartPopupHandler>()});
}

void MetaPopupsManager::Init(Handlers handlers) {
    using Self = MetaPopupsManager;
    _source.emplace();
    _handlers = std::move(handlers);
    OrvantaContext::Instance().EngineContext->OnPause.Subscribe(this, {this, &Self::OnPause});
    QL::EventManager::Subscribe<MainMetaScreenShown>(this, {this, &Self::OnMainMetaScreenShown});
    QL::EventManager::Subscribe<SceneBeforeLoading>(this, {this, &Self::OnSceneChange});
    QL::EventManager::Subscribe<WindowHide>(this, {this, &Self::OnWindowClosed});
    GameState::Instance().TournamentController->OnEventTimeCompleted.Subscribe(
        this, {this, &Self::OnTournamentTimeCompleted});
}

void MetaPopupsManager::DeInit() {
    using Self = MetaPopupsManager;
    if (!_source) return;
    _source->Cancel();
    _source.reset();
    QL::EventManager::Unsubscribe<MainMetaScreenShown>({this, &Self::OnMainMetaScreenShown});
    QL::EventManager::Unsubscribe<SceneBeforeLoading>({this, &Self::OnSceneChange});
    QL::EventManager::Unsubscribe<WindowHide>({this, &Self::OnWindowClosed});
    const GameState* state = GameState::Find();
    if (!state) return;
    state->TournamentController->OnEventTimeCompleted.Unsubscribe({this, &Self::OnTournamentTimeCompleted});
    if (const auto& engine = OrvantaContext::Instance().EngineContext)
        engine->OnPause.Unsubscribe({this, &Self::OnPause});
}

bool MetaPopupsManager::CanStartQueue() const {
    if (!_source || _source->IsCancelled() || _isRunning || _forceBlock) return false;
    const auto tutorials = GameState::TryGetManager<TutorialsManager>();
    const auto screens = GameState::TryGetManager<MetaScreenManager>();
    return !WindowManager::Get().HasWindows() && !(tutorials && tutorials->IsActiveTutorial()) && screens &&
           screens->IsOnMainMetaScreen();
}

std::vector<MetaPopupsManager::Entry> MetaPopupsManager::EntriesFor(PopupTrigger trigger,
                                                                    bool forEmptyQueue) const {
    std::vector<PopupHandlerInfo> infos =
        GameState::Instance().DefsController->PopupSchedulingInfo()->PopupInfos;
    std::ranges::stable_sort(infos, std::greater(), &PopupHandlerInfo::ShowPriority);
    std::vector<Entry> entries;
    for (const PopupHandlerInfo& info : infos) {
        if (info.Trigger != trigger || info.ShowIfNoOtherWindowsScheduled != forEmptyQueue) continue;
        const auto handler = std::ranges::find(_handlers, info.HandlerName, &PopupHandler::HandlerName);
        if (handler != _handlers.end()) entries.push_back({*handler, info.ShowEvenIfWindowsLimitReached});
    }
    return entries;
}

bool MetaPopupsManager::WillShowAnyWindowOnRequest(PopupTrigger trigger) const {
    if (!CanStartQueue()) return false;
    const PopupsRequestArgs args{.Token = _source->Token(), .Trigger = trigger, .IsPreview = true};
    const auto hasRequests = [&](const Entry& entry) { return !entry.Handler->GetRequests(args).empty(); };
    const std::vector<Entry> fillers = EntriesFor(trigger, true);  // only the first gets a chance
    return std::ranges::any_of(EntriesFor(trigger, false), hasRequests) ||
           (!fillers.empty() && hasRequests(fillers.front()));
}

Engine::Task<> MetaPopupsManager::TryStartQueue(PopupTrigger trigger) {
    if (!CanStartQueue()) co_return;
    _isRunning = true;
    const Engine::Task<> run = RunQueue({_source->Token(), trigger});
    run.Result().Always([this](const Engine::Promise<>&) { _isRunning = false; });
    co_await run;
}

Engine::Task<> MetaPopupsManager::RunQueue(PopupsRequestArgs args) {
    size_t allowed = MaxPopupsCount();
    bool hasShownAny = false;
    const std::vector<Entry> entries = EntriesFor(args.Trigger, false);
    for (const Entry& entry : entries) {
        if (allowed == 0 && !entry.IsUnlimited) continue;
        const PopupRequests requests =
            TakeRequests(*entry.Handler, args, entry.IsUnlimited ? SIZE_MAX : allowed);
        allowed -= std::min(allowed, requests.size());
        hasShownAny |= !requests.empty();
        const bool goesOn = co_await RunRequests(requests, args.Token);
        if (!goesOn) co_return;
    }

    const std::vector<Entry> fillers = EntriesFor(args.Trigger, true);
    if (hasShownAny || fillers.empty()) co_return;
    const PopupRequests requests = TakeRequests(*fillers.front().Handler, args, MaxPopupsCount());
    co_await RunRequests(requests, args.Token);
}

void MetaPopupsManager::OnPause(bool isPaused) {
    if (!isPaused) TryStartQueue(PopupTrigger::Meta).Forget();
}

void MetaPopupsManager::OnMainMetaScreenShown(const MainMetaScreenShown&) {
    TryStartQueue(PopupTrigger::Meta).Forget();
}

void MetaPopupsManager::OnSceneChange(const SceneBeforeLoading&) {
    if (_source) _source->Cancel();
}

void MetaPopupsManager::OnWindowClosed(const WindowHide& event) {
    const Engine::SceneObject& window = event.WindowController->Owner();
    if (window.GetComponent<StartLevelWindow>() || window.GetExactComponent<CascadeEventWindow>() ||
        window.GetComponent<PrestigeLeaderboardWindow>())
        TryStartQueue(PopupTrigger::Meta).Forget();
}

void MetaPopupsManager::OnTournamentTimeCompleted() {
    TryStartQueue(PopupTrigger::TournamentTimeCompleted).Forget();
}

}  // namespace Rerorod
