/*
 * Walks through the room as a player does: its top bar, its tabs and pages, the background, and
 * the windows that open by themselves after a win or after the last level. Launches differ mainly
 * in small text edits to the configs, made before the game starts, and in the number of levels
 * already won. CupAndOffer and Finisher hold the two setups that several cases share. Where
 * windows compete, the tests fix their order: the cup and its gift go before an offer, and a late
 * purchase goes before the gift of the first prestige round.
 */
#include <string>
#include <utility>
#include <vector>

#include "engine/device/Device.h"
#include "engine/graphics/Sprite.h"
#include "engine/input/Input.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/enums/LevelFinishReason.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/UiManager.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/rewards/RewardWindow.h"
#include "game/screens/rewards/flight/RewardsFlow.h"
#include "game/screens/room/MetaScreenManager.h"
#include "game/screens/room/RoomBackgroundSetter.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/room/hud/EndlessBoosterView.h"
#include "game/screens/room/hud/HealthUI.h"
#include "game/screens/room/hud/MetaTopUI.h"
#include "game/screens/room/hud/NextLevelButton.h"
#include "game/screens/room/hud/PlayerAvatarView.h"
#include "game/screens/room/pages/MetaBottomBar.h"
#include "game/screens/room/pages/MetaBottomBarButton.h"
#include "game/screens/room/pages/UpgradesMetaScreen.h"
#include "runtime/DateTime.h"
#include "support/Room.h"
#include "support/Shopper.h"

using namespace Rerorod;

/// The cup is on, the hunt is not, and the next win brings an offer.
static const Launch CupAndOffer{
    .Prepare =
        [] {
            // Moves the offers from the room to the moment of a win, so that they compete with the
            // cup for the same return.
            EditConfig("Main/PurchasesConfig", "show_when=\"Meta\"", "show_when=\"LevelWon\"");
            // The 9 is put in front of the existing digits, so a minimum of 8 would become 98,
            // well past the level 31 played here.
            EditConfig("Events/CascadeEventConfig", "min_level=\"", "min_level=\"9");
        },
    .Date = {2026, 12, 26, 12, 0, 0, 0, Runtime::DateTimeKind::Utc}};

TEST_CASE("Everything in the room answers, and comes back after each window") {
    Player player(Progress::AfterWins(3));
    for (const auto& [button, window] : {std::pair{"Avatar", "ProfileWindow"},
                                         {"Lives", "LifePurchaseWindow"},
                                         {"Coins", "ShopWindow"},
                                         {"Settings", "SettingsWindow"}}) {
        player.Tap(std::string("TopBar/") + button);
        player.WaitFor(window);
        player.Wait(1);
        // The play button has to be away while a window is open; the last step of the test shows
        // that it works again afterwards.
        CHECK_FALSE(player.Find<NextLevelButton>()->IsShown());
        player.PressBack();
        // Gives the bar time to come back before the next round taps it.
        player.Wait(1.2);
    }
    player.Tap("Level 4");
    player.WaitForScene("Level");
}

TEST_CASE("No icon of the main page stands beside a window, whatever the shape of the screen") {
    Player player(Progress::AfterWins(3));
    for (const auto& [page, width] : {std::pair{"Main", 390}, {"Main", 2520}, {"Upgrades", 1920}}) {
        // At a height of 1080 these widths run from a narrow upright screen to a very wide one. A
        // page that is just off the edge of the first could reach into the others.
        Engine::Device::Shared().Profile.Screen.Resize(width, 1080);
        player.Tap(std::string("Bar/") + page);
        player.Wait(0.5);
        player.Tap("TopBar/Settings");
        player.Wait(1);
        // Only position is judged: an icon block whose rectangle touches the screen fails, even if
        // it could not be seen.
        const Engine::Rect screen = Room::Screen().Transform.WorldRect();
        for (const auto& icons : GameState::TryGetManager<UiManager>()->GetUi<IconsBlockUI>())
            CHECK_FALSE(screen.Overlaps(icons->Owner().Transform.WorldRect()));
        player.PressBack();
        player.Wait(1);
    }
}

TEST_CASE("Tabs slide to their pages and share the bar; locked ones stay where they are") {
    Player player(Progress::AfterWins(3));
    const auto pages = GameState::TryGetManager<MetaScreenManager>();
    // A locked tab leaves the main page in place and answers with a hint, which must be gone again
    // within two seconds.
    player.Tap("Bar/Teams");
    CHECK(pages->IsOnMainMetaScreen());
    CHECK(player.Sees("Nothing cooking here"));
    player.Wait(2);
    CHECK(!player.Sees("Nothing cooking here"));

    player.Tap("Bar/Upgrades");
    player.Wait(0.5);
    CHECK(player.Sees("Your kitchen has all it needs"));
    // Either page stands at the same X, 540, when it is the chosen one; the play button is held to
    // it below.
    CHECK(Player::PlaceOf(player.Find<UpgradesMetaScreen>()->Owner()).X == doctest::Approx(540));
    std::vector<float> widths;
    for (const auto& tab : player.Find<MetaBottomBar>()->Buttons)
        widths.push_back(tab->Owner().Transform.GetSize().X);
    // The chosen second tab takes 419 of 1536. The other 1117 make 279.25 for each of four, which
    // comes out as three of 280 and a last one of 277, so the sum still fits the bar.
    CHECK(widths == std::vector<float>{280, 419, 280, 280, 277});
    // Rewards must not start to fly while the main page, with its counters, is away.
    CHECK(RewardsFlow::IsSuspended);

    player.Tap("Bar/Main");
    player.Wait(0.5);
    CHECK(Player::PlaceOf(player.Find<NextLevelButton>()->Owner()).X == doctest::Approx(540));
    CHECK(player.Find<UpgradesMetaScreen>()->BackgroundImage->Color.A == 0);
}

