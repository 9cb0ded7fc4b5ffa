/*
 * Checks skeleton playback and posing on a small figure parsed from text, without any files. The
 * first test drives the tracks by time, the second seeks to fixed moments and reads the pose, and
 * the last two cover faulty input and the component that advances a skeleton with the world. Time
 * passes for a skeleton only once the world has moved on from the frame in which an animation was
 * set.
 */
#include <doctest/doctest.h>

#include "engine/graphics/Sprite.h"
#include "engine/motion/SkeletonGraphic.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"

using namespace Engine;
using doctest::Approx;

// At rest the hand lies at (10, 60): 40 up the body, 10 across to the arm, then 20 along an arm
// turned by 90 degrees. Animation values are added to this rest pose. The hat has no sprite of its
// own, so it is drawn only under the golden skin.
static const char* const cook = R"(
<skeleton mix="0.2">
    <bone name="body" y="40">
        <bone name="arm" x="10" rotation="90"/>
    </bone>
    <part name="hand" bone="arm" sprite="hand" x="20"/>
    <part name="hat" bone="body"/>
    <skin name="golden"><part name="hand" sprite="golden"/><part name="hat" sprite="hat"/></skin>
    <animation name="wave" length="1">
        <bone name="arm" rotation="0 0; 1 -90"/>
        <part name="hand" alpha="0 1; 1 0"/>
    </animation>
    <animation name="jump" length="0.5"><bone name="body" y="0 0; 0.5 60"/></animation>
</skeleton>)";

static std::shared_ptr<Sprite> MakeSprite(const std::string& name) {
    return Sprite::Substitute(name);
}

TEST_CASE("tracks keep time, follow their queue and complete once for each handler") {
    World world;
    const ConsoleRecorder console;
    Skeleton skeleton(SkeletonData::Parse(cook, MakeSprite));
    world.Step();
    int completed = 0;
    const auto arm = [&] { skeleton.WhenComplete([&] { ++completed; }); };
    // The world steps first, so that an animation set just before belongs to a past frame and
    // moves. Advancing the skeleton alone would leave it at 0.
    const auto advance = [&](double seconds) {
        world.Step(seconds);
        skeleton.Advance(seconds);
    };
    CHECK(skeleton.Current() == nullptr);

    SUBCASE("a looping animation reports one round for each handler") {
        skeleton.SetAnimation("jump", true);
        skeleton.Advance(10);  // still in the frame in which it was set
        CHECK(skeleton.Current()->Time() == 0);
        arm();
        advance(0.4);
        CHECK(completed == 0);
        advance(0.1);
        advance(2);
        CHECK(completed == 1);
        // The time of a looping entry runs on over its rounds and isn't wrapped to the length of
        // 0.5.
        CHECK(skeleton.Current()->Time() == Approx(2.5));
        arm();
        advance(0.5);
        CHECK(completed == 2);
    }
    SUBCASE("the queue goes on without a gap") {
        skeleton.SetAnimation("jump", false);
        skeleton.AddAnimation("wave", false, 0, 0.25);
        skeleton.AddAnimation("jump", true);
        // The jump ends at 0.5 and the wave waits another 0.25, so it has run for 0.25 when the
        // second is over. Time left over at a change is passed on to the next entry.
        advance(1);
        CHECK(skeleton.Current()->Name() == "wave");
        CHECK(skeleton.Current()->Time() == Approx(0.25));
        advance(1);
        CHECK(skeleton.Current()->Name() == "jump");
        CHECK(skeleton.Current()->Time() == Approx(0.25));
        skeleton.AddAnimation("wave", false);
        // A looping entry gives way to the queue at the end of its current round, here at 0.5.
        advance(0.25);
        CHECK(skeleton.Current()->Name() == "wave");
    }
    SUBCASE("each entry has a pace of its own, on top of the skeleton's") {
        skeleton.SetAnimation("jump", false).TimeScale = 0.25;
        skeleton.AddAnimation("wave", false);
        REQUIRE(skeleton.Queued().size() == 1);
        skeleton.Queued().front().TimeScale = 0.5;
        skeleton.TimeScale = 2;
        // The jump runs at 2 * 0.25, so its 0.5 takes one second. The remaining 0.25 seconds pass
        // at 2 * 0.5, which puts the wave at 0.25.
        advance(1.25);
        CHECK(skeleton.Current()->Name() == "wave");
        CHECK(skeleton.Current()->Time() == Approx(0.25));
        CHECK(skeleton.Queued().empty());
    }
    SUBCASE("an entry's own handler hears every round") {
        skeleton.SetAnimation("jump", true).OnComplete = [&] { ++completed; };
        for (int i = 0; i < 6; ++i) advance(0.25);
        CHECK(completed == 3);
    }
    SUBCASE("a jump to the end completes, also while time stands still") {
        // Seeking past the end stops at the length of 1. The completion is reported by the next
        // advance, even one of no time.
        skeleton.SetAnimation("wave", false).Seek(5);
        arm();
        advance(0);
        CHECK(completed == 1);
        CHECK(skeleton.Current()->Time() == 1);
        arm();
        // An entry that has already completed doesn't report again, so the handler stays waiting
        // until the seek back to 0 lets the animation run through once more.
        advance(1);
        CHECK(completed == 1);
        skeleton.Current()->Seek(0);
        advance(1);
        CHECK(completed == 2);
    }
    SUBCASE("nobody waits in vain for an unknown animation") {
        skeleton.SetAnimation("fly", false);
        arm();
        CHECK(console.Contains("no animation fly"));
        advance(1);
        CHECK(completed == 1);
    }
    SUBCASE("a handler may set the next animation and wait again") {
        skeleton.SetAnimation("jump", false);
        // The handler changes the track and the list of handlers while it is being called. The one
        // it adds must wait for the wave's end a full second later, not fire for the jump.
        skeleton.WhenComplete([&] {
            skeleton.SetAnimation("wave", false);
            arm();
        });
        advance(0.5);
        advance(0.5);
        CHECK(completed == 0);
        advance(0.5);
        CHECK(completed == 1);
    }
}

