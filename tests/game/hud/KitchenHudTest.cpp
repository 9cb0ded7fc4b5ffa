#include "Hud.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "game/basics/motion/Interpolations.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/screens/boosters/BoosterTableView.h"
#include "game/screens/boosters/BoosterWindow.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/hud/BaseInLevelBoostUI.h"
#include "game/screens/level/hud/DesktopExitGameButton.h"
#include "game/screens/level/hud/combo/ComboView.h"
#include "game/screens/level/hud/combo/MultilayerTextGradientColorChanger.h"
#include "game/screens/level/hud/kitchen/CoinsTextAnimator.h"
#include "game/screens/level/hud/kitchen/GoalUI.h"
#include "game/screens/level/hud/kitchen/KitchenTopUI.h"
#include "support/TestKitchen.h"

namespace {

// Plays both the level's limit and its target, so one object can be set as either handler. Its
// numbers are fixed: 320 earned of 300 asked for.
struct TimedGoal : ILevelLimits, ILevelTarget {
    bool CountsMoney() const override { return true; }
    int32_t CurLevelTarget() const override { return 300; }
    int32_t CurLevelTargetProgress() const override { return 320; }
    void FireStatus() override { EventManager::Fire(LevelTypeProgress{LevelType::Time, "2:00"}); }
    void LoseByTarget() override {}
    void UpdateTimer(float) override {}
};

// Takes the place of the flying coins: it is a component, so it can sit on the combo's own object,
// and it notes the amounts while ignoring where they start.
struct RecordedFlight : Engine::Component, IComboRewardFlight {
    void Fly(Engine::Vector3, int32_t amount) override { Amounts.push_back(amount); }
    std::vector<int> Amounts;
};

}  // namespace

TEST_CASE("A kitchen's bar counts coins as they arrive, and warns when time runs short") {
    Hud player;
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    const auto rules = std::make_shared<TimedGoal>();
    session->CurLevelTypeHandler = rules;
    session->LevelTargetHandler = rules;
    KitchenTopUI& bar = player.Put<KitchenTopUI>("Kitchen/TopUI");
    bar.Init();
    bar.LongTopUIBlock->Init({LevelTarget::money, 300}, LevelType::Visitors, true, true);
    EventManager::Fire(LevelTypeProgress{LevelType::Visitors, "12 left"});
    // The test never fires "2:00" itself; it comes from TimedGoal's FireStatus. The double
    // brackets are needed because doctest cannot take a bare && apart.
    CHECK((player.Sees("2:00") && player.Sees("12 left") && !player.Sees("Alarm")));
    CHECK(bar.LongTopUIBlock->SpriteReplacer->LeftCornerImage->Sprite ==
          bar.LongTopUIBlock->SpriteReplacer->KestrimSpriteSet.LeftCorner);
    // The third field, left out in the event above, is what brings up the alarm.
    EventManager::Fire(LevelTypeProgress{LevelType::Time, "0:09", true});
    CHECK(player.Sees("Right/Alarm"));

    // Three coins for the visitor and twenty for the combo make the new progress of 23, but the
    // bar holds them back until their delivery is announced.
    EventManager::Fire(VisitorAllItemsCompleted{3});
    EventManager::Fire(ComboStepChanged{.Step = 1, .Money = 20});
    EventManager::Fire(LevelTargetProgressChanged{23});
    // Looks first and fires afterwards, so "0" is seen before any delivery. The first delivery
    // adds 3, the second adds 20, and the third finds nothing left to add and stays at 23.
    for (const std::string coins : {"0", "3", "23", "23"}) {
        player.Wait(0.4);
        CHECK(player.Sees("<color=#4A2C1E>" + coins + "</color><color=#8A6650>/300</color>"));
        EventManager::Fire(CoinsDeliveryFinished{});
    }

    WinWindowGoalUI& result = player.Put<WinWindowGoalUI>("Kitchen/WinGoal");
    result.Setup();
    // The total of 320 is TimedGoal's progress and may pass the target. The 300 here is a
    // position: the result waits off its place and slides to 0 once the level is won, while the
    // bar hides.
    CHECK((player.Sees(">320<") && result.Owner().Transform.AnchoredPosition.Y == 300));
    player.SolveLevel();
    player.Wait(0.6);
    CHECK((!bar.IsShown() && result.Owner().Transform.AnchoredPosition.Y == 0));
}