TEST_CASE("A tab that is left at once lets its icon glide back") {
    Player player(Progress::AfterWins(3));
    const auto tab = player.Find<MetaBottomBar>()->Buttons.at(1);
    // Read anew at each call, as the icon is moving between the checks.
    const auto height = [&] { return tab->IconRectTransform->Transform.GetLocalPosition().Y; };
    const float usual = height();
    player.Tap(tab->Owner());
    const float chosen = height();
    CHECK(chosen > usual);
    player.Tap("Bar/Main");
    // Strictly between the two heights: the icon has started down but has not jumped. The inner
    // parentheses are needed because doctest cannot take apart an expression with && in it.
    CHECK((height() > usual && height() < chosen));
    player.Wait(0.5);
    CHECK(height() == doctest::Approx(usual));
}

TEST_CASE("The room follows the avatar, the level's grade and the kind of puzzle") {
    const auto view = [](Player& player) {
        return player.Find<RoomBackgroundSetter>()->BackRenderer->Sprite.ToString();
    };
    SUBCASE("phrases") {
        Player player(Progress::AfterWins(3), {.Prepare = [] {
                          // The grade has to reach level 4, which is the one offered after three
                          // wins.
                          EditConfig("Balance/GameLevelsConfig_en", "<level>",
                                     "<level difficulty_grade=\"SuperHard\">");
                      }});
        CHECK(player.Sees("Super hard"));
        CHECK(view(player) == "room/middle");
        // The avatar is checked with no wait after this, so the view must follow the change at
        // once.
        player.State().PlayerInfoController->SetPlayerAvatarId("avatar_7");
        CHECK(player.Find<PlayerAvatarView>()->PlayerAvatarImage->Sprite.ToString() == "avatar_7");
    }
    SUBCASE("crosswords") {
        Player player(Progress::AfterWins(3), {.Arguments = {"--flag", "new_gameplay=true"}});
        CHECK(view(player) == "room/sea");
        // The view with the lives is not hidden in this mode but absent, so finding it gives an
        // empty reference.
        CHECK_FALSE(player.Find<HealthUI>());
    }
}

/// Nothing is left to solve, and the main screen has nothing else to say.
struct Finisher : Player {
    // The flag decides which kind of level is current, and with it whose levels count as all.
    explicit Finisher(const std::string& gameplay = "new_gameplay=false")
        : Player(Progress().With(&WinAll), {.Arguments = {"--flag", gameplay}, .Prepare = [] {
                                                // The prefix gives the listed popups handler names
                                                // that no longer match, which keeps them from
                                                // opening over the button.
                                                EditConfig("Main/DefsConfig", "<popup_info handler_name=\"",
                                                           "<popup_info handler_name=\"no_");
                                            }}) {}

private:
    // Static, because its address is needed while the base class is still being built.
    static void WinAll(GameState& state) {
        const LevelHandlerType type = state.ProgressController->CurrentLevelId().LevelType;
        // The number of levels is known only once the balance is loaded, so the wins are worked
        // out inside the change itself. It borrows the first change that AfterWins holds and would
        // break if the wins were no longer at that place.
        Progress::AfterWins(state.BalanceController->GetLevelsCount(type)).Changes.at(0)(state);
    }
};

TEST_CASE("After the last level the button leads into the first prestige round, with its gift") {
    Finisher player;
    player.Tap("NextLevel/Play");
    player.WaitFor("All solved!");
    // The prestige mode is on as soon as the window shows, before the round is started from it.
    CHECK(player.State().ProgressController->IsPrestigeRunning());
    player.Tap("Start the round");
    player.WaitFor<RewardWindow>();
    player.Wait(2);
    player.Tap("Collect");
    player.WaitFor("Round I");
    CHECK(Room::CoinsOwned() > 0);
    player.Tap("Level 1");
    player.WaitForScene("Level");
    CHECK(player.State().LevelController->CurLevelId.IsPrestige());
}

