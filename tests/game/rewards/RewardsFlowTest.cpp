/*
 * Plays the room with rewards waiting in it and follows them from the pending list, through a
 * reward window where the track calls for one, into flying icons and on to the counters. Two
 * readings carry most checks: CoinsOwned is the balance, and CoinsShown is the text of the
 * counter, which lags behind while icons are in the air. Progress is read from named objects in
 * the scene or from the number of FlyingReward components. After the plain flight come the ways to
 * disturb it: a window closed early or covered, a change of scene or page, a restart and a flight
 * that fails.
 */
#include <string>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Ref.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/World.h"
#include "engine/ui/Image.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/live_events/TournamentController.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/rewards/RewardsTrack.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/rewards/RewardWindow.h"
#include "game/screens/rewards/SponsorRewardPreviewWindow.h"
#include "game/screens/rewards/flight/FlyingRewardsHelper.h"
#include "game/screens/rewards/flight/RewardsCollectionAnimator.h"
#include "game/screens/rewards/flight/RewardsFlow.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "game/screens/rewards/views/RewardItemView.h"
#include "game/screens/rewards/views/RewardItemViewsHolder.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/StartStarter.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "game/screens/room/hud/CurrencyUI.h"
#include "game/screens/scene/InputBlocker.h"
#include "ql/docs/TimeDelta.h"
#include "support/Room.h"

using namespace Rerorod;

using enum RewardItemType;
using Room::Coins;

// Counts across the whole world, so a test that expects an exact number must have no other flight
// running.
static size_t IconsInTheAir() {
    return Engine::World::Get().FindComponents<FlyingReward>().size();
}

TEST_CASE("Coins fly to their counter, which waits for the first of them") {
    Player player(Room::Waiting({Coins(25)}));
    player.WaitFor("Flight/Heap/1");
    // The number of icons is not the amount: 25 coins fly as ten, while the smaller heaps of 1, 3
    // and 4 below get an icon apiece.
    CHECK(IconsInTheAir() == 10);
    // The coins are in the balance before they land, and the flight only brings the text up to
    // date. That is why cutting it short need not lose them.
    CHECK(Room::CoinsOwned() == 25);
    CHECK(Room::CoinsShown() == "0");

    const Engine::Ref<Engine::SceneObject> last = Room::Screen().Find("Flight/Heap/10/Icon");
    Engine::Vector2 landing;
    player.WaitUntil(
        [&] {
            // The icon is read only while something still flies, because it is gone once the count
            // is zero. What stays in landing is its place at the last poll before that.
            if (IconsInTheAir() > 0) landing = last->Transform.GetPosition();
            return IconsInTheAir() == 0;
        },
        "the last coin", 3);
    const Engine::Vector2 counter = player.Find<CurrencyUI>()->RewardTarget->Transform.GetPosition();
    CHECK((landing - counter).Length() < 200);  // a frame before it is there
    player.Wait(0.5);
    CHECK(Room::CoinsShown() == "25");
}

