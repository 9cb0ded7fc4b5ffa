#include <memory>
#include <string>
#include <utility>
#include <vector>

#include "game/basics/enums/KitchenEnums.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/basics/ids/KitchenModels.h"
#include "game/basics/ids/LevelId.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/levels/KitchenConfigProvider.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/rewards/UpgradesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "game/screens/room/upgrades/UpgradeView.h"
#include "game/screens/room/upgrades/UpgradesPanel.h"
#include "game/screens/room/upgrades/UpgradesWindow.h"
#include "support/AnalyticsRecorder.h"
#include "support/Room.h"

using namespace Rerorod;

namespace {

Progress WithCoinsToSpend(int coins) {
    return Progress::AfterWins(4).With([coins](GameState& state) {
        state.CurrencyController->AddCurrency(CurrencyType::Soft, coins, "test");
    });
}

std::shared_ptr<UpgradeManager> AddUpgradeManager() {
    Player::State().KitchenController->SetProvider(LevelHandlerType::Regular,
                                                   std::make_shared<NormalKitchenConfigProvider>());
    const auto manager =
        std::make_shared<UpgradeManager>(Player::State().ProgressController->MaxProgressLevel());
    Player::State().ManagerResolver.AddManager(manager, nullptr);
    return manager;
}

std::vector<std::string> NamesOf(const std::vector<UpgradeManager::Upgrade>& upgrades) {
    std::vector<std::string> names;
    for (const auto& upgrade : upgrades) names.push_back(upgrade->Name);
    return names;
}

}  // namespace

TEST_CASE("With a manager the window sells upgrades; a bought card keeps its place") {
    AnalyticsRecorder analytics;
    Player player(WithCoinsToSpend(50), analytics.Watch());
    const auto manager = AddUpgradeManager();
    const auto sorted = [&] {
        return NamesOf(UpgradesPanel::GetSortedInfos(manager->GetVisibleUpgradeInfos()));
    };
    CHECK(sorted() == std::vector<std::string>{"tea", "teapot", "oven", "cake", "berries"});
    bool goesOn = false;
    manager->ShowUpgradeWindow([&] { goesOn = true; });
    const auto cards = player.WaitFor<UpgradesWindow>().UpgradesPanel->UpgradeViews;
    player.WaitFor("Level 6");

    player.Tap("Content/1/Open/Ways/Buy");
    CHECK(Room::CoinsOwned() == 10);
    CHECK(cards[0]->MaxOutUpgradeView->CostCounter->Value == "6");
    CHECK_FALSE(cards[0]->IsAvailable());
    SUBCASE("short of coins") {
        player.Tap("Content/2/Open/Ways/Buy");
        player.WaitFor("ShopWindow");
        CHECK(manager->GetCurrentUpgradeLevel("teapot") == 0);
    }
    SUBCASE("not now") {
        player.Tap("Not now");
        player.WaitUntil([&] { return goesOn; }, "the level");
        player.Restart();
        CHECK(AddUpgradeManager()->GetBoughtUpgradesCount() == 1);
    }
}

TEST_CASE("A food that names no upgrade is priced by the one of its own name") {
    Player player(WithCoinsToSpend(0));
    AddUpgradeManager();
    CHECK(LevelProcessManager::CalculateMoneyForFoods({FoodModel("cake"), FoodModel("berries")}).first ==
          7 + 3);
}

TEST_CASE("Each video pays a share of an upgrade, and the last one buys it") {
    Player player(WithCoinsToSpend(0), {.Prepare = [] {
                      EditConfig("Balance/KitchenConfig_Rido", "price_soft=\"40\"",
                                 "price_soft=\"100\" ad_upgrade=\"3\"");
                      EditConfig("Main/AdsConfig", "name=\"upgrade\" enabled=\"false\"",
                                 "name=\"upgrade\" enabled=\"true\" daily_limit=\"9\"");
                  }});
    const auto manager = AddUpgradeManager();
    player.Find<UpgradesPanel>()->Init(true);
    player.Tap("Bar/Upgrades");
    const UpgradeManager::Upgrade tea = manager->GetUpgradeInfo("tea");
    for (const auto& [offer, price] : {std::pair{"-33%", 67}, {"-49%", 34}}) {
        player.Tap(offer);
        player.WaitUntil([&, price = price] { return manager->GetUpgradePrice(tea) == price; },
                         "the lower price");
        player.Wait(2);
    }
    player.Tap("For a video");
    player.WaitUntil([&] { return manager->IsMaxUpgradeLevel("tea"); }, "the upgrade");
    CHECK(manager->GetWatchedAdCount("tea") == 0);
}

TEST_CASE("What is open and advised; a group moves as one; prestige rounds begin anew") {
    Player player(WithCoinsToSpend(0), {.Prepare = [] {
                      EditConfig("Balance/KitchenConfig_Rido", "<upgrades>", R"(<upgrades><groups><group>
            <grouped_upgrades><upgrade_name value="tea"/><upgrade_name value="cake"/></grouped_upgrades>
            <upgrade name="menu"><level food_price="10"/><level price_soft="90" food_price="15"/></upgrade>
            </group></groups>)");
                  }});
    const auto manager = AddUpgradeManager();
    CHECK(NamesOf(manager->GetVisibleUpgradeInfos()) ==
          std::vector<std::string>{"teapot", "oven", "berries", "menu"});
    CHECK(manager->GetUpgradeStatus(manager->GetUpgradeInfo("berries")) == UpgradeStatus::MachineLocked);
    CHECK(manager->GetAvailableToBuyUpgradeLevelsCount(false) == 5);
    CHECK(manager->GetAvailableToBuyUpgradeLevelsCount(true) == 1);
    CHECK(manager->GetAvailableToPurchaseUpgrades(true).empty());
    CHECK_FALSE(manager->IsFoodUpgrade("oven"));

    CHECK(manager->TryBuyUpgrade(manager->GetUpgradeInfo("menu"), 0, false));
    CHECK(manager->IsMaxUpgradeLevel("tea"));
    CHECK(manager->GetNextUpgradeLevel("cake") == 2);
    manager->UpgradeAllToMaxAvailable();
    CHECK(manager->GetBoughtUpgradesCount() == 5);
    CHECK(manager->IsAllUpgraded(UpgradesGroup::Time));
    CHECK_FALSE(manager->IsAllUpgraded(UpgradesGroup::Money));

    const LevelId kitchen = player.State().ProgressController->MaxProgressLevel();
    player.State().ProgressController->StartPrestige();
    CHECK(player.State().UpgradesController->GetUpgradeLevel("oven", kitchen) == 0);
}