TEST_CASE("the pose follows bones, animations, their mixture, the skin and the flip") {
    World world;
    Skeleton skeleton(SkeletonData::Parse(cook, MakeSprite));
    const auto hand = [&] { return skeleton.Pose().at(0).Place.Apply({0, 0}); };
    CHECK(skeleton.Pose().size() == 1);
    CHECK(hand() == Vector2{10, 60});

    skeleton.SetAnimation("wave", false).Seek(1);
    CHECK(hand() == Vector2{30, 40});
    CHECK(skeleton.Pose().at(0).Alpha == Approx(0));
    // The last argument picks a second track, whose body movement adds to the arm's turn from the
    // first: 40 + 60 = 100.
    skeleton.SetAnimation("jump", false, 1).Seek(0.5);
    CHECK(hand() == Vector2{30, 100});
    skeleton.FlipX = true;
    CHECK(hand() == Vector2{-30, 100});
    skeleton.FlipX = false;
    skeleton.ClearTracks();
    CHECK(hand() == Vector2{10, 60});

    skeleton.SetAnimation("jump", false).Seek(0.5);
    // The mix lasts 0.2, so at 0.1 the body is halfway from the jump's 100 to its rest at 40, as
    // the wave doesn't move it: 70.
    skeleton.SetAnimation("wave", false).Seek(0.1);  // half of the way from the jump's end
    CHECK(skeleton.BonePlace("body").Y == Approx(70));
    CHECK_THROWS_AS(skeleton.BonePlace("leg"), Runtime::ArgumentException);

    CHECK(skeleton.SetSkin("golden"));
    CHECK(skeleton.Pose().at(0).Sprite->Name == "golden");
    CHECK(skeleton.Pose().at(1).Sprite->Name == "hat");
    // An unknown skin is refused and the current one stays on.
    CHECK_FALSE(skeleton.SetSkin("wooden"));
    CHECK(skeleton.SkinName() == "golden");
    CHECK(skeleton.SetSkin(""));
    CHECK(skeleton.Pose().size() == 1);
}

TEST_CASE("a faulty skeleton file names its line") {
    const std::pair<const char*, const char*> cases[] = {
        {"<skeleton>\n<bone nam='a'/></skeleton>", "Line 2, <bone>: it has no 'nam'"},
        {"<skeleton><part name='a' bone='b'/></skeleton>", "Line 1, <part>: bone=\"b\" names nothing"},
        {"<skeleton><bone name='a' x='left'/></skeleton>", "Line 1, <bone>: x=\"left\" is no Single"},
        {"<skeleton><leg/></skeleton>", "Line 1, <leg>: expected bone, part, skin or animation"},
    };
    for (const auto& [text, message] : cases) {
        CAPTURE(text);
        try {
            SkeletonData::Parse(text, MakeSprite);
            // Reached only if the text was parsed without an error. What FAIL throws is no
            // FormatException, so the handler below doesn't swallow it.
            FAIL("accepted");
        } catch (const Runtime::FormatException& e) {
            CHECK(e.Message() == message);
        }
    }
}

TEST_CASE("a skeleton graphic goes by game time and its own, and keeps time without data") {
    World world;
    const ConsoleRecorder console;
    const Ref<SkeletonGraphic> graphic = SceneObject::Create("cook")->AddComponent<SkeletonGraphic>();
    bool isComplete = false;
    graphic->Skeleton().SetAnimation("wave", false);
    graphic->Skeleton().WhenComplete([&] { isComplete = true; });
    graphic->TimeScale = 2;
    // At double pace this is 0.8 of the animation's time, and the next step brings it to 1. The
    // graphic has no data at this point, yet the wait still has to end.
    world.Step(0.4);
    CHECK_FALSE(isComplete);
    world.Step(0.1);
    CHECK(isComplete);

    graphic->Data = "cooks/nobody";
    graphic->Initialize(true);
    CHECK(console.Contains("There is no skeleton cooks/nobody"));
    // Missing data is reported on the console and leaves one part in the pose instead of an empty
    // picture.
    CHECK(graphic->Skeleton().Pose().size() == 1);  // something to see
}
