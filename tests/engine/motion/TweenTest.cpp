#include <doctest/doctest.h>

#include <cmath>

#include "engine/motion/Motions.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/tasks/Task.h"

using namespace Engine;
using doctest::Approx;

namespace {

/// A world with one thing to move and a record of what was called.
struct Playground {
    Engine::World World;
    Ref<SceneObject> Thing = SceneObject::Create("thing");
    std::string Said;

    float X() const { return Thing->Transform.GetLocalPosition().X; }
    std::function<void()> Say(std::string word) {
        return [this, word] { Said += word + " "; };
    }
    Tween MoveX(float end, double seconds) {
        return MoveTo(*Thing, Coordinate::X, end, seconds, Space::Local).SetEase(Ease::Linear);
    }
};

}  // namespace

TEST_CASE("every way of stopping leaves its own state and calls its own callbacks") {
    const struct {
        const char* Way;
        std::function<void(Playground&, const Tween&)> Stop;
        float X;
        const char* Said;
    } cases[] = {
        {"run out", [](Playground& s, const Tween&) { s.World.Run(3, 0.1); }, 30,
         "start a b step c done kill "},
        {"killed", [](Playground&, const Tween& t) { t.Kill(); }, 5, "start a kill "},
        {"completed with callbacks", [](Playground&, const Tween& t) { t.Complete(); }, 30,
         "start a b step c done kill "},
        {"completed without callbacks", [](Playground&, const Tween& t) { t.Complete(false); }, 30,
         "start a kill "},
        {"completed without callbacks, then killed",
         [](Playground&, const Tween& t) {
             t.SetAutoKill(false).Complete(false);
             CHECK(t.IsComplete());
             t.Kill();
         },
         30, "start a kill "},
        {"owner destroyed",
         [](Playground& s, const Tween&) {
             s.Thing->Destroy();
             s.World.Run(3, 0.1);
         },
         0, "start a "},
    };
    for (const auto& c : cases) {
        CAPTURE(c.Way);
        Playground stage;
        const Sequence sequence = NewSequence(stage.Thing);
        sequence.OnStart(stage.Say("start")).OnComplete(stage.Say("done")).OnKill(stage.Say("kill"));
        sequence.AppendCallback(stage.Say("a"));
        sequence.Append(stage.MoveX(10, 1)).AppendCallback(stage.Say("b"));
        sequence.Append(stage.MoveX(30, 1).OnComplete(stage.Say("step"))).AppendCallback(stage.Say("c"));
        stage.World.Run(0.5, 0.1);
        CHECK(stage.X() == Approx(5));

        c.Stop(stage, sequence);
        CHECK_FALSE(sequence.IsActive());
        CHECK_FALSE(sequence.IsPlaying());
        CHECK(stage.Said == c.Said);
        if (stage.Thing) CHECK(stage.X() == Approx(c.X));

        // A dead handle takes everything and does nothing.
        sequence.SetLoops(2)
            .Append(stage.Thing ? stage.MoveX(0, 1) : Tween())
            .AppendCallback(stage.Say("late"));
        sequence.Restart();
        sequence.Complete();
        stage.World.Run(2);
        CHECK(stage.Said == c.Said);
        if (stage.Thing) CHECK(stage.X() == Approx(c.X));
        CHECK(Motions::Get().Count() == 0);
    }
}

