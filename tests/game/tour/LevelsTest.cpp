/*
 * Plays levels by taps, letters and drawn words, and stops at the screens on the way: lessons,
 * loading, phrases, crosswords, wins, boosters and windows seldom met. Each case starts a Tourist
 * of its own, whose progress and launch settings decide what comes up, and most then go from level
 * to level with Enter. Lessons and wins share their steps through StopAtLesson and StopAtWin.
 * Windows that the play does not lead to are opened through LevelWindows.
 */
#include "Tourist.h"
#include "engine/input/Input.h"
#include "game/common_ui/views/KitchenDownloadView.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ProgressController.h"
#include "game/events/SceneEvents.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/wheel/InputField.h"
#include "game/screens/crossword/wheel/InputFieldLetter.h"
#include "game/screens/level/KitchenWindowsHelper.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "game/screens/phrase/tutorials/TutorialOpenLetter.h"
#include "ql/core/EventManager.h"
#include "support/Puzzles.h"

namespace {

// Follows the pointers without a check, so it may be called only while a level has its window
// manager registered.
KitchenWindowsHelper& LevelWindows() {
    return *GameState::TryGetManager<WindowHelperHolder>()->KitchenWindowsHelper;
}

// The tap at the end answers the lesson, which lets the next one come: calls in a row go through a
// chain of lessons.
void StopAtLesson(Tourist& tourist, const std::string& name) {
    tourist.WaitFor("TapTarget");
    tourist.Stop("lesson-" + name);
    tourist.Tap("TapTarget");
}

// Solves what is left of the level, so it also works on one that is half played.
void StopAtWin(Tourist& tourist, const std::string& name) {
    tourist.SolveLevel();
    tourist.WaitFor("WinWindow/Buttons/Collect");
    tourist.Stop(name, 2.5);
}

}  // namespace

TEST_CASE("A newcomer's first minutes") {
    // The entry scene comes before the usual first screen and passes by itself, so the launch does
    // not wait, and the stop there takes 0 seconds.
    Tourist tourist({}, {.WaitsForFirstScreen = false});
    tourist.WaitUntil([&] { return tourist.Sees("Logo"); }, "the entry scene");
    tourist.Stop("entry", 0);
    tourist.WaitForScene("Level");
    StopAtLesson(tourist, "welcome");
    StopAtLesson(tourist, "numbers");
    tourist.WaitFor("Cursor");
    tourist.Stop("lesson-choose");
    // The tutorial chooses the letter, so it is asked for it. Its instance has to exist, which is
    // why the cursor is awaited first.
    tourist.Tap(TutorialOpenLetter::Instance->TutorialLetterItem->Owner());
    tourist.Stop("lesson-type");
    tourist.TypeRightLetters(1);
    tourist.Stop("lesson-alone", 1.5);
    tourist.TypeRightLetters(1);
    tourist.Stop("lesson-praise");
    StopAtWin(tourist, "win-first");
    tourist.Tap("WinWindow/Buttons/Collect");
    tourist.WaitFor("Loading");
    tourist.Stop("loading", 0);
}

TEST_CASE("A level that comes from the network") {
    Tourist tourist(Having(0, 2));
    tourist.Tap("NextLevel/Play");
    tourist.WaitFor("Loading");
    constexpr uint64_t Bytes = 6'000'000;
    // Nothing is really loaded: the two events give the panel the figures of a download of
    // 6,000,000 bytes. No wait may come between them and Deinit().
    QL::EventManager::Fire(StartDownloadBundles{Bytes});
    QL::EventManager::Fire(LoadingProgressChanged{0.3f, 0.6f, Bytes});
    // The bundles are at hand, so the panel would be gone in the next frame.
    KitchenDownloadView& panel = *tourist.Find<KitchenDownloadView>();
    panel.Deinit();
    panel.Owner().SetActive(true);
    tourist.Stop("download", 0);
}

