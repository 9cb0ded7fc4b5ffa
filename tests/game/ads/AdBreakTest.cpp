/*
 * Plays a level in which two breaks are configured, both due after 30 seconds, and checks which of
 * them opens. The fixture starts the level, and its helper lets time pass and then types one right
 * letter, so that the checks look at the screen just after a move. Rewards are spliced into the
 * rewarded placement, so the same fixture serves a break that gives coins, a booster or nothing.
 */
#include "game/ads/Viewer.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/PauseController.h"
#include "game/screens/ads/AdBreakQueue.h"
#include "game/screens/ads/AdBreakV1Overlay.h"
#include "game/screens/ads/AdBreakV2RewardItemView.h"

namespace {

/// In a level with both kinds of break, due after half a minute.
struct Interrupted : Viewer {
    explicit Interrupted(const std::string& rewards)
        : Viewer(
              R"(<placement name="interstitial_ad_break" enabled="true" type="Interstitial" daily_limit="9">
                        <ad_break delay="30s"/></placement>
                    <placement name="rewarded_ad_break" enabled="true" type="RewardedVideo" daily_limit="9">
                        <ad_break delay="30s"/>)" +
              rewards + "</placement>") {
        // An interstitial is refused with WaitForFirstWinToday until a level was won, so without
        // this the interstitial break could not take its turn.
        Saved().DayInfo.AtLeastOneLevelWon = true;
        Tap("Level 3");
        WaitForPuzzle();
    }
    void MoveAfter(double seconds) {
        LetPass(Runtime::TimeSpan::FromSeconds(seconds));
        TypeRightLetters(1);
        Wait(0.7);
    }
};

}  // namespace

TEST_CASE("After enough play the rewarded break comes first, and pays") {
    Interrupted player(
        R"(<rewards><pool><reward name="Soft" type="Currency" value="25" weight="1"/></pool></rewards>)");
    const auto coins = [] {
        return Player::State().CurrencyController->GetCurrencyValue(CurrencyType::Soft);
    };
    const int32_t before = coins();
    // Paused time must not count towards a break: this minute is twice the delay, yet the move one
    // second later opens nothing. The 30 seconds after that make the break due.
    Player::State().PauseController->PauseBy(&player);
    player.LetPass(Runtime::TimeSpan::FromMinutes(1));
    Player::State().PauseController->UnpauseBy(&player);
    player.MoveAfter(1);
    CHECK(!player.Sees("Watch and claim"));

    player.MoveAfter(30);
    CHECK(!player.Sees("Time for a short break"));
    player.Tap("Watch and claim");
    player.Wait(3.6);
    CHECK(coins() == before + 25);
    CHECK(!player.Sees("Watch and claim"));
    player.MoveAfter(1);
    CHECK(player.Sees("Time for a short break"));
}

TEST_CASE("A rewarded break without a reward leaves the turn to the interstitial") {
    Interrupted player("");
    player.MoveAfter(30);
    CHECK(!player.Sees("Watch and claim"));
    player.WaitFor("An ad would play here");
    player.Tap("AdPage/Safe/Close");
    player.MoveAfter(1);
    CHECK(!player.Sees("Time for a short break"));
    CHECK(player.Ads().InterstitialWasWatched());
}

TEST_CASE("A break shows what it offers, and no other break opens over it") {
    Interrupted player(
        R"(<rewards><pool><reward name="BookWorm" type="Booster" value="2" weight="1"/></pool></rewards>)");
    player.MoveAfter(30);
    // The second overlay joins the queue while the rewarded break is still open, and must not
    // appear over it.
    player.WaitFor<AdBreakQueue>().AddAndShow(player.WaitFor<AdBreakV1Overlay>());
    player.Wait(1);
    CHECK(!player.Sees("Time for a short break"));

    auto& view = player.WaitFor<AdBreakV2RewardItemView>();
    const auto shown = [&] {
        return view.Owner().IsActive() ? view.CounterText->Value + " " + view.Icon->Sprite.ToString() : "";
    };
    CHECK(shown() == "2 boosters/BookWorm");
    // With no entries left, BookWorm is a valid booster without an icon, while Wand is no booster
    // type at all. Either way the view hides its object, which the lambda reads as an empty text.
    view.BoosterEntries.clear();
    player.AllowError("Failed to convert 'Wand'");
    player.ExpectError("BoosterType is not found for Wand");
    player.ExpectError("Icon for BoosterType BookWorm is not found");
    for (const char* name : {"Wand", "BookWorm"}) {
        view.Deinit();
        view.Init({name, RewardItemType::Booster, 1, {}});
        CHECK(shown() == "");
    }
    view.Init({"Energy", RewardItemType::Energy, 3, {}});
    CHECK(shown() == "3 icons/life");
}
