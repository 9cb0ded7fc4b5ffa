/*
 * Checks coroutine tasks, waits, promises and cancellation in a World that the tests advance with
 * Step and Run. A task runs at once up to its first wait and is taken further by the world's
 * frames; its value or exception is kept in a promise that others can await or chain to.
 * ConsoleRecorder shows which failures nobody took. Coroutine lambdas get their state as
 * parameters, because captures live in the closure and not in the coroutine's frame.
 */
#include <doctest/doctest.h>

#include <thread>

#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"

using namespace Engine;

namespace {

Task<int> Add(int a, int b) {
    co_await NextFrame();
    co_return a + b;
}

Task<> Fail() {
    co_await NextFrame();
    throw Runtime::InvalidOperationException("failed flow");
}

/// A door that opens slowly: a component whose flow outlives it.
struct Door : Component {
    Task<int> Open(int steps) {
        // Lives in the coroutine's frame, so its destructor runs at either co_return. The result
        // is stored before that, which is why opening yields 2 although Step is then set to 100.
        Ended ended{*this};
        for (int i = 0; i < steps; ++i) {
            // A cancelled token ends the wait with false, so a destroyed door leaves by a plain
            // return and not by an exception.
            const bool goesOn = co_await Seconds(1, LifeToken());
            if (!goesOn) co_return -1;
            ++Step;
        }
        co_return Step;
    }
    struct Ended {
        Door& Self;
        ~Ended() { Self.Step = 100; }  // memory must still be there
    };
    int Step = 0;
};

}  // namespace

TEST_CASE("tasks start at once, wait in game time and give their result") {
    World world;
    Ref<Door> door = SceneObject::Create("door")->AddComponent<Door>();
    const Task<int> opening = door->Open(2);
    CHECK_FALSE(opening.IsCompleted());
    // At scale 0 five seconds of running bring no game time, so the wait does not move. The 1.1
    // used later leaves a little room over the one second of each wait.
    world.Clock.TimeScale = 0;
    world.Run(5);
    CHECK(door->Step == 0);
    world.Clock.TimeScale = 1;
    world.Run(1.1);
    CHECK(door->Step == 1);
    world.Run(1.1);
    REQUIRE(opening.IsCompleted());
    CHECK(opening.Result().Value() == 2);
}

TEST_CASE("a flow ends when its object is destroyed, without an exception and with the object's memory") {
    World world;
    const ConsoleRecorder console;
    Ref<Door> door = SceneObject::Create("door")->AddComponent<Door>();
    const Task<int> opening = door->Open(5);
    // The first wait is over and the second half done, so the object dies in the middle of a wait.
    world.Run(1.5);
    door->Owner().Destroy();
    CHECK_FALSE(opening.IsCompleted());  // at the next frame's check
    // The flow notices the cancelled token in this Step, and Ended still writes to the door on the
    // way out. The memory of a destroyed component therefore has to last until its flow has been
    // resumed.
    world.Step();
    REQUIRE(opening.IsCompleted());
    CHECK(opening.Result().Value() == -1);
    CHECK(console.Lines.empty());
}

TEST_CASE("a flow that outlives its object finds no owner any more") {
    struct Mover : Component {
        Task<std::string> Move() {
            // No token is passed, so the wait runs its full second after the object is gone. Owner
            // then throws, and the exception becomes the result of the task.
            co_await Seconds(1);
            co_return Owner().Name;
        }
    };
    World world;
    const Ref<Mover> mover =
        SceneObject::Create("child", SceneObject::Create("parent"))->AddComponent<Mover>();
    const Task<std::string> moving = mover->Move();
    mover->Owner().Parent()->Destroy();
    world.Run(1.1);
    REQUIRE(moving.IsCompleted());
    CHECK(moving.Result().Error().As<Runtime::NullReferenceException>());
}

TEST_CASE("waiters go on in the frame in which a task ends") {
    World world;
    int sum = 0;
    auto outer = [](int& sum) -> Task<> {
        sum = co_await Add(2, 3);
        sum += co_await Add(10, 0);
    };
    const Task<> task = outer(sum);
    // The first Add ends in this Step and outer goes on within it: sum becomes 5 and the second
    // Add starts. That one waits for the next frame and makes it 5 + 10 = 15.
    world.Step();
    CHECK(sum == 5);
    world.Step();
    CHECK(sum == 15);
    CHECK(task.IsCompleted());
}

TEST_CASE("a failure reaches whoever awaits, or the console when nobody does") {
    World world;
    const ConsoleRecorder console;
    std::string seen;
    auto guarded = [](std::string& seen) -> Task<> {
        try {
            co_await Fail();
        } catch (const Runtime::InvalidOperationException& e) {
            seen = e.Message();
        }
    };
    guarded(seen).Forget();
    world.Step();
    CHECK(seen == "failed flow");
    CHECK(console.Lines.empty());

    // Five failures, each treated in another way, of which three must reach the console as
    // exceptions. Adding or chaining another one may change the count.
    Fail().Forget();
    Fail().Result().Then([] {});
    Fail().Result().Catch([](const Runtime::ExceptionPtr&) {});
    WhenAll(Fail());
    // The promise is already resolved, so this link runs and throws at once, without waiting for a
    // frame.
    Promise<>::Resolved().Then([] { throw Runtime::InvalidOperationException("broken link"); });
    world.Step();
    CHECK(console.Count(ConsoleLevel::Exception) == 3);
    CHECK(console.Contains("failed flow"));
    CHECK(console.Contains("broken link"));
}