TEST_CASE("A kitchen's bar counts what the level asks for, which may be dishes") {
    KitchenPlan plan;
    // With two dishes asked for, serving one moves the counter and leaves the level running.
    plan.Target = {LevelTarget::dish, 2};
    TestKitchen cook(plan);
    cook.SeatVisitor(1, {"Soda"});
    CHECK(cook.Sees(">0</color><color=#8A6650>/2<"));
    // The cup fills without a tap; the tap that follows serves the finished soda.
    cook.WaitUntil([&] { return cook.On("Cup1") == "SodaReady"; }, "a soda");
    cook.Tap("Sodas");
    cook.Wait(2);
    CHECK(cook.Sees(">1</color><color=#8A6650>/2<"));
}

TEST_CASE("A combo counts its steps, turns mega, and pays once at its end") {
    Hud player;
    ComboView& combo = player.Put<ComboView>("Kitchen/Combo");
    const auto coins = combo.Owner().AddComponent<RecordedFlight>();
    combo.FlyingItemsManager = coins;
    combo.Init();
    CHECK(combo.EventItemsAnimator->ChildCount() == 3);  // the sample, and the two of its pool
    // Fires one step at five coins each. For the closing step of -1 the event's total is -5, so a
    // correct payout has to come from the total that the view kept from the step before.
    const auto step = [&](int number) {
        EventManager::Fire(
            ComboStepChanged{.Step = number, .Money = number > 0 ? 5 : 0, .TotalMoney = 5 * number});
        player.Wait(1.1);
    };

    step(1);
    CHECK((player.Sees("x2") && !player.Sees("Coins/Sample")));
    step(2);
    CHECK(player.Sees("+10"));
    // This player is given no date, so the tournament may or may not be on. The items have to
    // agree with the controller either way.
    CHECK(player.Sees("Items") == player.State().TournamentController->IsEventActive());
    // The ninth step turns the combo mega, and its counter starts over at x1.
    step(9);
    CHECK((player.Sees("Mega combo") && player.Sees("x1") && !player.Sees("Words/Step")));
    step(-1);
    // Ending a combo twice must pay once: 9 * 5 = 45 coins, and nothing for the second end.
    step(-1);
    CHECK((coins->Amounts == std::vector{45} && !player.Sees("Coins/Sample")));

    step(1);
    // Winning the level ends a running combo too, which pays out its single step of 5.
    player.SolveLevel();
    player.Wait(0.5);
    CHECK(coins->Amounts == std::vector{45, 5});
}

TEST_CASE("A combo's items fly apart when it has collapsed, or at once when the next one cuts in") {
    const Runtime::DateTime duringCup(2026, 12, 26, 12, 0, 0, 0, Runtime::DateTimeKind::Utc);
    // A plain Player is launched here because the date has to be set. Hud::Put is static and needs
    // just the canvas on the screen.
    Player player(Progress::AfterWins(30), {.Date = duringCup});
    REQUIRE(player.State().TournamentController->IsEventRunning());
    ComboView& combo = Hud::Put<ComboView>("Kitchen/Combo");
    combo.Init();
    // Fetched anew at each call, since the items come and go between the checks.
    const auto items = [&] { return combo.EventItemsAnimator->GetComponentsInChildren<Engine::Image>(); };
    const auto playCombo = [] {
        EventManager::Fire(ComboStepChanged{.Step = 1, .Money = 5, .TotalMoney = 5, .TotalScore = 4});
        EventManager::Fire(ComboStepChanged{.Step = -1});
    };

    playCombo();
    player.Wait(0.2);
    CHECK(items().empty());
    player.Wait(0.5);
    REQUIRE(items().size() == 2);
    CHECK(items()[0]->Sprite);
    // A negative product means that the two lie on opposite sides of the centre.
    CHECK(items()[0]->Owner().Transform.GetLocalPosition().X *
              items()[1]->Owner().Transform.GetLocalPosition().X <
          0);
    player.Wait(1);
    CHECK(items().empty());

    playCombo();
    // Fired with no wait after the combo's end, so the items have to appear at once and not after
    // the usual collapse.
    EventManager::Fire(ComboStepChanged{.Step = 1});
    CHECK(items().size() == 2);
}