TEST_CASE("Phrases: lessons, mistakes and wins") {
    Tourist tourist(Having(340, 3), {.Prepare = CallPopupsOff});
    tourist.Enter(4);
    StopAtLesson(tourist, "three-mistakes");
    tourist.TypeWrongLetters(1);
    StopAtLesson(tourist, "mistake");
    StopAtLesson(tourist, "mistake-slots");
    tourist.Enter(9);
    StopAtLesson(tourist, "hint");
    // The same level again: its hint lesson is done, so this time the one about the lock comes.
    tourist.Enter(9);
    StopAtLesson(tourist, "lock");
    tourist.Enter(14);
    StopAtLesson(tourist, "double-lock");
    tourist.Enter(200);
    tourist.Stop("phrase-last");

    tourist.Enter(26);
    // A third of the open letters, rounded down, so 20 would give 6 and leave the phrase partly
    // solved for the picture.
    tourist.TypeRightLetters(static_cast<int>(PhraseField::Instance->UnFoundLetters.Count()) / 3);
    tourist.TypeWrongLetters(1);
    tourist.Stop("phrase", 2);
    tourist.Tap("Top/Pause");
    tourist.Visit("pause");
    // With the one typed before the pause this makes three mistakes, at which the level asks
    // whether to give up.
    tourist.TypeWrongLetters(2);
    tourist.WaitFor("Give up");
    tourist.Stop("third-mistake");
    // Paying keeps the level going, so that it can still be won below.
    tourist.Tap("Ways/ForCoins");
    tourist.Wait(1);
    StopAtWin(tourist, "win");
    tourist.Tap("Multiply");
    tourist.WaitFor("AdPage/Clock");
    tourist.Stop("service-ad");
    // The ad ends without a tap, and the multiplier shows that it is over.
    tourist.WaitFor("Coins/Multiplier");
    tourist.Stop("win-multiplied", 2);
}

TEST_CASE("Crosswords: lessons, a word and a hard win") {
    // The flag brings crosswords where the phrase cases, which run without it, get phrases.
    Tourist tourist({}, {.Arguments = {"--flag=new_gameplay=true"}, .Prepare = CallPopupsOff});
    tourist.WaitFor("First/Hand");
    tourist.Stop("lesson-wheel");
    tourist.DrawWord("EAT");
    tourist.WaitFor("Second/Hand");
    tourist.Stop("lesson-second-word");
    tourist.Enter(3);
    StopAtLesson(tourist, "clue");
    tourist.Enter(5);
    StopAtLesson(tourist, "shuffle");
    tourist.Enter(300);
    tourist.Stop("crossword-last");

    tourist.Enter(60);
    const auto words = CrosswordLevel::GameLogic::Instance->CurrentLevelInfo()->Words;
    // Every second word from the second on: of five words those at 1 and 3. The word at 0 stays
    // open for the unfinished line below.
    for (size_t i = 1; i < words.size(); i += 2) tourist.DrawWord(words.at(i).Text);
    tourist.Wait(2);
    std::vector<Engine::Vector2> way = tourist.WayOf(words.at(0).Text);
    // Without its last point the line does not complete the word. The finger stays down through
    // the stop, so the picture shows the line as it is drawn.
    way.pop_back();
    Engine::Input::Get().Press(way.front());
    for (const Engine::Vector2 pixel : way) {
        Engine::Input::Get().Move(pixel);
        tourist.Wait(0.1);
    }
    tourist.Stop("crossword");
    // The finger has to be up again before StopAtWin solves the rest.
    Engine::Input::Get().Release();
    tourist.Wait(1);
    StopAtWin(tourist, "win-hard");
    tourist.Tap("WinWindow/Buttons/Collect");
    tourist.WaitForScene("Start");
    tourist.Stop("room-sea", 4);
}

TEST_CASE("The windows of a level that few players meet") {
    Tourist tourist(Having(340, 29), {.Prepare = CallPopupsOff});
    tourist.State().BoostersController->Cheat_UnlockAllBoosters();
    tourist.Enter(30);
    tourist.WaitForPuzzle();
    LevelWindows().TryShowBoosterWindow(BoosterType::LetterClue, false);
    tourist.Visit("booster-clue");
    LevelWindows().TryShowExitConfirmWindow();
    tourist.Visit("unused-leave-level");
    // Forget() goes on without awaiting the window, because the tap that collects comes only
    // below.
    LevelWindows().TryShowLossEarningsWindow({"Soft", RewardItemType::Currency, 17, {}}, 3).Forget();
    tourist.Stop("unused-loss-earnings", 2);
    tourist.Tap("Collect");
    tourist.Wait(1);
    LevelWindows().TryShowBoosterRecommendationWindow().Forget();
    tourist.Visit("unused-booster-advice");
}

TEST_CASE("Boosters at work") {
    Tourist tourist(Having(340, 40), {.Prepare = CallPopupsOff, .Date = EventDay});
    tourist.State().BoostersController->Cheat_UnlockAllBoosters();
    tourist.Enter(41);
    // Four entries: the first three go without boosters and get the lessons out of the way, and
    // the fourth takes two along for the stops that follow.
    for (int lessons = 0; lessons < 4; ++lessons) {
        tourist.WaitForPuzzle();
        Puzzler::Enter(tourist, lessons < 3 ? std::vector<BoosterType>()
                                            : std::vector{BoosterType::CandleLight, BoosterType::BookWorm});
    }
    tourist.Stop("boosters-arrive", 1);
    tourist.WaitForPuzzle();
    tourist.Stop("phrase-boosted", 2);
    tourist.Tap("Clue");
    tourist.Stop("phrase-clue");
}
