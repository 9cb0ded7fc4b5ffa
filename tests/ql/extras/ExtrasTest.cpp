/*
 * Exercises the step benchmark, the list heading, the retry runner, command-line lookup and the
 * marks that tell what a component misses. The runner cases let an Engine::World run, since pauses
 * between attempts pass in its game time. The benchmark's tree and the device's arguments are
 * state shared by the whole program, so the cases that touch them finish the tree or put the
 * arguments back. Shelf and its description supply the marked members in which FindFaults looks
 * for faults.
 */
#include <doctest/doctest.h>

#include "engine/device/Device.h"
#include "engine/objects/World.h"
#include "ql/extras/CollectionFormat.h"
#include "ql/extras/CommandLineUtils.h"
#include "ql/extras/RetryRunner.h"
#include "ql/extras/TreeBenchmark.h"
#include "ql/extras/Validation.h"
#include "runtime/Describe.h"

using namespace QL;

TEST_CASE("the benchmark joins equal steps and keeps the tree, also when a step fails") {
    const auto parse = [] { return TreeBenchmark::Call("Parse", [] { return 7; }); };
    TreeBenchmark::Call("Load", [&] {
        // Load is still open here, so finishing must fail. The failed call must also leave the
        // tree as it was, because the steps below are still recorded under Load.
        CHECK_THROWS_WITH(TreeBenchmark::Finish(true),
                          "Invalid usage: unfinished steps detected (last context: 'Load')!");
        CHECK(parse() + parse() == 14);
        // The exception reaches the caller, yet the step has to be closed on the way out.
        // Otherwise the Finish below would meet an unfinished step.
        CHECK_THROWS(TreeBenchmark::Call("Fail", [] { throw Runtime::Exception("no"); }));
    });
    const auto tree = TreeBenchmark::Finish(true);
    const std::vector<std::string> lines = Runtime::Split(BenchmarkWriter(tree).Write(), "\n");
    REQUIRE(lines.size() == 4);
    CHECK(lines[0].starts_with("- Load: ["));
    CHECK(lines[1].starts_with("-- Parse (x2): ["));
    CHECK(lines[2].starts_with("-- Fail: ["));
    // A child refers to its owner weakly, so the two do not keep each other alive; someone must
    // hold the root, as tree does here.
    CHECK(tree->Childs.at(0)->Owner.lock() == tree);
    // The first Finish handed the tree over, so nothing is left for a second one.
    CHECK_FALSE(TreeBenchmark::Finish());
}

TEST_CASE("a list is written under its heading") {
    CHECK(CollectionFormat::Write("Loaded", {"a", "b"}) == "Loaded (2):\na\nb");
}

TEST_CASE("a runner that is reset tries nothing more, however often its attempt has reported") {
    Engine::World world;
    int attempts = 0;
    RetryRunner<bool> runner;
    // The first attempt runs inside Handle. It reports nothing itself; the two calls below report
    // failure twice on its behalf, and Reset has to call off whatever both of them set going.
    runner.Handle([&](auto&) { ++attempts; }, [](bool isGood) { return isGood; }, nullptr);
    runner.OnIterationFinished(false);
    runner.OnIterationFinished(false);
    runner.Reset();
    world.Run(10, 1);
    CHECK(attempts == 1);
}

TEST_CASE("attempts are repeated after growing pauses") {
    struct Case {
        // Attempts report their own number, so 3 means that the third is the first to pass. With 9
        // all five attempts fail.
        int FirstGood;
        // Decides what happens after the last failure: with true the callback still gets the last
        // value, 5, and with false it is not called and the result stays -1.
        bool AlwaysTrigger;
        int Attempts;
        int Result;  // -1 for none
        // Game time of the last attempt. The pauses grow by the factor e: 1 + 2.718 = 3.718 before
        // the third attempt, and 1 + 2.718 + 7.389 + 20.086 = 31.193 before the fifth.
        double Seconds;
    };
    for (const Case& expected : {Case{1, true, 1, 1, 0}, Case{3, true, 3, 3, 3.718},
                                 Case{9, true, 5, 5, 31.193}, Case{9, false, 5, -1, 31.193}}) {
        CAPTURE(expected.FirstGood);
        Engine::World world;
        RetryRunner<int> runner;
        int attempts = 0;
        int result = -1;
        double lastAttempt = 0;
        runner.Handle(
            [&](RetryRunner<int>& self) {
                lastAttempt = world.Clock.GameTime;
                self.OnIterationFinished(++attempts);
            },
            [&](int value) { return value >= expected.FirstGood; }, [&](int value) { result = value; },
            expected.AlwaysTrigger);
        world.Run(40);
        CHECK(attempts == expected.Attempts);
        CHECK(result == expected.Result);
        // The one row without AlwaysTrigger is also the one that runs out of attempts with no
        // callback, so the flag alone tells which runners end up finished.
        CHECK(runner.IsFinished() == expected.AlwaysTrigger);
        // Attempts start on a frame and so come slightly late. Approx scales its tolerance: at
        // 31.193 it allows about 0.64 seconds, at 0 only 0.02.
        CHECK(lastAttempt == doctest::Approx(expected.Seconds).epsilon(0.02));
    }
}