TEST_CASE("The formulas of the kitchen's displays") {
    CHECK(ComboView::GetTimeScale(0, 2) == 0);
    CHECK(ComboView::GetTimeScale(1, 2) == 1.5f);
    CHECK(ComboView::GetTimeScale(4, 2) == 0.5f);
    // A turn of 120 degrees leads from red to green while the lightness stays. The alpha of 0.5 is
    // not kept: the result is opaque.
    CHECK(MultilayerTextGradientColorChanger::ShiftHue({0.8f, 0.2f, 0.2f, 0.5f}, 120) ==
          Engine::Color{0.2f, 0.8f, 0.2f, 1});
    CHECK(MultilayerTextGradientColorChanger::ShiftHue({0, 0, 1, 1}, 30) == Engine::Color{1, 0.5f, 0, 1});
    // One minus the square of the time left: 1 - 0.5 * 0.5 = 0.75.
    CHECK(Interpolations::EaseOut(0.5f, 2) == 0.75f);
    // Fits a blend that moves from easing in to easing out as time goes on: 0.0625 * 0.75 + 0.4375
    // * 0.25 = 0.15625. A curve made of two halves would give 0.125.
    CHECK(Interpolations::EaseInOut(0.25f, 2) == doctest::Approx(0.15625));
}

TEST_CASE("Earned coins rise as texts, several at once, which are used again") {
    Hud player;
    CoinsTextAnimator& texts = player.Put<CoinsTextAnimator>("Kitchen/CoinsText");
    // Too small on purpose: two texts at once force the pool to grow by one. The second round must
    // then find both again, which leaves three children with the sample.
    texts.InitialPoolSize = 1;
    texts.Init();
    for (int round = 0; round < 2; ++round) {
        for (const int amount : {0, 7}) texts.ShowCoinsText(amount, texts.Owner().Transform.GetPosition());
        player.Wait(0.3);
        CHECK((player.Sees("+0") && player.Sees("+7")));
        player.Wait(0.7);
        CHECK(!player.Sees("+7"));
    }
    CHECK(texts.Owner().ChildCount() == 3);  // with the sample
}

TEST_CASE("A booster's button in a running level uses it once, or else offers more") {
    Hud player;
    SelectableBoosterButton& button = player.Put<SelectableBoosterButton>("Boosters/Selectable");
    button.BoosterType = BoosterType::CandleLight;
    const auto panel = button.Owner().AddComponent<BaseInLevelBoostUI>();
    panel->Setup();
    player.Tap(button.Owner());
    // The second tap must neither switch the booster off nor spend another one.
    player.Tap(button.Owner());
    CHECK(player.State().LevelController->IsBoosterActive(BoosterType::CandleLight));
    CHECK(player.State().BoostersController->GetBoosterAmount(BoosterType::CandleLight) == 2);

    // Of the two boosters named, this test has used CandleLight alone, and that is enough: the
    // table with Disable set stops running, the other goes on.
    for (const bool disable : {false, true}) {
        const auto table = Engine::SceneObject::Create("Table")->AddComponent<BoosterTableView>();
        table->RequiredBooster = {BoosterType::BookWorm, BoosterType::CandleLight};
        table->Disable = disable;
        player.Wait(0.1);
        CHECK(table->IsRunning() != disable);
    }

    button.BoosterType = BoosterType::BookWorm;
    // With none left to use, the same tap has to open the window that offers more.
    player.State().BoostersController->LooseAllBoosters();
    player.Tap(button.Owner());
    player.WaitFor<BoosterWindow>();
}

TEST_CASE("Only a desktop has a button for the back key") {
    for (const std::string platform : {"android", "desktop"}) {
        Hud player({.Arguments = {"--platform=" + platform}});
        Engine::SceneObject& button = player.Put<Engine::Button>("IconButton").Owner();
        button.AddComponent<DesktopExitGameButton>()->Wrapper = button.AddComponent<ButtonWrapper>();
        // Gives the new component time to start and, off the desktop, to hide its button.
        player.Wait(0.1);
        REQUIRE(button.IsActive() == (platform == "desktop"));
        // Either way the pause window must come up, so a phone's player loses nothing by the
        // missing button.
        button.IsActive() ? player.Tap(button) : player.Tap("Top/Pause");
        player.WaitFor("PauseWindow");
    }
}
