/*
 * Checks that timers and paid time survive a clock that jumps, whether the device, a server or a
 * tester moves it. Some cases restart a whole Player at another date; the others use TestGame and
 * move World.Clock for the device and ServerClock for the server by hand, then call Reload or
 * Update so that the state notices. Results are mostly read as minutes left, by name, from
 * TimesLeft. The order save, move the clock, reload matters, because the state compares the new
 * time with the saved one.
 */
#include "TestGame.h"
#include "game/core/lives/EnergyControllerState.h"
#include "game/core/state/GameStateSerializer.h"
#include "game/core/state/StateData.h"
#include "game/core/state/TimeController.h"
#include "game/events/AdEvents.h"
#include "ql/core/EventManager.h"
#include "ql/json/JsonValue.h"
#include "support/Player.h"
#include "support/TimesLeft.h"

using Runtime::DateTime;
using Runtime::TimeSpan;

namespace {

// 1095 days. From 1 December 2029 this leads to 2 December 2026, as 2028 has a leap day.
constexpr int DaysAhead = 3 * 365;

/// The paths of all members whose text begins so.
void FindTexts(const QL::JsonValue& value, const std::string& path, std::string_view beginning,
               std::vector<std::string>& found) {
    if (value.AsStr() && value.AsStr()->starts_with(beginning)) found.push_back(path);
    if (!value.AsDict()) return;
    for (const auto& [name, member] : *value.AsDict()) FindTexts(member, path + "/" + name, beginning, found);
}

}  // namespace

TEST_CASE("A life that was lost while the date was years ahead comes back in half an hour") {
    Player player(Progress::AfterWins(3),
                  {.Date = DateTime(2029, 12, 1, 12, 0, 0, 0, Runtime::DateTimeKind::Utc)});
    player.Tap("Level 4");
    player.TypeWrongLetters(3);
    player.Tap("Give up");
    player.WaitForScene("Start");
    // Matches any time from 29:00 to 29:59, so the seconds spent on the way do not matter.
    player.WaitFor("29:");
    // If the date of delivery stayed as saved, the player would now wait three years and half an
    // hour.
    player.Restart(TimeSpan::FromDays(-DaysAhead));
    player.WaitFor("29:");
    player.LetPass(TimeSpan::FromMinutes(30));
    player.WaitFor("Full");
}

TEST_CASE("After the clock has gone back, whatever takes time has as much left as at the last save") {
    Player player(Progress::AfterWins(60));
    const GameState& state = Player::State();
    state.EnergyController->AddEndlessEnergy(TimeSpan::FromMinutes(15));
    state.EnergyController->DecreaseEnergyAmount(3);
    state.EnergyController->StartDelivery();
    state.BoostersController->AddEndlessBooster(BoosterType::BookWorm, TimeSpan::FromHours(1), true);
    state.AdvertisementController->AddNoAdsTime(QL::TimeDelta::FromHours(72));
    state.PurchasesController->RegisterDoublePurchasePeriodStart();
    QL::EventManager::Fire(AdvertisementWatched{"energy_refill", AdType::RewardedVideo});
    player.Wait(1);
    const auto before = TimesLeft();
    // Guards the loop at the end, which goes through this list: a timer that failed to start would
    // otherwise just be left out of the comparison.
    CHECK(before.size() == 10);

    TimeSpan back;
    SUBCASE("five minutes") {
        back = TimeSpan::FromMinutes(5);
    }
    SUBCASE("ten hours") {
        back = TimeSpan::FromHours(10);
    }
    SUBCASE("years") {
        back = TimeSpan::FromDays(DaysAhead);
    }
    player.Restart(-back);
    const auto after = TimesLeft();
    for (const auto& [name, minutes] : before) {
        CAPTURE(name);
        REQUIRE(after.contains(name));
        // Time may run on during the restart but not grow: from 60 minutes, anything above 59 and
        // up to 60 passes.
        CHECK(after.at(name) <= minutes);
        CHECK(after.at(name) > minutes - 1);
    }
}

TEST_CASE_FIXTURE(TestGame, "A clock that goes back in the running game takes the timers along") {
    Engine::Device::Shared().Profile.IsProduction = false;
    EnergyController& lives = *State().EnergyController;
    lives.DecreaseEnergyAmount(1);
    lives.StartDelivery();
    SUBCASE("a server knows better") {
        ServerClock::Get().UtcNow = [] { return DateTime(2020, 1, 1); };
    }
    SUBCASE("a tester returns from the future") {
        State().TimeController->AddDays(-DaysAhead);
    }
    State().Update();
    // No time has passed for the player, so the full wait must remain, although the date of
    // delivery was set by the later clock.
    CHECK(lives.GetDeliveryTimeDelta() == lives.DeliveryTime());
}