TEST_CASE("waits: a condition, real time, the frame's end, cancelling and time limits") {
    World world;
    world.Clock.TimeScale = 0;
    std::vector<std::string> log;
    bool flag = false;
    auto watch = [](std::vector<std::string>& log, bool& flag, CancellationToken token) -> Task<> {
        // Until gives true when the condition held and false when the token was cancelled.
        log.push_back(co_await Until([&flag] { return flag; }, token) ? "flag" : "cancelled");
        co_await FrameEnd();
        log.push_back("end");
        co_await RealSeconds(2);
        log.push_back("later");
    };
    CancellationSource source;
    const Task<> first = watch(log, flag, source.Token());
    world.Step();
    CHECK(log.empty());
    flag = true;
    // Both entries come from one Step, because FrameEnd resumes in the same frame in which the
    // condition was seen.
    world.Step();
    CHECK(log == std::vector<std::string>{"flag", "end"});
    world.Run(2.1);
    CHECK(log.back() == "later");

    flag = false;
    log.clear();
    // The link goes one way: when the limit runs out, source stays uncancelled. The five seconds
    // pass although TimeScale is 0, so nothing has happened after 4.5, and by 5.5 the wait is
    // cancelled.
    CancellationSource limit({source.Token()});
    limit.CancelAfter(5);
    const Task<> second = watch(log, flag, limit.Token());
    world.Run(4.5);
    CHECK(log.empty());
    world.Run(1);
    CHECK(log.front() == "cancelled");
    CHECK_FALSE(source.IsCancelled());
}

TEST_CASE("promises settle once and run continuations in order, at once when settled") {
    std::vector<int> order;
    const Promise<int> promise;
    promise.Then([&](int value) { order.push_back(value); });
    // The throwing callback rejects this new promise and leaves the first one resolved. The Then
    // behind it is passed over, and the failure arrives at the Catch.
    const Promise<int> failed = promise.Then([&](int) { throw Runtime::InvalidOperationException("link"); });
    int caught = 0;
    failed.Then([&](int) { caught = -1; }).Catch([&](const Runtime::ExceptionPtr&) { ++caught; });
    // No World exists in this test: Resolve itself runs the waiting continuations before it
    // returns.
    CHECK(promise.Resolve(1));
    CHECK_FALSE(promise.Resolve(2));
    promise.Then([&](int value) { order.push_back(value + 10); });
    CHECK(order == std::vector<int>{1, 11});
    CHECK(caught == 1);
    CHECK(failed.IsRejected());
    CHECK_THROWS_AS(failed.Value(), Runtime::InvalidOperationException);
}

TEST_CASE("many at once: all, any, and the first failure") {
    World world;
    const Promise<> both = WhenAll(Add(1, 1), Add(2, 2));
    const auto twoFrames = []() -> Task<> {
        co_await NextFrame();
        co_await NextFrame();
    };
    // The value is the index of the first to finish: Add, at index 1, needs one frame against two.
    const Promise<int> first = WhenAny(twoFrames(), Add(1, 1));
    // The inner parentheses are needed, as doctest cannot take apart an expression with ||.
    CHECK_FALSE((both.IsSettled() || first.IsSettled()));
    world.Step();
    CHECK(both.IsResolved());
    CHECK(first.Value() == 1);
    CHECK(WhenAll({}).IsResolved());

    const Promise<> slow, quick;
    // slow stays unsettled, so both results come from quick alone: a single rejection is enough
    // for either.
    const Promise<int> any = WhenAny({slow, quick});
    const Promise<> all = WhenAll({slow, quick});
    quick.Reject(Runtime::ExceptionPtr::Make<Runtime::IOException>("gone"));
    CHECK(any.IsRejected());
    CHECK(all.Error()->Message() == "gone");
}

TEST_CASE("what waits at the end of the game is let go") {
    bool isFreed = false;
    struct OnEnd {
        bool& Flag;
        ~OnEnd() { Flag = true; }
    };
    auto waits = [](bool& flag, Promise<> promise) -> Task<> {
        OnEnd end{flag};
        co_await promise;
    };
    // Declared outside the block so that it outlives the World and can be resolved after the flow
    // that waited for it is gone.
    const Promise<> late;
    {
        World world;
        waits(isFreed, late).Forget();
        world.Step();
        CHECK_FALSE(isFreed);
    }
    // Ending the world destroys the suspended coroutine, and with it the local OnEnd that sets the
    // flag.
    CHECK(isFreed);
    CHECK(late.Resolve());  // nobody is left to go on
}

TEST_CASE("other threads post to the main thread") {
    World world;
    std::thread::id ranOn;
    // The worker only hands the function over; it runs in Step, on the thread that steps. Joining
    // first makes sure that it has been posted by then.
    std::thread worker([&] { world.Scheduler.Post([&] { ranOn = std::this_thread::get_id(); }); });
    worker.join();
    world.Step();
    CHECK(ranOn == std::this_thread::get_id());
}
