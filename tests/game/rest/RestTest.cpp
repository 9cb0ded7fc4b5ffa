/*
 * Starts levels of four kinds one by one and checks that nothing on the screen still moves once a
 * level has settled, because a moving object costs a new frame each time. The regular levels come
 * first, then the prestige is started for its own.
 */
#include <cstdlib>

#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/LevelStartParams.h"
#include "game/core/levels/ProgressController.h"
#include "game/screens/level/tutorials/LevelTutorial.h"
#include "runtime/Text.h"
#include "support/Movers.h"

using namespace Rerorod;

TEST_CASE("two seconds after a level has begun, whichever it is, no frame is drawn until somebody plays") {
    // The variable counts as set whatever its value. Without it the run takes indexes 0, 8, 16 and
    // so on, to save time.
    const int step = std::getenv("ORVANTA_ALL_LEVELS") ? 1 : 8;
    struct Kind {
        const char* Flag;
        LevelHandlerType Regular, Prestige;
    };
    for (const Kind& kind :
         {Kind{"--flag=new_gameplay=false", LevelHandlerType::Regular, LevelHandlerType::Prestige},
          Kind{"--flag=new_gameplay=true", LevelHandlerType::CrosswordRegular,
               LevelHandlerType::CrosswordPrestige}}) {
        // The flags are given at the start of the game, so each kind of gameplay needs a player of
        // its own.
        Player player(Progress::AfterWins(8), {.Arguments = {kind.Flag, "--flag=advertisement=false"}});
        // The id is taken by value, as the loop counts its LevelIndex up.
        const auto restsIn = [&](LevelId level) {
            const int count = Player::State().BalanceController->GetLevelsCount(level.LevelType);
            // With no levels the loop below would pass without having tested anything.
            CHECK(count > 0);
            for (; level.LevelIndex < count; level.LevelIndex += step) {
                Player::State().LevelController->StartLevel({level});
                player.WaitUntil([&] { return player.Scene().ends_with("Level"); }, level.ToString());
                player.WaitForPuzzle();
                if (player.Find<LevelTutorial>()) continue;  // its hand moves
                for (int second = 0; second < 2; ++second) player.LetPass(Runtime::TimeSpan::FromSeconds(1));
                const std::string movers = Runtime::Join(", ", Movers(player));
                CHECK_MESSAGE(movers.empty(), level.ToString(), " moves: ", movers);
            }
        };
        restsIn({{"Rido"}, 0, kind.Regular});
        Player::State().ProgressController->StartPrestige();
        restsIn({{"Words"}, 0, kind.Prestige});
    }
}
