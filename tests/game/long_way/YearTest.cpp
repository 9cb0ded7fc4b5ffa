/*
 * Lets a random player live day by day and checks that no night takes away wins, possessions or
 * progress on timers. Each day may approve an old payment, plays a round and may start a new
 * purchase; the night then restarts the game with the clock moved by the real hours plus or minus
 * its error. The seed fixes the starting month and the order of time zones, and is handed to the
 * base class too. The error of the clock is kept from one night to the next, because setting it
 * right is a jump of its own.
 */
#include <cstdlib>

#include "engine/device/Device.h"
#include "support/Shopper.h"
#include "support/TimesLeft.h"
#include "support/Wanderer.h"

using Runtime::DateTime;
using Runtime::TimeSpan;

namespace {

/// Comes about once a day, and moves to another continent now and then. On some days the device's clock is
/// wrong, and on some the bank is slow.
class Traveller : public Wanderer {
public:
    explicit Traveller(int seed)
        : Wanderer({},
                   {.Prepare =
                        [seed] {
                            // The function outlives this constructor's argument, so it holds the
                            // seed by value.
                            Engine::Device::Shared().LocalTimeOffset = [seed] { return OffsetAt(seed); };
                            TestStore().Choice = true;
                        },
                    .AsksForNotifications = true,
                    .Date = DateTime(2027, 1 + seed % 12, 1, 12, 0, 0, 0, Runtime::DateTimeKind::Utc)},
                   static_cast<uint64_t>(seed)) {
        AllowError("purchase is deferred");
        AllowError("PendingPurchaseRemoveInfoException");  // years seem to have passed since
    }

    void Play() {
        FindQuietPuzzle();
        const int won = LevelsWon();
        // Before the third win the dice are not even rolled, as the first condition ends the
        // expression.
        const bool canLose = won >= 3 && Dice.Next(4) == 0;
        if (canLose) return TypeWrongLetters(3);
        SolveLevel();
        WaitUntil([&] { return LevelsWon() > won; }, "the level to count");  // a round's end counts for more
    }

    /// What is paid counts at once, or when the bank has agreed.
    void Buy() {
        const int coins = AllCoins();
        TestStore().Choice = Dice.Next(3) != 0;
        TestStore().Defers = Dice.Next(2) == 0;
        const bool isPaid = *TestStore().Choice && !TestStore().Defers;
        // Nothing new is started while a purchase is unfinished, so ApprovePayment can reckon with
        // the coins of one pack. The dice above are rolled even when this returns.
        if (TestStore().UnfinishedCount() > 0 || !Shop().TryStartPurchase("coins_1")) return;
        Wait(1);
        // A declined or deferred purchase adds nothing here, but it must not cost coins either.
        CHECK(AllCoins() >= coins + (isPaid ? CoinsOf("coins_1") : 0));
        if (isPaid) CollectRewards(*this);
    }
    void ApprovePayment() {
        if (TestStore().UnfinishedCount() == 0) return;
        const int coins = AllCoins();
        TestStore().ApproveDeferred();
        Wait(1);
        CHECK(AllCoins() >= coins + CoinsOf("coins_1"));
        CHECK(TestStore().UnfinishedCount() == 0);
        CollectRewards(*this);
    }

    /// Gives the days that have really passed.
    double SleepAndReturn() {
        constexpr double wrongHours[] = {-24 * 1095, -24 * 31, -10, -1, -0.1, 1, 10, 24 * 31, 24 * 1095};
        const double hours = Dice.Range(8, 30);
        // An error lasts for one visit: the next night takes it back and rolls for no new one,
        // since wasWrongBy is then not zero.
        const double wasWrongBy = std::exchange(_isWrongBy, 0);
        if (wasWrongBy == 0 && Dice.Next(4) == 0)
            _isWrongBy = wrongHours[Dice.Next(static_cast<int>(std::size(wrongHours)))];

        const auto timesBefore = TimesLeft();
        const Amounts amountsBefore = OwnedOrEarned();
        const int won = LevelsWon();
        // This is how far the device's clock moves, in minutes. After ten hours of sleep with a
        // clock newly one hour slow it is (10 - 1) * 60 = 540; ten hours later, with the clock
        // right again, (10 + 1) * 60 = 660. It is negative when the clock is set back further than
        // the night was long.
        const double step = (hours + _isWrongBy - wasWrongBy) * 60;
        Restart(TimeSpan::FromMinutes(step));

        CHECK(LevelsWon() == won);
        for (const auto& [name, amount] : OwnedOrEarned()) {
            CAPTURE(name);
            CHECK(amount >= amountsBefore.at(name));
        }
        for (const auto& [name, minutes] : TimesLeft()) {
            CAPTURE(name);
            const auto before = timesBefore.find(name);
            // Timers that could run out during the step are passed over, as they may have begun
            // anew. With 600 minutes left and a step of 540, at most 60.1 may remain. When the
            // step is negative the limit is the old time plus 0.1, so a clock set back must not
            // lengthen a wait.
            if (before != timesBefore.end() && before->second > step)
                CHECK(minutes <= before->second - std::max(step, 0.0) + 0.1);
        }
        return hours / 24;
    }

private:
    /// Summer time begins and ends while the player sleeps.
    static TimeSpan OffsetAt(int seed) {
        // These are minutes from UTC, not all of them whole hours: 345 is 5:45 ahead and -210 is
        // 3:30 behind.
        constexpr int homes[] = {60, 345, -210, 780, -480};
        const DateTime now = Engine::Clock::Get().UtcNow;
        const bool isSummer = now.Month() > 3 && now.Month() < 11;
        // The quotient grows by one on days 80, 160, 240 and 320, so a full year passes through
        // all five homes. Seed 0 starts at 60 and goes to 345 on day 80.
        const int home = (now.DayOfYear() / 80 + seed) % static_cast<int>(std::size(homes));
        return TimeSpan::FromMinutes(homes[home] + (isSummer ? 60 : 0));
    }

    double _isWrongBy = 0;  // hours
};

}  // namespace

// ORVANTA_DAYS="400" lives through so many with each of three players.
TEST_CASE("Who lives through wrong clocks, other time zones and slow banks loses and waits for nothing") {
    const char* wish = std::getenv("ORVANTA_DAYS");
    const double days = wish ? std::stod(wish) : 6;
    for (int seed = 0; seed < (wish ? 3 : 1); ++seed) {
        SUBCASE(("seed " + std::to_string(seed)).c_str()) {
            Traveller player(seed);
            // The night is the loop's step, and it counts real hours, so a wrong clock neither
            // shortens nor prolongs the test. Approval comes before Buy, which leaves a deferred
            // payment open for at least one night.
            for (double day = 0; day < days; day += player.SleepAndReturn()) {
                CAPTURE(day);
                if (player.Dice.Next(3) == 0) player.ApprovePayment();
                player.Play();
                if (player.Dice.Next(3) == 0) player.Buy();
            }
            if (wish) MESSAGE("Played for ", static_cast<int>(player.SecondsPlayed()), " seconds");
        }
    }
}
