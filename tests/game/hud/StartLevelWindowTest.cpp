/*
 * Opens the window shown before a level, or after a loss, and follows it from the choice of
 * boosters to leaving it. The tests set the window up through the game's own calls, tap its
 * buttons by name, and compare its texts, sprites and chosen boosters. The look depends on how
 * many boosters are chosen and on earlier tries.
 */
#include "game/screens/level/start/StartLevelWindow.h"

#include "Hud.h"
#include "engine/ui/Image.h"
#include "engine/ui/widgets/Slider.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/start/KestrimLevelProgressBar.h"
#include "game/screens/level/start/KestrimLevelView.h"
#include "game/screens/level/start/LevelTextFormatter.h"
#include "game/screens/level/start/PreLevelAdBoostView.h"
#include "runtime/Text.h"

// Marks a phrase level as hard by adding an attribute to its XML. The replacement hits whatever
// starts with "<level", so a tag such as "<levels" would be broken by it.
static std::string HardLevel() {
    return Runtime::ReplaceAll(PhraseLevelXml("HARD", "$$$$"), "<level", "<level difficulty_grade=\"Hard\"");
}

TEST_CASE("The window before a hard level shows its prize, and turns festive with all boosters") {
    Hud player({}, HardLevel());
    WindowManager::Get().ShowWindow<StartLevelWindow>([](StartLevelWindow& window) {
        window.SetupFromRoom();
        window.Controller()->Show();
    });
    StartLevelWindow& window = player.WaitFor<StartLevelWindow>();
    player.WaitFor("Hard level");
    CHECK((player.Sees("First try") && !player.Sees("LoseReasons") && !player.Sees("Round")));
    // Kept for comparison, since the festive look swaps this sprite and a later set-up has to
    // bring it back.
    const auto regularBack = window.KestrimLevelView->Back->Sprite;

    player.Tap("CandleLight");
    player.Wait(1);
    // One booster of the two on offer fills half of the bar; the second one completes it and
    // brings the feast.
    CHECK((player.Sees("Add boosters") && window.KestrimLevelProgressBar->Progress->GetValue() == 0.5f));
    player.Tap("BookWorm");
    player.WaitFor("Feast at level 9");
    CHECK((player.Sees("The feast is served") && window.KestrimLevelView->Back->Sprite != regularBack));
    CHECK(window.ActiveBoosters().size() == 2);

    // Set up again in the festive look, it still knows the regular one; a second try has no prize.
    player.State().ProgressController->CountLevelAttempt(false);
    window.SetupFromRoom();
    CHECK((window.KestrimLevelView->Back->Sprite == regularBack && player.Sees("Close")));
    CHECK(!player.Sees("First try"));

    player.Tap("Buttons/Play");
    player.Wait(1);
    CHECK((player.Scene() == "Level" && player.Find<StartLevelWindow>()));
}

TEST_CASE("After a loss the window recommends a booster, and closing it leaves the level") {
    Hud player;
    GameState::TryGetManager<LevelProcessManager>()->StartCompleteLevelWithRecommendation(
        BoosterType::BookWorm);
    player.WaitFor("Try again");
    // The recommended booster is chosen already, without a tap by the player.
    CHECK(player.Find<StartLevelWindow>()->ActiveBoosters() == std::vector{BoosterType::BookWorm});
    CHECK((player.Sees("LoseReasons") && !player.Sees("Grade")));
    player.Tap("Try again");  // whoever has no lives left stays here
    player.Tap("Close");
    player.WaitForScene("Start");
}

TEST_CASE("A prestige level is named after its round") {
    Hud player;
    CHECK(LevelTextFormatter::GetLevelHeaderText() == "Level 9");
    player.State().ProgressController->StartPrestige();
    // Once a prestige starts, the name is the round in Roman numerals and then the level, which
    // counts from 1 again.
    CHECK(LevelTextFormatter::GetLevelIndexText() == "I - 1");
}