TEST_CASE("steps come in their order and at their times, however long the frames are") {
    const std::pair<std::string, double> expected[] = {
        {"first", 0.1}, {"second", 0.2}, {"delayed sequence", 0.4}, {"inserted", 0.45}, {"joined", 0.45},
        {"inner", 0.5}, {"end", 0.5},
    };
    for (const double frame : {0.01, 1.0 / 60, 0.05, 0.7, 5.0}) {
        CAPTURE(frame);
        Playground stage;
        std::vector<std::pair<std::string, double>> calls;
        const auto note = [&](const char* name) {
            return [&, name] { calls.emplace_back(name, stage.World.Clock.GameTime); };
        };
        const Sequence inner = NewSequence();
        inner.AppendInterval(0.2).AppendCallback(note("inner"));
        const Sequence delayed = NewSequence().SetDelay(0.1);
        delayed.AppendCallback(note("delayed sequence"));

        const Sequence all = NewSequence();
        all.AppendInterval(0.3);
        all.Join(stage.MoveX(5, 0.1).SetDelay(0.1).OnStart(note("first")));
        all.Join(stage.MoveX(7, 0.1).SetDelay(0.1).OnStart(note("second")));  // from the first one's start on
        all.Append(inner).Join(delayed).AppendCallback(note("end"));
        all.InsertCallback(0.45, note("inserted")).JoinCallback(note("joined"));
        CHECK(all.Duration() == Approx(0.5));

        // A callback finds things as they are at its own time, not at the frame's end.
        float xInTheMiddle = 0;
        all.InsertCallback(0.15, [&] { xInTheMiddle = stage.X(); });
        float xAfterUpdate = 0;
        all.OnUpdate([&] { xAfterUpdate = stage.X(); });
        stage.World.Run(frame * std::ceil(0.5 / frame), frame);
        CHECK(xInTheMiddle == Approx(2.5));
        CHECK((stage.X() == Approx(7) && xAfterUpdate == Approx(7)));
        CHECK_FALSE(all.IsActive());

        REQUIRE(calls.size() == std::size(expected));
        for (size_t i = 0; i < calls.size(); ++i) {
            CHECK(calls[i].first == expected[i].first);
            CHECK(calls[i].second == Approx(frame * std::ceil(expected[i].second / frame - 1e-6)));
        }
    }
}

TEST_CASE("loops go round and back, and endless ones neither complete nor hang") {
    const struct {
        const char* Name;
        int Count;
        Loop Kind;
        std::vector<float> X;  // after each 0.25 s of rounds of 0.5 s
        const char* Said;
    } cases[] = {
        {"restart", 2, Loop::Restart, {5, 0, 5, 10, 10}, "a b a b done "},
        {"back and forth", 3, Loop::BackAndForth, {5, 10, 5, 0, 5, 10, 10}, "a b a b done "},
        {"endless", -1, Loop::Restart, {5, 0, 5, 0, 5}, "a b a b a "},
    };
    for (const auto& c : cases) {
        CAPTURE(c.Name);
        Playground stage;
        const Sequence sequence = NewSequence();
        sequence.AppendCallback(stage.Say("a")).Append(stage.MoveX(10, 0.5)).AppendCallback(stage.Say("b"));
        sequence.SetLoops(c.Count, c.Kind).OnComplete(stage.Say("done"));
        const Tween single =
            TweenTo(
                stage.Thing, [] { return 0.0f; }, [&](float x) { stage.Thing->Transform.Z = x; }, 10.0f, 0.5)
                .SetEase(Ease::Linear)
                .SetLoops(c.Count, c.Kind);
        for (const float x : c.X) {
            stage.World.Step(0.25);
            CHECK(stage.X() == Approx(x));
            CHECK(stage.Thing->Transform.Z == Approx(x));
        }
        CHECK(stage.Said == c.Said);
        CHECK(sequence.IsActive() == (c.Count < 0));

        sequence.Complete();
        CHECK(sequence.IsActive() == (c.Count < 0));
        CHECK(sequence.Duration() == (c.Count < 0 ? std::numeric_limits<double>::infinity() : 0));
    }
}

TEST_CASE("empty sequences and steps without length end in the next update, not before") {
    Playground stage;
    const Sequence empty = NewSequence().OnComplete(stage.Say("empty"));
    const Sequence endless = NewSequence().SetLoops(-1).OnComplete(stage.Say("endless"));
    const Tween jump = stage.MoveX(4, 0).OnComplete(stage.Say("jump"));
    CHECK(stage.Said.empty());
    CHECK(empty.IsActive());
    empty.AppendCallback(stage.Say("appended"));
    stage.World.Step(0);
    CHECK(stage.Said == "appended empty endless jump ");
    CHECK(stage.X() == 4);
}

