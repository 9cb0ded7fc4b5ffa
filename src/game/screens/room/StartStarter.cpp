/*
 * Sets up the room scene and plays the welcome that follows its load. Init builds managers and
 * components and leaves the popup triggers blocked. The load-completed event then starts
 * RunSceneOpenFlow, which picks a trigger, blocks input and awaits RunSceneOpenFlowUnsafe for
 * rewards, the notification question, popups and tutorials, in that order. The outer flow tidies
 * up however the inner one ended. The scene may be destroyed during a wait, so both flows look at
 * IsDestroyed after waiting, before they go on with its members.
 */
#include "game/screens/room/StartStarter.h"

#include <set>

#include "engine/tasks/Waits.h"
#include "game/common_ui/desktop/DesktopAdapterGroup.h"
#include "game/core/levels/LevelParamsManager.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/notifications/NotificationsController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/events/SceneEvents.h"
#include "game/screens/ads/NoAdsOfferManager.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/PlayLevelFlowManager.h"
#include "game/screens/live_events/cascade/CascadeEventView.h"
#include "game/screens/lives/EnergyManager.h"
#include "game/screens/rewards/CurrencyManager.h"
#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"
#include "game/screens/rewards/flight/RewardsFlow.h"
#include "game/screens/room/MetaLevelManager.h"
#include "game/screens/room/MetaScreenManager.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/StartBackButtonManager.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "game/screens/room/popups/MetaPopupsManager.h"
#include "game/screens/room/rating/RateDialogManager.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/tutorial/TutorialsManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(StartStarter, "Rerorod.Starter.Room.StartStarter") {
    type.base<Engine::Component>();
    type.member("RootAdapter", &StartStarter::RootAdapter);
    type.member("CascadeEventView", &StartStarter::CascadeEventView);
    type.member("RewardAnimator", &StartStarter::RewardAnimator);
    type.member("TestPrestigeCupsAmount", &StartStarter::TestPrestigeCupsAmount);
}

void StartStarter::Init() {
    if (RootAdapter) RootAdapter->ApplyOnCurrentPlatform();
    InitManagers();
    InitComponents();
    PostInitComponents();
    if (RewardAnimator) RewardAnimator->Init();
    // Has to follow InitManagers, which fills the member. From here until the open flow lifts the
    // block, no trigger may bring up a window.
    _metaPopupsManager->BlockPopupTriggers();
    QL::EventManager::Subscribe<SceneLoadCompletedPost>(this, {this, &StartStarter::OnSceneLoadCompleted});
    QL::EventManager::Subscribe<SceneBeforeLoading>(this, {this, &StartStarter::OnLeaving});
}

/// This scene lives on for a while behind the loading screen, where no counter can be found.
void StartStarter::OnLeaving(const SceneBeforeLoading&) {
    RewardsFlow::CancelFlow();
}

void StartStarter::InitManagers() {
    BaseStarter::InitManagers();
    // Made before the managers below, as most of them receive it when they are added.
    WindowsHelper = std::make_shared<MetaWindowsHelper>();

    const GameState& game = GameState::Instance();
    AddManager<BoosterManager>(WindowsHelper);
    // Kept in a local because LevelParamsManager, added further down, needs its CurrentLevelId.
    const auto level = AddManager<MetaLevelManager>(WindowsHelper, game.ProgressController->CurrentLevelId());
    AddManager<EnergyManager>(WindowsHelper);
    AddManager<CurrencyManager>(WindowsHelper);
    AddManager<TutorialsManager>(ProgressController::RidoRestaurant);
    AddManager<PurchaseManager>(WindowsHelper);
    AddManager<StartBackButtonManager>();
    AddManager<LevelParamsManager>(level->CurrentLevelId);
    // The second helper is the one for levels. This scene has none, so CommonHelper will give out
    // the room's.
    AddManager<WindowHelperHolder>(WindowsHelper, nullptr);
    AddManager<PlayLevelFlowManager>();
    AddManager<NoAdsOfferManager>();
    AddManager<MetaScreenManager>();
    AddManager<RateDialogManager>(WindowsHelper);
    _metaPopupsManager = AddManager<MetaPopupsManager>();
    _metaPopupsManager->Init();
    game.CrossPromoController->TryStartPromo();
}