TEST_CASE_FIXTURE(TestGame, "A clock that goes back by seconds moves no date until they add up") {
    EnergyController& lives = *State().EnergyController;
    lives.DecreaseEnergyAmount(1);
    lives.StartDelivery();
    // Kept as a reference, so that the loop sees the date change in the record itself.
    const auto& record = dynamic_cast<const EnergyControllerState&>(*lives.Save());
    const DateTime delivery = record.DeliveryTime;
    const DateTime start = State().TimeController->InterpolatedTime();
    for (int step = 1; step <= 6; ++step) {
        CAPTURE(step);
        // Counted from the fixed start, so the clock is 4, 8, 12 and at last 24 seconds behind,
        // not 4 seconds behind the step before.
        ServerClock::Get().UtcNow = [=] { return start.AddSeconds(-4 * step); };
        State().Update();
        // At 4 and 8 seconds the date stays as it was; at 12 it has moved and does not return to
        // the old value. The time left is right in both cases.
        CHECK((record.DeliveryTime == delivery) == (step <= 2));
        CHECK(lives.GetDeliveryTimeDelta() == lives.DeliveryTime());
    }
}

TEST_CASE_FIXTURE(TestGame, "A wrong device clock costs no paid time once a server has shown the right one") {
    DateTime now(2026, 12, 1);
    TimeSpan error, laterError;
    int lostHours = 0;
    // One hour in the life of the device: now is the right time, now + error what the device
    // shows. The server is taken away before the reload, so the game first has to manage with the
    // device's clock, and comes back only afterwards. Each Update lets the state take in the clock
    // that holds at that moment.
    const auto startAndLogIn = [&](TimeSpan after) {
        State().Save(true);
        now += after;
        World.Clock.UtcNow = now + error;
        ServerClock::Get().UtcNow = nullptr;
        State().Reload();
        State().Update();
        ServerClock::Get().UtcNow = [now] { return now; };
        State().Update();
    };
    SUBCASE("a day fast") {
        error = TimeSpan::FromDays(1);
    }
    SUBCASE("a day slow") {
        error = TimeSpan::FromDays(-1);
    }
    SUBCASE("in the year 2000") {
        error = DateTime(2000, 1, 1) - now;
        SUBCASE("and later") {}
        SUBCASE("and later two hours slow") {
            laterError = TimeSpan::FromHours(-2);
            // With the device two hours slow after its correction, one hour of paid time is
            // expected to be missing from then on: 64 hours in the round of 65.
            lostHours = 1;
        }
    }
    // A first login before the purchase, so that the error and the right time are both known when
    // the 72 hours begin.
    startAndLogIn({});
    State().AdvertisementController->AddNoAdsTime(QL::TimeDelta::FromHours(72));
    for (int hours = 71; hours > 60; --hours) {
        CAPTURE(hours);
        // From this round on the error is zero, or two hours slow in the last subcase. The rounds
        // from 71 to 66 run with the first error.
        if (hours == 65) error = laterError;  // its owner has put it right, more or less
        startAndLogIn(TimeSpan::FromHours(1));
        CHECK(TimesLeft()["no ads"] == (hours > 65 ? hours : hours - lostHours) * 60);
    }
}