TEST_CASE("one ease bends the whole course of a sequence") {
    Playground stage;
    const Sequence sequence = NewSequence().SetEase(Ease::InQuad);
    sequence.Append(stage.MoveX(10, 0.5)).Append(stage.MoveX(20, 0.5));
    stage.World.Step(0.5);
    CHECK(stage.X() == Approx(5));
    stage.World.Step(0.5);
    CHECK(stage.X() == Approx(20));

    // A curve that comes back leaves everything as it was.
    const Sequence swing = NewSequence().SetEase(*Ease::Parse("0 0; 0.5 1; 1 0"));
    swing.Append(stage.MoveX(30, 1));
    stage.World.Step(0.5);
    CHECK(stage.X() == Approx(30));
    stage.World.Step(0.5);
    CHECK(stage.X() == Approx(20));
    CHECK_FALSE(swing.IsActive());
}

TEST_CASE("a callback may do anything with the sequence that calls it") {
    const struct {
        const char* What;
        std::function<void(const Sequence&)> Do;
        float X;
        const char* Said;
    } cases[] = {
        {"kill", [](const Sequence& s) { s.Kill(); }, 10, "a "},
        {"complete", [](const Sequence& s) { s.Complete(); }, 20, "a b done "},
        {"complete silently", [](const Sequence& s) { s.Complete(false); }, 20, "a "},
        {"append", [](const Sequence& s) { s.AppendInterval(0.5); }, 20, "a b done "},
    };
    for (const auto& c : cases) {
        CAPTURE(c.What);
        Playground stage;
        Sequence sequence = NewSequence().OnComplete(stage.Say("done"));
        sequence.Append(stage.MoveX(10, 0.5)).AppendCallback([&] {
            stage.Say("a")();
            c.Do(sequence);
            if (c.What == std::string("kill")) sequence = {};  // the field that held it goes too
        });
        sequence.Append(stage.MoveX(20, 0.5)).AppendCallback(stage.Say("b"));
        stage.World.Run(2, 0.3);
        CHECK(stage.X() == Approx(c.X));
        CHECK(stage.Said == c.Said);
    }
}

TEST_CASE("a tween that is not killed can be played again, and goes by the clock it is told") {
    Playground stage;
    const Tween tween = stage.MoveX(10, 1).SetAutoKill(false).OnComplete(stage.Say("done"));
    stage.World.Run(2, 0.5);
    CHECK(tween.IsComplete());
    tween.Restart();
    CHECK(stage.X() == 0);
    tween.SetTimeScale(2);
    stage.World.Step(0.25);
    CHECK(stage.X() == Approx(5));
    tween.Pause();
    stage.World.Step(1);
    CHECK(stage.X() == Approx(5));
    CHECK_FALSE(tween.IsPlaying());
    tween.Play();
    stage.World.Clock.TimeScale = 0;
    stage.World.Step(1);
    CHECK(stage.X() == Approx(5));
    tween.IgnoreTimeScale();
    stage.World.Step(1);
    CHECK(stage.X() == Approx(10));
    CHECK(stage.Said == "done done ");
}

TEST_CASE("a tween made inside a frame has not moved at its end") {
    struct Starter : Component {
        void OnStart() override { Made = MoveTo(Owner(), {10, 0}, 1).SetEase(Ease::Linear); }
        Tween Made;
    };
    Playground stage;
    const Ref<Starter> starter = stage.Thing->AddComponent<Starter>();
    stage.World.Step(0.5);
    CHECK(stage.X() == 0);
    stage.World.Step(0.5);
    CHECK(stage.X() == Approx(5));
}

namespace {
Task<> Await(Tween tween, CancellationToken token, std::function<void(bool)> then) {
    then(co_await tween.Completion(token));
}
}  // namespace

