/*
 * Plays the lessons that introduce a booster, on the main screen and in a kitchen, and checks what
 * the player owns afterwards. One template gives the same booster and names to three kinds of
 * script. A Lesson arms the script, opening the start window or the kitchen sets it off, and taps
 * on or beside the holes lead it to its end.
 */
#include "Lesson.h"
#include "game/core/boosters/BoostersController.h"
#include "game/kitchen/tutorials/BaseBoosterKitchenTutorialHandler.h"
#include "game/kitchen/tutorials/BaseBoosterTutorialHandler.h"
#include "game/kitchen/tutorials/BasePreLevelBoosterTutorialHandler.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/boosters/BoosterLayout.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/level/start/StartLevelWindow.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "support/TestKitchen.h"

namespace {

using Runtime::TimeSpan;

// The inherited constructors pass on whatever the base needs: a replay flag for the lesson before
// a level, a name and a restaurant for the one in the kitchen.
template <class Base>
struct AboutTheCandle : Base {
    using Base::Base;
    std::string TutorialName() const override { return "Candle"; }
    std::string Restaurant() const override { return "Common"; }
    Rerorod::BoosterType BoosterType() const override { return BoosterType::CandleLight; }
};

struct EndlessCandle : AboutTheCandle<BaseBoosterTutorialHandler> {
    int32_t EndlessBoosterDuration() const override { return 3600; }
    std::string ParentTutorial() const override { return "HardLevel"; }
};

/// On the main screen, with the candle unlocked.
struct Pupil : QuietPlayer {
    Pupil() : QuietPlayer({}, Progress::AfterWins(12)) {}

    static BoostersController& Boosters() { return *State().BoostersController; }
    void OpenWindow(const Lesson& lesson) {
        WindowHelperHolder::RoomHelper()->ShowStartLevelWindow();
        WaitUntil([&] { return lesson.Step() == 0; }, "the first step");
        Wait(0.5);
    }
};

}  // namespace

TEST_CASE("The lesson of an endless booster fills its time up to an hour, and never takes any away") {
    // With 1000 seconds left the lesson adds 2600 to reach 3600. With 5000 left there is already
    // more than an hour, so the total must stay as it is.
    for (const auto& [left, expected] : {std::pair{1000, 3600}, {5000, 5000}}) {
        Pupil player;
        player.Boosters().AddEndlessBooster(BoosterType::CandleLight, TimeSpan::FromSeconds(left), true);
        // Going back from the end time by the seconds just added gives the moment they were added.
        // Measured from there, the total does not shrink while the window opens, and time still
        // pending is counted too.
        const Runtime::DateTime start =
            player.Boosters().GetEndlessBoosterEndTime(BoosterType::CandleLight).AddSeconds(-left);
        const Lesson lesson(std::make_shared<EndlessCandle>(), 2);
        player.OpenWindow(lesson);
        const TimeSpan total = player.Boosters().GetEndlessBoosterEndTime(BoosterType::CandleLight) - start +
                               player.Boosters().GetEndlessBoosterPendingTime(BoosterType::CandleLight);
        CHECK(total.TotalSeconds() == doctest::Approx(expected).epsilon(0.002));
        CHECK(player.State().TutorialsController->IsShownTutorial("HardLevel", "Common"));
        player.TapAt(BesideTheHoles);
        player.Tap("StartLevelWindow/Buttons/Play");
        CHECK(lesson.IsDone());
    }
}

TEST_CASE("The lesson before a level gives one booster and has it chosen; before a replay a tap ends it") {
    for (const bool isReplay : {false, true}) {
        Pupil player;
        const int32_t owned = player.Boosters().GetBoosterAmount(BoosterType::CandleLight);
        const Lesson lesson(std::make_shared<AboutTheCandle<BasePreLevelBoosterTutorialHandler>>(isReplay),
                            2);
        player.OpenWindow(lesson);
        CHECK(player.Boosters().GetBoosterAmount(BoosterType::CandleLight) == owned + 1);
        // The same tap has two outcomes. In a replay it ends the lesson, although two steps were
        // set up; otherwise the step stays at 0 until the booster is chosen, and Play finishes it.
        player.TapAt(BesideTheHoles);
        if (!isReplay) {
            CHECK(lesson.Step() == 0);
            player.Tap(*player.WaitFor<StartLevelWindow>().BoosterLayout->Owner().Find("CandleLight"));
            player.Tap("StartLevelWindow/Buttons/Play");
        }
        CHECK(lesson.IsDone());
    }
}

TEST_CASE("A kitchen halts for the lesson of a booster that works in it") {
    TestKitchen player;
    const Lesson lesson(
        std::make_shared<AboutTheCandle<BaseBoosterKitchenTutorialHandler>>("Candle", "Common"), 1);
    Lesson::Open();
    // Opening the kitchen is not enough while no free booster has been used. After UseFreeBooster
    // the same event starts the lesson, the seated visitor goes and no new ones come until the
    // tap.
    CHECK(lesson.Step() == -1);
    player.SeatVisitor(1, {"Soda"});
    GameState::TryGetManager<BoosterManager>()->UseFreeBooster(BoosterType::CandleLight);
    Lesson::Open();
    player.Wait(3);
    CHECK((player.Seat(1).IsFree() && !player.Visitors().SpawnActive()));
    player.TapAt(BesideTheHoles);
    CHECK((lesson.IsDone() && player.Visitors().SpawnActive()));
}
