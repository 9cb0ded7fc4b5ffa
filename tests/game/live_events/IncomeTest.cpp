#include "Contestant.h"
#include "game/events/KitchenEvents.h"
#include "game/events/ServiceEvents.h"
#include "game/screens/level/income/CascadeEventItemHandler.h"
#include "game/screens/level/income/KitchenIncomeHandlers.h"
#include "ql/core/EventManager.h"

using namespace Rerorod;
using QL::EventManager;

TEST_CASE("A kitchen's income counts while its level is active; combos and lost visitors always do") {
    const Engine::World world;
    bool isActive = true;
    const auto check = [&] { return isActive; };
    ComboScoreHandler combos(check);
    ServedVisitorsHandler visitors(check);
    SoftCurrencyHandler coins(check);
    const auto cook = [&] {
        EventManager::Fire(VisitorItemCompleted{false, 3});
        EventManager::Fire(VisitorItemCompleted{true, 2});
        EventManager::Fire(VisitorLikeReceived{});
        EventManager::Fire(VisitorTimerFinished{});
        EventManager::Fire(ComboStepChanged{.Money = 5, .Score = 10});
    };
    cook();
    isActive = false;
    cook();
    combos.DebugSetupComboScore(3);
    CHECK(std::vector{visitors.ServedVisitors, visitors.TotalHearts, visitors.LostVisitors, combos.Score} ==
          std::vector{1, 2, 2, 20});
    CHECK(std::vector{coins.TotalComboMoney, coins.TotalTips, coins.SoftCurrencyReward->Value} ==
          std::vector{5, 1, 6});
    combos.DeInit();
    cook();
    CHECK(combos.Score == 20);
}

TEST_CASE("Letters are no items while no event runs") {
    const Contestant player(Progress::AfterWins(3));
    CascadeEventItemHandler items;
    items.AddItems(5);
    EventManager::Fire(CascadeEventLetterRevealed{});
    CHECK(items.EventItemReward->Value == 0);
}
