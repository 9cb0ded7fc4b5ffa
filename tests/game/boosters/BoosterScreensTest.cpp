/*
 * Plays the booster screens as a user would, with taps, waits and the back button, and compares
 * what is seen with the stock and coins in the game state. BoosterShopper begins in a phrase level
 * and gives short access to the controllers; widgets that belong to other screens are built
 * directly on the canvas. Stock, gifts and endless time are prepared before a layout is set up
 * from them. LetPass skips game time, while Wait lets the screens run on and catch up.
 */
#include "engine/bundles/Bundle.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Button.h"
#include "game/config/boosters/BoostersInfo.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/windows/UICanvas.h"
#include "game/screens/boosters/BoosterAmountView.h"
#include "game/screens/boosters/BoosterLayout.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/BoosterRecommendationWindow.h"
#include "game/screens/boosters/BoosterTextGetter.h"
#include "game/screens/boosters/BoosterWindow.h"
#include "game/screens/boosters/EndlessBoostersLayout.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "game/screens/shop/window/ShopWindow.h"
#include "support/Puzzles.h"

using namespace Rerorod;

namespace {

using BoosterTypes = std::vector<BoosterType>;

// The helpers are static and reach the running game through shared state, so cases with a plain
// Player use them too. Some game has to be running before they are called.
struct BoosterShopper : Puzzler {
    explicit BoosterShopper(bool hasAds = false)
        : Puzzler(PhraseLevelXml("CLUE", "$$$$"), {.HasAds = hasAds}) {}

    static BoostersController& Stock() { return *State().BoostersController; }
    static BoosterManager& Manager() { return *GameState::TryGetManager<BoosterManager>(); }
    static int Coins() { return State().CurrencyController->GetCurrencyValue(CurrencyType::Soft); }

    // Builds a widget template under the canvas and returns its component. The template must carry
    // a T, since the result is dereferenced without a check.
    template <class T>
    static T& Put(const std::string& widget) {
        return *Engine::Templates()
                    .Build("Widgets/Boosters/" + widget, &UICanvas::Instance()->Owner())
                    ->GetComponent<T>();
    }
};

}  // namespace

TEST_CASE("Who has no clue left is offered a pack, and led to the shop when the coins are not enough") {
    BoosterShopper player;
    const BoosterInfo clue = *player.Stock().GetBoosterInfo(BoosterType::LetterClue);
    player.Stock().SetBoosterPartsAmount(BoosterType::LetterClue, 0, "test");
    // Adds the difference that leaves the player one coin short: at a price of 100 and with 30
    // coins it would add 69.
    player.State().CurrencyController->AddCurrency(CurrencyType::Soft, clue.BoosterPrice - 1 - player.Coins(),
                                                   "test");
    CHECK(player.Sees("Clue/Plus"));
    player.Tap("Clue");
    player.WaitFor("You have: ");
    player.Tap("Buttons/Buy");
    // The shop opens on top of the booster window. After going back, the second Buy is tapped
    // without opening that window again.
    player.WaitFor<ShopWindow>();
    player.Wait(1);
    player.PressBack();

    // Now the coins match the price exactly, which must be enough, and the purchase leaves 0.
    player.State().CurrencyController->AddCurrency(CurrencyType::Soft, 1, "test");
    player.Tap("Buttons/Buy");
    player.WaitUntil([&] { return !player.Find<BoosterWindow>(); }, "the window to close");
    CHECK((player.Clues() == clue.PackCount && player.Coins() == 0 && !player.Sees("Clue/Plus")));

    player.Stock().SetBoosterPartsAmount(BoosterType::LetterClue, 100, "test");
    CHECK(player.Sees("x99+"));
}