TEST_CASE("a task awaits the end of a tween, whichever it is") {
    const struct {
        const char* Ending;
        std::function<void(Playground&, const Tween&, CancellationSource&)> End;
        bool Result;
        float X;
    } cases[] = {
        {"completes", [](Playground& s, const Tween&, auto&) { s.World.Step(1); }, true, 10},
        {"killed", [](Playground&, const Tween& t, auto&) { t.Kill(); }, true, 5},
        {"owner destroyed", [](Playground& s, const Tween&, auto&) { s.Thing->Destroy(); }, true, 0},
        {"cancelled", [](Playground&, const Tween&, CancellationSource& c) { c.Cancel(); }, false, 5},
        {"cancelled with its owner",
         [](Playground& s, const Tween&, CancellationSource& c) {
             s.Thing->Destroy();
             c.Cancel();
         },
         false, 0},
        {"complete but kept", [](Playground&, const Tween& t, auto&) { t.SetAutoKill(false).Complete(); },
         true, 10},
    };
    for (const auto& c : cases) {
        CAPTURE(c.Ending);
        Playground stage;
        CancellationSource source;
        std::optional<bool> result;
        const Tween tween = stage.MoveX(10, 1);
        Await(tween, source.Token(), [&](bool r) { result = r; }).Forget();
        stage.World.Step(0.5);
        CHECK_FALSE(result);
        c.End(stage, tween, source);
        stage.World.Step(0);
        CHECK(result == c.Result);
        CHECK_FALSE(tween.IsPlaying());
        if (stage.Thing) CHECK(stage.X() == Approx(c.X));

        result.reset();
        Await(tween, {}, [&](bool r) { result = r; }).Forget();
        CHECK(result == true);  // at once
    }
}

TEST_CASE("a faulty callback or value stops nobody else") {
    Playground stage;
    const ConsoleRecorder console;
    const auto fail = [] { throw Runtime::InvalidOperationException("broken"); };
    const Sequence sequence = NewSequence();
    sequence.AppendCallback(fail).Append(stage.MoveX(10, 0.5)).OnComplete(stage.Say("done"));
    const Tween broken = TweenTo(nullptr, [] { return 0; }, [&](int) { fail(); }, 5, 1);
    stage.World.Run(1, 0.1);
    CHECK(stage.X() == Approx(10));
    CHECK(stage.Said == "done ");
    CHECK_FALSE(broken.IsActive());
    CHECK(console.Count(ConsoleLevel::Exception) == 2);
}

TEST_CASE("all motions can be stopped at once, or those of one object, and end with their world") {
    Tween kept;
    {
        Playground stage;
        // It still wants to move something when everything else is gone.
        struct Late : Component {
            void OnDestroy() override { NewSequence(this).AppendInterval(1); }
        };
        Motions::Get();
        stage.Thing->SurviveSceneLoads();
        stage.Thing->AddComponent<Late>();

        const Tween mine = stage.MoveX(10, 1), other = NewSequence().Append(stage.MoveX(10, 1));
        Motions::Get().Kill(*stage.Thing);
        CHECK_FALSE(mine.IsActive());
        CHECK(other.IsActive());
        Motions::Get().KillAll();
        CHECK_FALSE(other.IsActive());
        kept = NewSequence().OnKill([] { FAIL("the world's end is no event"); });
    }
    CHECK_FALSE(kept.IsActive());
    Playground next;
    next.MoveX(10, 1);
    next.World.Step(1);
    CHECK(next.X() == 10);
}