Engine::Task<> StartStarter::RunSceneOpenFlow() {
    const auto currencies = GameState::TryGetManager<CurrencyManager>();
    // CurrencyUI drops CurrencyChanged events while this is set, so its counters are left to the
    // reward flights.
    currencies->FreezeViews = true;
    // The popups forget how the last level ended when they are asked, and none is due while they are blocked.
    const PopupTrigger trigger = GetSceneStartPopupTrigger();
    _metaPopupsManager->UnblockPopupTriggers();
    for (const InputBlockSource source : DetectInputBlockers(trigger)) _inputBlocker.TryBlockInput(source);
    // The block was lifted just for the question above. It goes back on so that nothing opens over
    // the rewards, and the inner flow lifts it when they are done.
    _metaPopupsManager->BlockPopupTriggers();

    // A failure is held here until the tidying below has run, and is then thrown on. Otherwise an
    // exception would leave the screen locked and the currency views frozen.
    Runtime::ExceptionPtr failure;
    try {
        co_await RunSceneOpenFlowUnsafe(trigger);
    } catch (const Runtime::OperationCanceledException&) {
        // An end like any other.
    } catch (...) {
        failure = Runtime::ExceptionPtr::Current();
    }

    // Once the scene is gone, the screen and the rewards that wait belong to the next one.
    if (!IsDestroyed()) {
        // Repeated here because the inner flow can end before it reaches its own unblocking, for
        // instance when the rewards report false.
        _metaPopupsManager->UnblockPopupTriggers();
        _inputBlocker.ForceUnblock();
        // Thawed before the leftover rewards are processed, so that a currency change they cause
        // is no longer ignored by the counters.
        currencies->FreezeViews = false;
        RewardsFlow::ForceProcessPendingRewardsInBackground();
    }
    if (failure) failure.Rethrow();
}

Engine::Task<> StartStarter::RunSceneOpenFlowUnsafe(PopupTrigger trigger) {
    const auto rewards = RewardsFlow::RunFlow(RewardAnimator, _inputBlocker, CascadeEventView);
    const bool areGiven = co_await rewards;
    // A false result ends the whole welcome: no question, no popups and no tutorials follow. The
    // caller still unblocks the screen.
    if (!areGiven || IsDestroyed()) co_return;

    // The request is made only when it is needed, and the short pause follows only when the
    // request returns true.
    if (NotificationFlow::NeedToShowNotificationPermissionRequest() &&
        NotificationFlow::RequestNotificationPermission()) {
        co_await Engine::Seconds(0.2);
        if (IsDestroyed()) co_return;
    }

    _metaPopupsManager->UnblockPopupTriggers();
    const Engine::Task<> popups = _metaPopupsManager->TryStartQueue(trigger);
    // While the first of them loads, a tap would go to what it is about to cover.
    while (!WindowManager::Get().CurrentWindow() && WindowManager::Get().HasWindows()) {
        co_await Engine::NextFrame();
        if (IsDestroyed()) co_return;
    }
    // This must come before the await below. The queue's windows need taps, and waiting first
    // would hold this block until the whole queue is through.
    _inputBlocker.TryUnblockInput(InputBlockSource::RewardsOutsideActionsNeeded);
    co_await popups;
    if (IsDestroyed()) co_return;

    // Tutorials come last, once the queue of popups has finished. Their state for the current
    // level is reset before Init, which then starts from it.
    if (const auto tutorials = GameState::TryGetManager<TutorialsManager>()) {
        tutorials->ResetCurrentLevelTutorialsOnLevelLose();
        tutorials->Init();
    }
}

// Gathers what may hold the screen during the welcome. The popup triggers must be unblocked when
// this is called, or the popup manager would answer that no window is due. Being a set, it holds a
// source once even if the rewards flow names it as well.
std::set<InputBlockSource> StartStarter::DetectInputBlockers(PopupTrigger trigger) const {
    std::set<InputBlockSource> sources;
    for (const InputBlockSource source : RewardsFlow::GetInputBlockSources()) sources.insert(source);

    const auto tutorials = GameState::TryGetManager<TutorialsManager>();
    if (NotificationFlow::NeedToShowNotificationPermissionRequest() ||
        _metaPopupsManager->WillShowAnyWindowOnRequest(trigger) ||
        (tutorials && tutorials->CanStartTutorialRightAfterMetaStart()))
        sources.insert(InputBlockSource::RewardsOutsideActionsNeeded);
    return sources;
}

// A reason other than a win or a loss, such as having finished no level, falls through to Meta.
PopupTrigger StartStarter::GetSceneStartPopupTrigger() {
    const LevelFinishReason reason = GameState::Instance().ProgressController->LastLevelFinishReason;
    if (reason == LevelFinishReason::LevelWon) return PopupTrigger::LevelWon;
    return reason == LevelFinishReason::LevelLost ? PopupTrigger::LevelLost : PopupTrigger::Meta;
}

// The rewards are queued before the flow starts, so that the flow finds them. Outside a prestige
// run only the first reward is given; during one, TestPrestigeCupsAmount is added, 5 unless the
// scene sets another number.
void StartStarter::TestRewardsFlow() {
    const GameState& game = GameState::Instance();
    std::vector<RewardItemInfo> rewards = {{"Soft", RewardItemType::Currency, 100}};
    if (game.ProgressController->IsPrestigeRunning())
        rewards.push_back({"Prestige", RewardItemType::Currency, TestPrestigeCupsAmount});
    game.RewardsController->AddPendingRewards(rewards, "test_rewards");
    RunSceneOpenFlow().Forget();
}

void StartStarter::OnDestroy() {
    BaseStarter::OnDestroy();
    if (WindowsHelper) WindowsHelper->DeInit();
    // The running flow is cancelled first, then what is still pending is processed.
    // RunSceneOpenFlow does not do it in this case, as it skips its tidying once the scene is
    // destroyed.
    RewardsFlow::CancelFlow();
    RewardsFlow::ForceProcessPendingRewardsInBackground();
}

}  // namespace Rerorod