TEST_CASE("Boosters are chosen before a level") {
    BoosterShopper player;
    BoosterLayout& layout = player.Put<BoosterLayout>("Layout");

    SUBCASE("by a tap, as long as there are some") {
        player.Stock().SetBoosterPartsAmount(BoosterType::BookWorm, 0, "test");
        layout.Init(true);
        CHECK(player.Sees("CandleLight/Recommended"));
        player.Tap("CandleLight/Info");
        player.WaitFor(BoosterTextGetter::GetDescription(BoosterType::CandleLight));
        player.Tap("CandleLight");
        CHECK((player.Sees("CandleLight/Check") && !player.Sees("CandleLight/Amount")));
        // With none in stock, a tap offers the booster for sale instead of choosing it, and the
        // earlier choice of CandleLight stays as it was.
        player.Tap("BookWorm");
        player.WaitFor<BoosterWindow>();
        CHECK(layout.ActiveBoosters() == BoosterTypes{BoosterType::CandleLight});
    }
    SUBCASE("or by the window, which marks an ad's gift even when the player has none") {
        player.Stock().SetBoosterPartsAmount(BoosterType::BookWorm, 0, "test");
        layout.Init(false);
        // Chooses the booster despite an empty stock. The tap that follows neither takes the
        // choice back nor loses the ad mark.
        layout.ForceSelectBooster(BoosterType::BookWorm, true, true);
        player.Tap("BookWorm");
        CHECK((player.Sees("BookWorm/Ad") && layout.ActiveBoosters() == BoosterTypes{BoosterType::BookWorm}));
    }
    SUBCASE("or are chosen for good, when they are endless or came with an ad") {
        // Both the gift and the endless time are in place before Init, which chooses these
        // boosters by itself.
        player.State().RandomBoosterController->SelectPreLevelBoosterByAd(BoosterType::BookWorm);
        player.Manager().AddEndlessBooster(BoosterType::CandleLight, Runtime::TimeSpan::FromMinutes(1));
        layout.Init(false);
        player.Wait(0.1);
        // A tap would normally change the choice; here each button is tapped once and all must
        // remain chosen.
        for (const auto& button : layout.BoosterButtons) player.TapAt(Player::PlaceOf(button->Owner()));
        CHECK(
            (layout.AllBoostersSelected() && player.Sees("BookWorm/Ad") && player.Sees("CandleLight/Timer")));

        // What a running level was begun with stays chosen.
        player.LetPass(Runtime::TimeSpan::FromMinutes(2));
        // Two minutes outlast the one minute of endless time. The extra 1.1 seconds let the timer
        // disappear.
        player.Wait(1.1);
        CHECK((layout.AllBoostersSelected() && !player.Sees("CandleLight/Timer")));
    }
}

TEST_CASE("A locked booster is pale and says when it opens") {
    // A plain Player is used because BookWorm must still be locked.
    Player player;
    BoosterLayout& layout = BoosterShopper::Put<BoosterLayout>("Layout");
    layout.Init(false);
    CHECK((player.Sees("BookWorm/Lock") && !layout.BoosterButtons.at(1)->Button()->Interactable));
    // Locked buttons do not count for the first question, so it holds although nothing was tapped;
    // the second one does count them.
    CHECK((layout.AllUnlockedBoostersSelected() && !layout.AllBoostersSelected()));

    // OpenLevel counts from 0 and the text from 1, so an OpenLevel of 4 reads as level 5.
    const int level = BoosterShopper::Stock().GetBoosterInfo(BoosterType::BookWorm)->OpenLevel + 1;
    CHECK(BoosterTextGetter::GetText(BoosterType::BookWorm, 3.9f) ==
          "Opens at level " + std::to_string(level));
    BoosterShopper::Stock().Cheat_UnlockAllBoosters();
    // Once unlocked, the same call gives the description. Its number is cut and not rounded, so
    // 3.9 becomes 3.
    CHECK(BoosterTextGetter::GetText(BoosterType::BookWorm, 3.9f).ends_with(": 3."));
    CHECK(BoosterTextGetter::GetText(BoosterType::None, 0) == "no booster info");
}

