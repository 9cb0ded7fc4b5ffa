/*
 * Leads a player with 340 coins and 60 wins through sales, failed purchases and the shop, and has
 * each stop checked for flaws. The windows that come by themselves are met first, in their order,
 * before the test asks the PurchaseManager for others. Stop leaves a window open, so a tap must
 * close it, while Visit leaves by the back key. The second case edits prices in the config through
 * Prepare and looks at three sales again.
 */
#include "Tourist.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/basics/enums/PurchaseEnums.h"
#include "game/core/shop/PurchasesController.h"
#include "game/screens/shop/PurchaseManager.h"
#include "game/screens/shop/window/ShopMainWindow.h"

TEST_CASE("Offers, the shop and a purchase") {
    Tourist tourist(Having(340, 60));
    tourist.WaitFor("Market Day");
    tourist.Stop("sale-weekly");
    tourist.Tap("SaleWindow/Close");
    tourist.WaitFor("A Little Gift");
    tourist.Stop("sale-gift");
    tourist.Tap("SaleWindow/Close");
    tourist.WaitFor("RewardWindow/Collect");
    tourist.Stop("reward-gift", 2);
    tourist.Tap("RewardWindow/Collect");
    tourist.Wait(2);
    // The element type is spelled out as std::string because "sale-" + sale would not compile with
    // two C strings.
    for (const std::string sale : {"starter", "coins_for_ad"}) {
        GameState::TryGetManager<PurchaseManager>()->TryShowSaleWindow(sale);
        tourist.Visit("sale-" + sale);
    }
    // Closing this sale brings up one more question, so Visit with its single back press would not
    // be enough.
    GameState::TryGetManager<PurchaseManager>()->TryShowSaleWindow("second_wind");
    tourist.Stop("sale-second-wind");
    tourist.Tap("SaleWindow/Close");
    tourist.Stop("sale-sure");
    tourist.Tap("Buttons/Leave");
    tourist.Tap("Offers/NoAds");
    tourist.Visit("no-ads");
    // The first element names std::pair so that the type of the list can be deduced; the others
    // may then be bare braces.
    for (const auto& [name, reason] : {std::pair{"failed", PurchaseFailReason::Unknown},
                                       {"cancelled", PurchaseFailReason::UserCancelled},
                                       {"deferred", PurchaseFailReason::PurchaseDeferred}}) {
        tourist.RoomWindows().TryShowPurchaseFailedWindow(reason);
        tourist.Visit(std::string("purchase-") + name);
    }

    tourist.State().PurchasesController->TryRefreshConfig();
    tourist.Tap("TopBar/Coins");
    const auto list = tourist.WaitFor<ShopMainWindow>().Owner().GetComponentInChildren<Engine::ScrollView>();
    tourist.Stop("shop", 1.5);
    // Positions count from the end of the list: 0.5 is its middle and 0 its end, where coins_4 is
    // tapped next.
    list->SetVerticalPosition(0.5f);
    tourist.Stop("shop-middle", 0.2);
    list->SetVerticalPosition(0);
    tourist.Stop("shop-end", 0.2);
    tourist.Tap("coins_4/Buy");
    tourist.Stop("service-store");
    tourist.Tap("Buttons/Confirm");
    tourist.WaitFor("RewardWindow/Collect");
    tourist.Stop("reward-purchase", 2);
}

TEST_CASE("Sales with several ways to pay") {
    Tourist tourist(
        Having(340, 60), {.Prepare = [] {
            // With popups off, no other window comes between the sales, so each Visit looks at the
            // sale just asked for.
            CallPopupsOff();
            const std::string config = "Main/PurchasesConfig";
            // Each edit keeps the price it searches for and adds others beside it. No added text
            // matches a later search: the second edit adds an ad_price of 2, while the third looks
            // for 3.
            EditConfig(config, R"(iap_price="3.99")", R"(iap_price="3.99" hard_price="900")");
            EditConfig(config, R"(iap_price="1.99")",
                       R"(iap_price="1.99" hard_price="300" ad_price="2" has_free_option="true")");
            EditConfig(config, R"(ad_price="3")", R"(ad_price="3" hard_price="300" iap_price="0.99")");
        }});
    for (const std::string sale : {"weekly", "coins_for_ad", "starter"}) {
        GameState::TryGetManager<PurchaseManager>()->TryShowSaleWindow(sale);
        tourist.Visit("sale-ways-" + sale);
    }
}