TEST_CASE("tweens of an object's place, size and turn") {
    const auto x = [](const Transform& t) { return t.GetLocalPosition().X; };
    const auto angle = [](const Transform& t) { return t.Rotation; };
    const auto scale = [](const Transform& t) { return t.LocalScale.Y; };
    using Read = float (*)(const Transform&);
    // The thing stands at (10, 20) in a parent at (100, 0), turned by 350 degrees, 40 wide.
    const struct {
        const char* Name;
        std::function<Tween(SceneObject&)> Make;
        Read Value;
        float Half, End;
    } cases[] = {
        {"world", [](SceneObject& o) { return MoveTo(o, {120, 0}, 1); }, x, 15, 20},
        {"local", [](SceneObject& o) { return MoveTo(o, {20, 0}, 1, Space::Local); }, x, 15, 20},
        {"by", [](SceneObject& o) { return MoveBy(o, {4, 0}, 1); }, x, 12, 14},
        {"reversed", [](SceneObject& o) { return MoveTo(o, {20, 0}, 1, Space::Local).SetReversed(); }, x, 15,
         10},
        {"shortest", [](SceneObject& o) { return RotateTo(o, 20, 1); }, angle, 365, 380},
        {"full", [](SceneObject& o) { return RotateTo(o, 20, 1, Turn::Full); }, angle, 185, 20},
        {"two circles", [](SceneObject& o) { return RotateBy(o, 720, 1); }, angle, 710, 1070},
        {"scale", [](SceneObject& o) { return ScaleTo(o, 3, 1); }, scale, 2, 3},
        {"other axis", [](SceneObject& o) { return ScaleTo(o, Coordinate::X, 3, 1); }, scale, 1, 1},
        {"width", [](SceneObject& o) { return SizeTo(o, Coordinate::X, 80, 1); },
         [](const Transform& t) { return t.GetSize().X; }, 60, 80},
        {"path",
         [](SceneObject& o) { return MoveAlong(o, {{20, 20}, {30, 20}}, 1, PathKind::Linear, Space::Local); },
         x, 20, 30},
        {"curved path",
         [](SceneObject& o) {
             return MoveAlong(o, {{20, 40}, {30, 20}}, 1, PathKind::CatmullRom, Space::Local);
         },
         [](const Transform& t) { return t.GetLocalPosition().Y; }, 40, 20},
        {"bezier",
         [](SceneObject& o) {
             return MoveAlong(o, {{10, 60}, {50, 20}, {50, 60}}, 1, PathKind::CubicBezier, Space::Local);
         },
         x, 40, 10},
        {"punch", [](SceneObject& o) { return PunchScale(o, {.Strength = {1, 1}, .Vibrato = 1}, 1); }, scale,
         2, 1},
        {"shake",
         [](SceneObject& o) {
             return ShakePosition(o, {.Strength = {8, 0}, .Vibrato = 4, .Randomness = 0}, 1);
         },
         x, 4, 10},
    };
    for (const auto& c : cases) {
        CAPTURE(c.Name);
        World world;
        const Ref<SceneObject> parent = SceneObject::Create("parent");
        parent->Transform.SetLocalPosition({100, 0});
        const Ref<SceneObject> thing = SceneObject::Create("thing", parent);
        thing->Transform.SetLocalPosition({10, 20});
        thing->Transform.Rotation = 350;
        thing->Transform.SetSize({40, 40});
        c.Make(*thing).SetEase(Ease::Linear);
        world.Step(0.5);
        CHECK(c.Value(thing->Transform) == Approx(c.Half).epsilon(0.001));
        world.Step(0.5);
        CHECK(c.Value(thing->Transform) == Approx(c.End).epsilon(0.001));
    }
}

TEST_CASE("a path tells which of its points are reached") {
    Playground stage;
    std::vector<int> reached;
    MoveAlong(*stage.Thing, {{0, 0}, {10, 10}, {20, 0}}, 1, PathKind::CatmullRom, Space::World,
              [&](int point) { reached.push_back(point); })
        .SetEase(Ease::Linear);
    stage.World.Step(0.4);
    CHECK(reached == std::vector{0});
    stage.World.Step(0.1);
    CHECK(reached == std::vector{0, 1});
    stage.World.Step(0.5);
    CHECK(reached == std::vector{0, 1, 2});
}

TEST_CASE("fields and properties of any component become tweens in one line") {
    struct Widget : Component {
        float Alpha = 1;
        int GetCount() const { return Count; }
        void SetCount(int count) { Count = count; }
        int Count = 0;
    };
    Playground stage;
    const Ref<Widget> widget = stage.Thing->AddComponent<Widget>();
    TweenTo(*widget, &Widget::Alpha, 0, 1).SetEase(Ease::Linear);
    TweenTo(*widget, &Widget::GetCount, &Widget::SetCount, 5, 1).SetEase(Ease::Linear);
    stage.World.Step(0.5);
    CHECK(widget->Alpha == Approx(0.5));
    CHECK(widget->Count == 2);  // halves go to the even neighbour
    stage.World.Step(0.5);
    CHECK(widget->Count == 5);
}