TEST_CASE("A booster that works for a time has an icon while it runs") {
    BoosterShopper player;
    EndlessBoostersLayout& row = player.Put<EndlessBoostersLayout>("EndlessRow");
    row.Boosters.push_back(BoosterType::BookWorm);
    // BookWorm makes the list longer than the row has icons. The error has to be announced before
    // the setup that logs it.
    player.ExpectError("Not enough booster icons");
    row.SetupBoosterIcons();
    CHECK(!player.Sees("ClueBonus"));

    player.Manager().AddEndlessBooster(BoosterType::ClueBonus, Runtime::TimeSpan::FromMinutes(90));
    // 90 minutes are shown as 1h 30m, and a booster without running time gets no icon.
    CHECK((player.Sees("1h 30m") && !player.Sees("AdditionalReward")));
    player.Tap("ClueBonus");
    player.WaitFor(BoosterTextGetter::GetName(BoosterType::ClueBonus));
    player.LetPass(Runtime::TimeSpan::FromMinutes(91));
    player.Wait(1.1);
    CHECK(!player.Sees("ClueBonus"));
}

TEST_CASE("Time that was bought while its booster was locked begins on the main screen after the unlock") {
    // Runs as part of the prepared progress, while the booster is still locked, so its time is
    // stored as pending and does not start to run.
    const auto early = [](GameState& state) {
        state.BoostersController->AddEndlessBooster(BoosterType::AdditionalReward,
                                                    Runtime::TimeSpan::FromMinutes(90), false);
    };
    Player player(Progress::AfterWins(3).With(early));
    CHECK((BoosterShopper::Stock().IsEndlessBoosterPending(BoosterType::AdditionalReward) &&
           !player.Sees("AdditionalReward")));

    BoosterShopper::Stock().Cheat_UnlockAllBoosters();
    // The restart reads the saved state, so the unlock and the pending time have to be written
    // first.
    player.State().Save(true);
    player.Restart();
    // The time now runs from the main screen on, so a minute may already have been counted down
    // when the text is read.
    CHECK((player.Sees("AdditionalReward") && (player.Sees("1h 30m") || player.Sees("1h 29m"))));
}

TEST_CASE("Boosters are recommended for the next try") {
    BoosterShopper player(true);
    // Returns a pointer because a lambda with a plain auto return type would drop the reference
    // and try to copy the window.
    const auto open = [&] {
        GameState::TryGetManager<WindowHelperHolder>()
            ->KitchenWindowsHelper->TryShowBoosterRecommendationWindow()
            .Forget();
        return &player.WaitFor<BoosterRecommendationWindow>();
    };
    const auto waitForClose = [&] {
        player.WaitUntil([&] { return !player.Find<BoosterRecommendationWindow>(); }, "the window to close");
    };

    SUBCASE("those that the player has are taken along") {
        // The type is read before the tap, since the window closes with it and can no longer be
        // asked.
        const BoosterType type = open()->GetBoostersToShow().at(0);
        player.WaitFor(BoosterTextGetter::GetDescription(type));
        // The player could watch ads here, but a booster in stock needs none, so no video is
        // offered.
        CHECK(!player.Sees("Video"));
        player.Tap("Take along");
        waitForClose();
        CHECK(player.Manager().PreSelectedBoosters.Contains(type));
    }
    SUBCASE("others are sold, or after many tries given for an ad") {
        player.Stock().LooseAllBoosters();
        // With the stock emptied, three counted attempts are enough for the video offer to appear.
        for (int i = 0; i < 3; ++i) player.State().ProgressController->CountLevelAttempt(false);
        player.Wait(3);
        BoosterRecommendationWindow& window = *open();
        const BoosterType type = window.GetBoostersToShow().at(0);
        player.WaitFor("Video");
        // Without stock the same button leads to the purchase window. Going back returns to the
        // recommendation, which is still open, so the reference to it stays usable.
        player.Tap("Take along");
        player.WaitFor<BoosterWindow>();
        player.Wait(1);
        player.PressBack();
        player.Wait(1);

        // The end of the ad is reported directly, without playing one. An ad that was broken off
        // gives nothing and leaves the window open; a finished one adds the booster and closes it.
        window.OnAdEnded(false);
        CHECK(!player.Stock().HasBooster(type));
        window.OnAdEnded(true);
        waitForClose();
        CHECK(player.Stock().HasBooster(type));
    }
}
