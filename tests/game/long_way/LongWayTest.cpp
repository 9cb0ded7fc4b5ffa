/*
 * Plays forty levels in a row and compares the game's balances after each win with a tally of its
 * own. The tally only adds up announced changes from zero, so a change that is announced wrongly
 * or not at all makes the two differ. Both subcases go through the same loop, the second with a
 * flag among the launch arguments.
 */
#include <map>

#include "game/core/boosters/BoostersController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/events/ResourceEvents.h"
#include "ql/core/EventManager.h"
#include "support/Wanderer.h"

using namespace Rerorod;

namespace {

/// Keeps books of its own from what the game announces, over all restarts.
struct Books {
    void Listen() {
        QL::EventManager::Subscribe<CurrencyChanged>(this, {this, &Books::OnCurrency});
        QL::EventManager::Subscribe<BoosterAmountChanged>(this, {this, &Books::OnBooster});
    }
    void OnCurrency(const CurrencyChanged& change) {
        if (change.Type == CurrencyType::Soft) Coins += change.ChangeAmount;
    }
    void OnBooster(const BoosterAmountChanged& change) {
        // A type enters the map at its first announcement, starting from zero, so the loop over
        // the map checks just the types that were announced.
        Boosters[change.BoosterType] += change.ChangeAmount;
    }

    int Coins = 0;
    std::map<BoosterType, int> Boosters;
};

}  // namespace

TEST_CASE("The first forty levels, with all that is offered on the way and nights between") {
    Books books;
    Launch launch{.Prepare = [&] { books.Listen(); },
                  .AsksForNotifications = true,
                  .Date = {2027, 1, 4, 12, 0, 0, 0, Runtime::DateTimeKind::Utc}};
    SUBCASE("phrases") {}
    SUBCASE("crosswords") {
        launch.Arguments = {"--flag", "new_gameplay=true"};
    }
    Wanderer player({}, launch, 1);
    for (int level = 1; level <= 40; ++level) {
        CAPTURE(level);
        player.FindPuzzle();
        player.WaitFor("Level " + std::to_string(level));
        const int coins = books.Coins;
        player.SolveLevel();
        player.WaitFor("WinWindow");
        // The restart falls on levels 7, 14, 21, 28 and 35, the absence on 3, 10, 17, 24, 31 and
        // 38, so no level has both. The win window is still open at that moment, and the win must
        // count all the same.
        if (level % 7 == 0) player.Restart(Runtime::TimeSpan::FromHours(14));
        if (level % 7 == 3) {
            player.Leave();
            player.ComeBack(Runtime::TimeSpan::FromHours(9));
        }
        player.FindPuzzle();

        const GameState& state = Player::State();
        CHECK(player.LevelsWon() == level);
        if (level < 10) CHECK(books.Coins >= coins + 25);  // later ones may be spent on the way
        CHECK(state.CurrencyController->GetCurrencyValue(CurrencyType::Soft) == books.Coins);
        for (const auto& [type, amount] : books.Boosters)
            CHECK(state.BoostersController->GetBoosterAmount(type) == amount);
        CHECK(state.EnergyController->EnergyAmount() >=
              4);  // a win costs none; the level that runs holds one
    }
    CHECK(books.Boosters.contains(BoosterType::BookWorm));
}
