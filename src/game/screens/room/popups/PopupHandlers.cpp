#include "game/screens/room/popups/PopupHandlers.h"

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/ClientEnums.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/config/account/LoginInfos.h"
#include "game/config/live_events/ExternalPromoConfig.h"
#include "game/core/account/CloudController.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/environment/RateDialogController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/CascadeEventController.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/live_events/PrestigeLeaderboardController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/screens/account/login/LoginWindow.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "game/screens/room/rating/RateDialogManager.h"
#include "game/screens/shop/PurchaseManager.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// The queue waits for a window, and does not care how it ended.
static Engine::Task<> UntilClosed(Engine::Task<bool> window) {
    co_await window;
}

std::vector<PopupHandler::Request> RateDialogPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    using enum CanShowRateWindowResult;
    constexpr RateDialogueTriggerType Occasion = RateDialogueTriggerType::MetaPopup;
    const auto manager = GameState::TryGetManager<RateDialogManager>();
    if (!manager || GameState::Instance().ProgressController->IsPrestigeRunning()) return {};
    const CanShowRateWindowResult answer = manager->CanShowRateDialog(Occasion, false);
    if (answer == SkipNoInternet || answer == SkipNotFinishedLevelOnFirstTime)
        RateDialogManager::ReportSkip(answer, Occasion);
    if (answer != CanShow) return {};
    return {
        [manager, args] { return UntilClosed(manager->TryShowRateDialogByTrigger(Occasion, args.Token)); }};
}

std::vector<PopupHandler::Request> LeaderboardPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    PrestigeLeaderboardController& board = *GameState::Instance().PrestigeLeaderboardController;
    if (!board.IsActiveEvent() || !(board.NeedToOpenSoftUpdateLeaderboard() || board.IsEventTimeCompleted()))
        return {};
    return {[args] {
        const auto window = WindowHelperHolder()->WindowsHelper->ShowLeaderboardWindow(args.Token);
        GameState::Instance().PrestigeLeaderboardController->SetLeaderboardAutoOpenTime();
        GameState::Instance().ProgressController->MovedFromLevel = false;
        return UntilClosed(window);
    }};
}

/// A sale may have ended while the windows before it were open.
static Engine::Task<> OpenSale(std::string name, Engine::CancellationToken token) {
    const PurchasesController& purchases = *GameState::Instance().PurchasesController;
    const bool isOn =
        purchases.GetLeftSaleTime(name) > QL::TimeDelta::Zero() || purchases.IsOneTimeOffer(name);
    const auto manager = GameState::TryGetManager<PurchaseManager>();
    if (!isOn || !manager) co_return;
    const auto window = manager->ShowSaleWindow(name, token);
    co_await window;
}

static SaleShowTrigger ToSaleTrigger(PopupTrigger trigger) {
    if (trigger == PopupTrigger::LevelLost) return SaleShowTrigger::LevelLost;
    return trigger == PopupTrigger::LevelWon ? SaleShowTrigger::LevelWon : SaleShowTrigger::Meta;
}

std::vector<PopupHandler::Request> SaleAutoOpenPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    const GameState& state = GameState::Instance();
    state.ProgressController->LastLevelFinishReason = LevelFinishReason::None;
    state.AdvertisementController->ShownInterstitialAfterLevel = false;

    std::vector<PopupHandler::Request> requests;
    for (const std::string& name :
         state.PurchasesController->GetAvailableToAutoOpenSales({ToSaleTrigger(args.Trigger)})) {
        if (state.PurchasesController->GetSaleInfo(name))
            requests.emplace_back([name, args] { return OpenSale(name, args.Token); });
    }
    return requests;
}

static bool IsPromoDue() {
    const GameState& state = GameState::Instance();
    CrossPromoController& promos = *state.CrossPromoController;
    const auto promo = promos.GetCurrentPromoConfig();
    if (!promos.HasActivePromo() || !promo ||
        state.ProgressController->TotalCompletedLevelsCount() <= promo->MinLevel)
        return false;
    if (promo->PromoId != promos.LastPromoId()) return true;
    const Runtime::TimeSpan pause = promo->CrossPromoWindowAutoOpenLoop;
    return pause > Runtime::TimeSpan::Zero() &&
           state.TimeController->InterpolatedTime() - promos.LastShownDate() > pause;
}

std::vector<PopupHandler::Request> CrossPromoPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    if (!IsPromoDue()) return {};
    return {[args] {
        GameState::Instance().CrossPromoController->SetAutoOpenedInfo();
        return UntilClosed(WindowHelperHolder()->WindowsHelper->ShowCrossPromoWindow("auto", args.Token));
    }};
}

std::vector<PopupHandler::Request> LoginReminderPopupHandler::GetRequests(const PopupsRequestArgs&) {
    const GameState& state = GameState::Instance();
    const auto info = state.DefsController->BrainCloudLoginInfo();
    if (!state.CloudController->MayInviteToLogin(info->RegularReminderStartLevel) ||
        state.TimeController->InterpolatedTime() < state.CloudController->RegularReminderTimeoutEnd())
        return {};
    return {[&state, info] {
        state.CloudController->SetRegularReminderTimeoutEnd(state.TimeController->InterpolatedTime() +
                                                            info->RegularReminderTimeout.Span);
        return UntilClosed(CommonWindowsHelper::TryShowLoginWindow(LoginWindow::Mode::Reminder));
    }};
}

std::vector<PopupHandler::Request> TournamentPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    TournamentController& tournament = *GameState::Instance().TournamentController;
    if (!tournament.IsEventActive() || !tournament.IsEventTimeCompleted()) return {};
    return {[args] {
        return UntilClosed(WindowHelperHolder()->WindowsHelper->ShowTournamentWindow(args.Token));
    }};
}

std::vector<PopupHandler::Request> CascadeEventStartPopupHandler::GetRequests(const PopupsRequestArgs& args) {
    CascadeEventController& event = *GameState::Instance().CascadeEventController;
    if (!event.IsEventActive() || event.IsVisiblyStarted()) return {};
    return {[args] {
        return UntilClosed(WindowHelperHolder()->WindowsHelper->ShowCascadeEventWindow(args.Token));
    }};
}

}  // namespace Rerorod
