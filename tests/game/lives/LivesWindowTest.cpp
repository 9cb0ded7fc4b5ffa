#include "engine/objects/SceneObject.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/lives/LifeCounter.h"
#include "game/screens/lives/LifePurchaseWindow.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"
#include "support/Room.h"

using namespace Rerorod;

namespace {

Progress WithLivesLeft(int lives, int coins = 0) {
    return Progress::AfterWins(3).With([=](GameState& state) {
        state.EnergyController->DecreaseEnergyAmount(5 - lives);
        state.CurrencyController->AddCurrency(CurrencyType::Soft, coins, "test");
    });
}

int LivesOwned() {
    return Player::State().EnergyController->EnergyAmount();
}

}  // namespace

TEST_CASE("Without lives the big button leads to their window, which sells them") {
    Player player(WithLivesLeft(0, 130));
    player.Tap("Level 4");
    player.WaitFor("Next life in");
    SUBCASE("all for coins") {
        player.Tap("Refill");
        CHECK(LivesOwned() == 5);
        CHECK(Room::CoinsOwned() == 30);
        player.Tap("LifePurchaseWindow/Content/Full/Play");
    }
    SUBCASE("one for a video") {
        player.Tap("A life for a video");
        player.WaitUntil([] { return LivesOwned() == 1; }, "the life");
        player.Kill();
    }
    player.Tap("Level 4");
    player.WaitForScene("Level");
}

TEST_CASE("The counter and the window count down to the next life; a short player is led to the shop") {
    Player player(WithLivesLeft(3));
    player.LetPass(Runtime::TimeSpan::FromMinutes(20));
    player.WaitFor("09:5");
    player.Tap("TopBar/Lives");
    player.WaitFor("9m 4");
    player.LetPass(Runtime::TimeSpan::FromMinutes(10));
    player.WaitUntil(
        [&] { return player.Find<LifePurchaseWindow>()->LifeCounters.at(1)->Text()->Value == "4"; },
        "the fourth life");
    player.Tap("Refill");
    player.WaitFor("ShopWindow");
    CHECK(LivesOwned() == 4);
}

TEST_CASE("Endless lives show their time, and their end closes the window") {
    Player player(WithLivesLeft(5));
    CHECK(player.Sees("Full"));
    player.State().EnergyController->AddEndlessEnergy(Runtime::TimeSpan::FromMinutes(65));
    CHECK(player.Sees("01:05:00"));
    player.Tap("TopBar/Lives");
    player.WaitFor("Endless lives for");
    CHECK_FALSE(player.Sees("Refill"));
    player.LetPass(Runtime::TimeSpan::FromMinutes(66));
    player.WaitUntil([] { return !WindowManager::Get().HasWindows(); }, "the window's end");
}

TEST_CASE("Who is in the shop when endless lives end comes back to the lives that are left") {
    Player player(WithLivesLeft(5));
    player.State().EnergyController->AddEndlessEnergy(Runtime::TimeSpan::FromMinutes(1));
    player.Tap("TopBar/Lives");
    player.Tap("LifePurchaseWindow/Coins");
    player.WaitFor("ShopWindow");
    player.Wait(1);
    player.LetPass(Runtime::TimeSpan::FromMinutes(2));
    player.Wait(2);
    player.PressBack();
    player.Tap("LifePurchaseWindow/Content/Full/Play");
    CHECK_FALSE(player.Sees("Endless lives for"));
}

TEST_CASE("The lives of an offer: endless ones come first, and none hide the counter") {
    Player player(Progress::AfterWins(3));
    const auto counter = Room::Add<LifeCounter>(R"(
        <object>
            <LifeCounter LivesCounter="." EndlessLivesCounterRoot="Time" EndlessLivesTimeText="Time" AddXToCounter="true"/>
            <Text/><object name="Time"><Text/></object>
        </object>)");
    const RewardItemInfo lives{"Life", RewardItemType::Energy, 3};
    counter->Init({lives});
    CHECK(player.Sees("x3"));
    counter->Init({lives, {"Lives", RewardItemType::EndlessEnergy, 120, QL::TimeDelta::FromHours(2)}});
    CHECK((player.Sees("2h") && !player.Sees("x3")));
    counter->Init({Room::Coins(5)});
    CHECK_FALSE(counter->Owner().IsActive());
}