TEST_CASE("a runner that is gone or told to stop makes no more attempts") {
    Engine::World world;
    int attempts = 0;
    // Kept on the heap so that a subcase can destroy the runner while its next attempt is still
    // pending.
    auto runner = std::make_unique<RetryRunner<bool>>();
    const auto fail = [&](RetryRunner<bool>& self) {
        ++attempts;
        self.OnIterationFinished(false);
    };
    const auto check = [](bool value) { return value; };
    runner->Handle(fail, check, nullptr);
    SUBCASE("gone") {
        runner.reset();
    }
    SUBCASE("stopped") {
        runner->ForceFinish(false);
    }
    world.Run(5);
    CHECK(attempts == 1);
}

TEST_CASE("the callback of a result may start the runner anew") {
    Engine::World world;
    RetryRunner<int> runner;
    std::string results;
    const auto attempt = [](RetryRunner<int>& self) { self.OnIterationFinished(1); };
    const auto check = [](int) { return true; };
    // The callback replaces itself while it runs. Its captured name is read after the nested
    // Handle, so the runner must keep the running callback alive until it returns.
    runner.Handle(attempt, check, [&, name = std::string("the first of two operations")](int) {
        // No world runs in this case: the whole second operation is over before this call returns,
        // which is why its text comes first.
        runner.Handle(attempt, check, [&](int) { results += "second, "; });
        results += name;
    });
    CHECK(results == "second, the first of two operations");
}

TEST_CASE("options of the command line") {
    std::vector<std::string>& arguments = Engine::Device::Shared().Profile.Arguments;
    const auto previous = std::exchange(arguments, {"game", "-level", "3", "-x-batchmode"});
    CHECK(CommandLineUtils::GetArgument("level") == "3");
    // A dash is put before the name that is asked for, so a name that already has one is looked
    // for with two.
    CHECK_THROWS_WITH(CommandLineUtils::GetArgument("-level"),
                      "Can't find argument '--level' in command line!");
    // This option is found, but it is the last argument and no value follows it.
    CHECK_THROWS_AS(CommandLineUtils::GetArgument("x-batchmode"), Runtime::ArgumentOutOfRangeException);
    CHECK(CommandLineUtils::IsBatchMode());
    arguments = previous;
    CHECK_FALSE(CommandLineUtils::IsBatchMode());
}

namespace {

enum class Kind { None, Good };

// Left at their defaults, the five members each break one mark, which gives the five faults
// expected below.
struct Shelf : Engine::Component {
    Engine::Ref<Shelf> Next;
    std::string Title;
    std::vector<std::shared_ptr<std::string>> Items;
    Kind Content = Kind::None;
    bool IsOpen = false;
};

}  // namespace

DESCRIBE_ENUM(Kind, "Test.Kind", None, Good)
DESCRIBE(Shelf, "Test.Shelf") {
    // With false the mark is not checked in templates, so there the first fault is the one of
    // Title.
    type.member("Next", &Shelf::Next).note(ExpectNotNullAttribute(false));
    type.member("Title", &Shelf::Title).note(ExpectNotNullOrEmptyStringAttribute());
    // An empty list breaks the first mark only, as 0 lies within 0 to 2. Three null entries break
    // both: one for the nulls, one for the count.
    type.member("Items", &Shelf::Items)
        .note(ExpectNotNullOrEmptyCollectionAttribute())
        .note(CountAttribute(0, 2));
    type.member("Content", &Shelf::Content).note(EnumNotEqualsAttribute(0));
    type.member("IsOpen", &Shelf::IsOpen).note(IsTrueAttribute());
}

TEST_CASE("marks of a good set-up hold what they were made with") {
    const struct {
        CountAttribute Mark;
        // A range leaves Exact at -1 and an exact count leaves Min and Max at -1, so -1 stands for
        // a limit that is not used.
        int32_t Min, Max, Exact;
        bool CheckTemplate;
    } counts[] = {{{2, 5}, 2, 5, -1, true},
                  {{2, 5, false}, 2, 5, -1, false},
                  {CountAttribute(3), -1, -1, 3, true},
                  {CountAttribute(3, false), -1, -1, 3, false}};
    for (const auto& [mark, min, max, exact, checkTemplate] : counts) {
        CHECK((mark.MinCount == min && mark.MaxCount == max && mark.ExactCount == exact));
        CHECK(mark.CheckTemplate == checkTemplate);
    }
    const ExpectNotNullOrEmptyCollectionAttribute plain, lenient(true, false);
    CHECK((!plain.AllowNullNodes && plain.MinCollectionSize == 1 && plain.CheckTemplate));
    CHECK((lenient.AllowNullNodes && !lenient.CheckTemplate));
}

TEST_CASE("what a component misses is found") {
    Shelf shelf;
    const auto faults = [&](FoundIn place = FoundIn::Scene) { return FindFaults(shelf, place); };
    CHECK(faults().size() == 5);
    CHECK(faults().front() == "Shelf.Next must be set");
    CHECK(faults(FoundIn::Template).front() == "Shelf.Title must have a text");
    shelf.Next = &shelf;
    shelf.Title = "Books";
    // An empty string is still an entry that is not null, which is all the mark on Items asks for.
    shelf.Items = {std::make_shared<std::string>()};
    shelf.Content = Kind::Good;
    shelf.IsOpen = true;
    CHECK(faults().empty());
    shelf.Items = {nullptr, nullptr, nullptr};
    CHECK(faults().size() == 2);
}