TEST_CASE_FIXTURE(TestGame,
                  "Three paid days outlast a date that cannot be right, and no clock makes them longer") {
    struct Run {
        // Hours between the last save and this start, with the game closed.
        double HoursAway = 0;
        DateTime Date = {};  // when the device shows another than the right one
        double HoursPlayed = 0;
    };
    struct Life {
        const char* Story;
        // What should remain of 72 hours at the end. "Mended the next morning" plays 5 hours and
        // is away for 10, which leaves 57; four starts with 3 + 3 + 3 + 1 hours leave 62. The new
        // player keeps 70 where the other has 69, as the hour away is not charged.
        double HoursLeft;
        Run Purchase;
        std::vector<Run> Later;
        bool IsNewPlayer = false;
    };
    const DateTime bought(2026, 12, 2, 12), emptyBattery(2000, 1, 1), yearAgo(2025, 12, 2);
    const DateTime inMarch(2027, 3, 2, 12), inJune(2027, 6, 2);
    const Life lives[] = {
        {"an empty battery, mended at once", 72, {}, {{0, emptyBattery}, {}}},
        {"and where the system is some months old", 72, {}, {{0, DateTime(2026, 4, 27)}, {}}},
        {"mended after hours of play", 67, {}, {{0, emptyBattery, 5}, {}}},
        {"mended the next morning", 57, {}, {{0, emptyBattery, 5}, {10}}},
        {"mended after a holiday", 0, {}, {{0, emptyBattery}, {7 * 24}}},
        {"never mended until the fourth start",
         62,
         {},
         {{1, emptyBattery, 2}, {1, emptyBattery, 2}, {1, emptyBattery, 2}, {1}}},
        {"bought with an empty battery",
         66,
         {0, emptyBattery, 2},
         {{0, emptyBattery, 2}, {0, emptyBattery, 2}}},
        {"bought with an empty battery, mended later", 69, {0, emptyBattery, 2}, {{1}}},
        {"and by a new player", 70, {0, emptyBattery, 2}, {{1}}, true},
        {"mended, and empty once more", 70, {}, {{0, emptyBattery}, {}, {0, emptyBattery, 2}, {}}},
        {"a year back and forward on purpose",
         68,
         {},
         {{0, yearAgo, 1}, {0, {}, 1}, {0, yearAgo, 1}, {0, {}, 1}}},
        {"back to the day of the purchase", 24, {}, {{24, bought}, {24, bought}, {}}},
        {"months ahead on purpose and back", 0, {}, {{0, inJune}, {}}},
        {"ahead in two steps, and back in one", 0, {}, {{0, inMarch}, {0, inJune}, {}, {0, inJune}}},
        {"bought with a clock months fast, which is put right", 72, {0, inMarch}, {{}}},
        {"and a holiday of as many months", 0, {0, inMarch}, {{}, {90 * 24}}},
    };
    for (const Life& life : lives) {
        // doctest enters one of these in each run of the case, so every story begins with a new
        // fixture.
        SUBCASE(life.Story) {
            DateTime now = bought;
            // Saves under the old clock before anything moves, then reloads under the new one. An
            // unset Date means that the device is right.
            const auto start = [&](const Run& run) {
                State().Save(true);
                now = now.AddHours(run.HoursAway);
                World.Clock.UtcNow = run.Date == DateTime() ? now : run.Date;
                State().Reload();
            };
            // The right time and the game's world go forward together, so a wrong date on the
            // device runs on at normal speed.
            const auto play = [&](const Run& run) {
                now = now.AddHours(run.HoursPlayed);
                World.Step(run.HoursPlayed * 3600);
                State().Update();
            };
            // Starts once with the right clock before the run of the purchase, so that a wrong
            // date there is a jump from a known good one.
            start({});
            start(life.Purchase);
            if (life.IsNewPlayer) State().ResetGame(false);
            State().EnergyController->AddEndlessEnergy(TimeSpan::FromHours(72));
            State().BoostersController->AddEndlessBooster(BoosterType::BookWorm, TimeSpan::FromHours(72),
                                                          true);
            State().AdvertisementController->AddNoAdsTime(QL::TimeDelta::FromHours(72));
            play(life.Purchase);
            for (const Run& run : life.Later) {
                start(run);
                play(run);
            }
            auto left = TimesLeft();
            for (const char* name : {"endless lives", "BookWorm", "no ads"}) {
                CAPTURE(name);
                // The tolerance is relative: about 4 minutes at 72 hours, and next to nothing
                // where no time should be left.
                CHECK(left[name] == doctest::Approx(life.HoursLeft * 60).epsilon(0.001));
            }
        }
    }
}

TEST_CASE_FIXTURE(TestGame, "A tester's save keeps nobody waiting in the players' version") {
    Engine::Device::Shared().Profile.IsProduction = false;
    State().TimeController->AddDays(30);
    EnergyController& lives = *State().EnergyController;
    lives.DecreaseEnergyAmount(1);
    lives.StartDelivery();
    const QL::TimeDelta wait = lives.DeliveryTime();
    State().AdvertisementController->AddNoAdsTime(QL::TimeDelta::FromHours(72));
    // The tester's 30 days no longer count from here on, so the saved dates now lie a month ahead
    // of the clock.
    Engine::Device::Shared().Profile.IsProduction = true;
    // The second round shows that the corrected save is itself sound and is not shifted once more.
    for (int start = 0; start < 2; ++start) {
        State().Save(true);
        State().Reload();
        CHECK(State().EnergyController->GetDeliveryTimeDelta() == wait);
        CHECK(TimesLeft()["no ads"] == 72 * 60);
    }
}

// Whoever adds a moment to a record need not think of the clock.
TEST_CASE_FIXTURE(TestGame,
                  "All moments of a save go back with the clock, but for those of the live events") {
    World.Clock.UtcNow = DateTime(2029, 12, 1);
    State().Reload();
    // Moments that were never set get the later date too, so that they are tested along with those
    // this save happens to use.
    const std::string save = Runtime::ReplaceAll(State().GetStateString(), "0001-01-01T", "2029-12-01T");
    World.Clock.UtcNow = DateTime(2026, 12, 1);
    REQUIRE(State().ReplaceSave(*GameStateSerializer::CreateStateFromJson(State(), save, false)));
    std::vector<std::string> stayed;
    // Whatever still begins with 2029 did not go back with the clock. A new moment that is missed
    // would add its path to this list and fail the comparison.
    FindTexts(QL::JsonValue::Parse(State().GetStateString()), "", "2029", stayed);
    CHECK(Runtime::Join("\n", stayed) == R"(/states/time/LastLoginTime
/states/prestige_leaderboard/StartEventTime
/states/prestige_leaderboard/TournamentState/LastPlayingTime
/states/prestige_leaderboard/LastPlayingTime
/states/tournament/StartEventTime
/states/tournament/TournamentState/LastPlayingTime)");
}
