/*
 * Carries out the stops of a tour: wait, have the Viewfinder check the screen, then make sure that
 * nothing keeps moving without reason. Visit builds on Stop for windows, and Enter takes the
 * player to a level.
 */
#include "Tourist.h"

#include <algorithm>

#include "game/core/levels/ProgressController.h"
#include "support/Movers.h"
#include "support/Puzzles.h"

/// Lessons point, waiting turns, and a win or a gift shines for as long as it is looked at.
static constexpr const char* MovesOnPurpose[] = {
    "/Hand",      "/Spinner",           "WinWindow/Rays", "WinWindow/Sparkles", "WinWindow/SkillCheck",
    "Coins/Glow", "RewardWindow/Items", "AdPage/",        "Creative/Video",     "BoosterEffect/",
    "Cell/Flash", "Booster/Glow"};

void Tourist::Stop(const std::string& name, double seconds) {
    Wait(seconds);
    _viewfinder.Look(name);
    std::vector<std::string> restless = Restless();
    // Slow movements get up to ten more seconds to end, and what still moves in the last list
    // fails the test.
    for (int tries = 0; tries < 10 && !restless.empty(); ++tries) {
        Wait(1);
        restless = Restless();
    }
    for (const std::string& mover : restless) FAIL_CHECK(name, " does not come to rest: ", mover, " moves");
}

std::vector<std::string> Tourist::Restless() {
    std::vector<std::string> movers = Movers(*this);
    // A part may match anywhere in a mover's path, so "AdPage/" excuses everything below that
    // object.
    std::erase_if(movers, [](const std::string& mover) {
        return std::ranges::any_of(MovesOnPurpose,
                                   [&](const char* part) { return mover.find(part) != mover.npos; });
    });
    return movers;
}

void Tourist::Visit(const std::string& name, double seconds) {
    // Without this wait, Stop could look at the screen before the window is there.
    WaitUntil([] { return WindowManager::Get().HasWindows(); }, name);
    Stop(name, seconds);
    PressBack();
    Wait(0.6);
}

void Tourist::Enter(int number) {
    ProgressController& progress = *State().ProgressController;
    // The level is set to one less than the number, so Enter(3) sets 2, and the level type stays
    // as it is.
    progress.Cheat_SetLevel({{"Rido"}, number - 1, progress.CurrentLevelId().LevelType});
    Puzzler::Enter(*this);
}