TEST_CASE("A purchase gets its window first, with a picture and an amount for every kind") {
    const QL::TimeDelta hour = QL::TimeDelta::FromHours(1);
    Player player(Room::Waiting({Coins(500),
                                 {"LetterClue", Booster, 3},
                                 {"Life", Energy, 1},
                                 {"Lives", EndlessEnergy, 0, hour},
                                 {"NoAds", NoAds, 600'000, hour * 10'000},
                                 {"CandleLight", EndlessBooster, 90, hour * 1.5f},
                                 {"Prestige", Currency, 7}},
                                RewardsTrack::AllPurchases)
                      .With([](GameState& state) {
                          // These coins are pending apart from the purchase: the balance reads 500
                          // while the window is open, and the counter gets to 500 + 25 = 525 after
                          // Collect.
                          state.RewardsController->AddPendingRewards({Coins(25)}, "level");
                      }));
    RewardWindow& window = player.WaitFor<RewardWindow>();
    player.Wait(2);
    CHECK(Room::CoinsOwned() == 500);
    std::string amounts;
    for (const auto& view : window.Owner().GetComponentsInChildren<RewardItemView>()) {
        CHECK(view->RewardImage->Sprite);
        CHECK(view->RewardImage->Color.A == 1);
        // A kind without a target would have nowhere to fly once the window is collected.
        CHECK(FlyingRewardsHelper::GetRewardTarget(*view->RewardItemInfo));
        amounts += view->ActiveCountView()->Text->Text()->Value + "; ";
    }
    // The views come in the order of the list. Spans are written from the duration, not the
    // amount: the endless energy has amount 0 and still reads 1h, and 1.5 hours become 1h 30m. The
    // 10,000 hours without ads read Forever.
    CHECK(amounts == "500; x3; x1; 1h; Forever; 1h 30m; 7; ");

    // The seventh stands alone in its row.
    CHECK(window.RewardHolder()->ActiveItems.back()->Owner().Transform.GetLocalPosition().X == 0);

    player.Tap("Collect");
    player.WaitUntil([] { return Room::CoinsShown() == "525"; }, "all coins");

    // The same window again holds nothing of the last time.
    player.State().RewardsController->AddPendingRewards({{"BookWorm", Booster, 2}}, "gift");
    // The reference from the first showing is used again below, so these checks hold only as long
    // as the window object is kept and refilled.
    CommonWindowsHelper::TryShowCommonRewardWindow(nullptr, RewardsTrack::General);
    player.Wait(2);
    REQUIRE(window.RewardHolder()->ActiveItems.size() == 1);
    // A single item belongs in the middle, so an offset left over from the row it stood in before
    // would show here.
    CHECK(window.RewardHolder()->ActiveItems[0]->Owner().Transform.GetLocalPosition().X == 0);
    CHECK(player.Sees("x2"));
}

TEST_CASE("The counter knows of coins whose window is closed before they have appeared") {
    Player player(Room::Waiting({Coins(500)}, RewardsTrack::AllPurchases));
    player.WaitFor<RewardWindow>();
    // Nothing is waited for between finding the window and closing it, so its coins have had no
    // time to appear.
    player.PressBack();
    player.WaitUntil([] { return Room::CoinsShown() == "500"; }, "the coins", 3);
}

TEST_CASE("Nothing is lost or doubled when the flow is cut short") {
    // The coins go first, so the three cups are still waiting their turn when the flow is cut.
    Player player(Room::Waiting({Coins(25), {"Prestige", Currency, 3}}));
    player.WaitFor("Flight/Heap/1");
    SUBCASE("by the next level") {
        player.Tap("Level 4");
        player.WaitForScene("Level");
        player.Wait(2);
    }
    SUBCASE("by the end of the program") {
        player.Restart();
        player.Wait(1);
        CHECK(Room::CoinsShown() == "25");
    }
    // Reached after either subcase. A balance of 50 would mean that the coins were given twice,
    // and an entry still pending could be given again by a later flow.
    CHECK(Room::CoinsOwned() == 25);
    CHECK_FALSE(player.State().RewardsController->HasPendingRewards());
}

TEST_CASE("The screen that the flow blocks is freed, also when the flow fails") {
    Player player(Progress::AfterWins(3), {.Arguments = {"--flag", "meta_reward_animation_skipping=false"}});
    CHECK(RewardsFlow::GetInputBlockSources() == std::vector{InputBlockSource::FinishRewardFlow});
    // Left empty on purpose: it adds a run in which the steps below meet an undamaged flight.
    SUBCASE("a flight") {}
    SUBCASE("a broken flight") {
        // Cleared before the flow is started below, so that the flight fails on its way and not
        // the launch.
        player.Find<RewardsCollectionAnimator>()->StartingPositions = nullptr;
        player.ExpectError("RewardsStartingPositions");
    }
    player.Find<StartStarter>()->TestRewardsFlow();
    player.Tap("TopBar/Settings");
    player.WaitFor("SettingsWindow");
    CHECK(IconsInTheAir() == 0);
    // The same 100 is expected from both runs: a flight that breaks must not cost the player the
    // coins.
    CHECK(Room::CoinsOwned() == 100);
}

