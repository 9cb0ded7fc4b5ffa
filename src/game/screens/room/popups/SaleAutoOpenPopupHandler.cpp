#include "game/screens/room/popups/SaleAutoOpenPopupHandler.h"

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/PurchaseManager.h"
#include "ql/docs/TimeDelta.h"

namespace Rerorod {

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

}  // namespace Rerorod