TEST_CASE("A payment that is approved as the last level's window goes does not keep the first round back") {
    for (const char* gameplay : {"new_gameplay=false", "new_gameplay=true"}) {
        INFO(std::string(gameplay));
        Finisher player(gameplay);
        // The store accepts the purchase and holds it back until ApproveDeferred is called.
        TestStore().Choice = TestStore().Defers = true;
        player.ExpectError("purchase is deferred");
        REQUIRE(Shop().TryStartPurchase("coins_1"));
        player.Tap("NextLevel/Play");
        player.WaitFor("All solved!");
        player.Wait(1);
        TestStore().ApproveDeferred();
        // The goods therefore arrive about 0.2 s after the tap on Start the round, just as the
        // window is going.
        player.Wait(0.8);  // its goods come after a second
        player.Tap("Start the round");
        // Two reward windows follow each other, the purchase first and then the round's gift, and
        // each needs its own Collect.
        player.Tap("RewardWindow/Collect");
        player.WaitFor("2h");  // of the round's gift
        player.Tap("RewardWindow/Collect");
        player.WaitFor("Round I");
        player.Tap("Level 1");
        // Compares only the end of the name, since the scene may be called differently in the two
        // kinds of gameplay.
        player.WaitUntil([&] { return player.Scene().ends_with("Level"); }, "the level");
    }
}

TEST_CASE("A sale opens by itself after a win") {
    Player player(Progress::AfterWins(28), {.Prepare = [] {
                      EditConfig("Main/PurchasesConfig", "show_when=\"Meta\"", "show_when=\"LevelWon\"");
                  }});
    // Rules out a window from the launch itself, so the one awaited below must come from the win.
    CHECK_FALSE(WindowManager::Get().HasWindows());
    player.State().PurchasesController->TryShowNewRegularSales(SaleShowTrigger::LevelWon);
    player.State().ProgressController->LastLevelFinishReason = LevelFinishReason::LevelWon;
    OrvantaContext::Instance().LoadingService->GoToStart();
    player.WaitFor("SaleWindow");
    // The reason is used up by the visit; if it stayed, the next return to the room would pass for
    // another win.
    CHECK(player.State().ProgressController->LastLevelFinishReason == LevelFinishReason::None);
}

TEST_CASE("A tap while tiles fly after a win does not reach what an offer is about to cover") {
    Player player(Progress::AfterWins(30), CupAndOffer);
    player.Tap("Level 31");
    player.SolveLevel();
    player.Tap("WinWindow/Buttons/Collect");
    player.WaitForScene("Start");
    // The tap goes to a point on the screen, not to the button, so it lands on whatever is in
    // front there. Had it reached the button, a level would start in place of the sale.
    player.TapAt(Player::PlaceOf(player.Find<NextLevelButton>()->NormalButton->Owner()));
    player.WaitFor("SaleWindow");
}

TEST_CASE("An offer waits until the cup has taken its tiles and given its gift") {
    Player player(Progress::AfterWins(30), CupAndOffer);
    player.Tap("Level 31");
    // Added before the level is solved, so that they are pending on the return and bring the cup
    // to its gift.
    player.State().TournamentController->AddPendingEventItems(20);
    player.SolveLevel();
    player.Tap("WinWindow/Buttons/Collect");
    player.WaitFor<RewardWindow>();
    player.Wait(1);
    // A full second into the gift the offer must still hold back; it may come only after Collect.
    CHECK_FALSE(player.Sees("SaleWindow"));
    player.Tap("RewardWindow/Collect");
    player.WaitFor("SaleWindow");
    CHECK(player.State().TournamentController->PendingItemsCount() == 0);
}

TEST_CASE("Whoever taps a tab before the main screen is ready finds it alive") {
    Player player(Progress::AfterWins(14), {.WaitsForFirstScreen = false});  // it has something to say
    const auto hurry = [&] {
        // Polled until the start scene is there. Until then each poll that finds a bar taps its
        // second tab through the raw input, with no check that the bar is ready for it.
        if (player.Scene() == "Start") return true;
        if (const auto bar = player.Find<MetaBottomBar>())
            Engine::Input::Get().Tap(Player::PlaceOf(bar->Buttons.at(1)->Owner()));
        return false;
    };
    player.WaitUntil(hurry, "the main screen", 3 * Player::Patience);
    // Both tabs must still answer after the early taps.
    player.Tap("Bar/Upgrades");
    player.Tap("Bar/Main");
}

TEST_CASE("A running endless booster shows its time") {
    Player player(Progress::AfterWins(3));
    const auto view = Room::Add<EndlessBoosterView>(
        R"(<object><EndlessBoosterView BoosterType="BookWorm" TimerText="."/><Text/></object>)");
    view->Init(*player.Find<StartStarter>());
    // With no booster running the view hides itself.
    CHECK_FALSE(view->ActiveInHierarchy());
    // The view is not set up again after this: it has to notice the booster, appear, and write 90
    // minutes as 1h 30m.
    player.State().BoostersController->AddEndlessBooster(BoosterType::BookWorm,
                                                         Runtime::TimeSpan::FromMinutes(90), true);
    CHECK(player.Sees("1h 30m"));
}