TEST_CASE("The flow waits while another page is in front") {
    for (const bool isAfterCoins : {true, false}) {
        CAPTURE(isAfterCoins);
        // In the second run the coins amount to zero and three event items take their place, so
        // the first flight has three icons either way and the four cups come after it.
        Player player(Room::Waiting({Coins(isAfterCoins ? 3 : 0), {"Prestige", Currency, 4}})
                          .With([=](GameState& state) {
                              if (!isAfterCoins) state.TournamentController->AddPendingEventItems(3);
                          }));
        player.WaitUntil([] { return IconsInTheAir() == 3; }, "the first flight");
        player.Tap("Bar/Upgrades");
        player.Wait(4);
        // Zero alone could also mean that the cups have come and gone; the four icons after the
        // return show that they were held back.
        CHECK(IconsInTheAir() == 0);
        player.Tap("Bar/Main");
        player.WaitUntil([] { return IconsInTheAir() == 4; }, "the cups");
    }
}

TEST_CASE("No flight looks for its counter behind the loading screen") {
    // The coin lands after 1.1 s, and the cups come next. A flight without a counter is an error in the log.
    for (const double seconds : {1.0, 1.03, 1.06}) {
        CAPTURE(seconds);
        Player player(Room::Waiting({Coins(1), {"Prestige", Currency, 4}}));
        player.WaitUntil([] { return IconsInTheAir() == 1; }, "the coin");
        player.Wait(seconds);
        player.Tap("Level 4");
        player.WaitForScene("Level");
        CHECK(player.State().CurrencyController->GetCurrencyValue(CurrencyType::Prestige) == 4);
    }
}

TEST_CASE("The sponsor's chest is given for a video, and closes properly when there is none") {
    Player player(Progress::AfterWins(21));
    bool isRefreshed = false;
    // Coins stand in the list twice, 20 and 3, and both entries must reach the balance: 23 in all.
    WindowHelperHolder::RoomHelper()->ShowSponsorAdPreviewWindow(
        {Coins(20), {"LetterClue", Booster, 1}, {"Life", Energy, 1}, Coins(3)}, [&] { isRefreshed = true; });
    player.WaitFor("x1");
    SUBCASE("watched") {
        player.Tap("Watch");
        player.WaitFor<RewardWindow>();
        CHECK(Room::CoinsOwned() == 23);
        CHECK(isRefreshed);
    }
    SUBCASE("the window is gone when the video ends") {
        player.Tap("Watch");
        // The preview is destroyed while the video still runs. Its end falls within the four
        // seconds, and the callback must not be run for a window that is gone.
        player.WaitFor<SponsorRewardPreviewWindow>().Owner().Destroy();
        player.Wait(4);
        CHECK_FALSE(isRefreshed);
    }
    SUBCASE("no video") {
        // With the managers cleared, the tap finds nobody to show a video. The preview must be
        // closed by the time the tap returns, with no coins given.
        player.State().ManagerResolver.ClearAllManagers();
        player.Tap("Watch");
        CHECK_FALSE(WindowManager::Get().HasWindows());
        CHECK(Room::CoinsOwned() == 0);
    }
}

TEST_CASE("A window that is covered while its rewards are taken closes when it is back") {
    Player player(Room::Waiting({Coins(500)}, RewardsTrack::AllPurchases));
    player.WaitFor<RewardWindow>();
    player.Wait(2);
    player.Tap("Collect");
    player.ExpectError("ERROR WINDOW CALLED");
    // Comes straight after Collect, so the reward window is covered in the middle of closing. Ok
    // dismisses the error window alone; the other has to finish by itself.
    CommonWindowsHelper::ShowNoInternetConnectionErrorWindow();
    player.Wait(1);
    player.Tap("ErrorWindow/Buttons/Ok");
    player.WaitUntil([] { return !WindowManager::Get().HasWindows(); }, "the room", 2);
}
