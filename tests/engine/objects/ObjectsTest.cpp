/*
 * Drives a World by hand and checks what its objects and components do: the order of hooks,
 * references to dead objects, lookup, placement and teardown. Probe writes each hook it gets to
 * the shared list calls; a test changes or steps the world and then takes that list to compare it.
 * The list outlives each World and is shared between tests, so it has to be emptied before a test
 * relies on it. SceneObject::Create is given no world, so each test makes its World first.
 */
#include <doctest/doctest.h>

#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"

using namespace Engine;

namespace {

std::vector<std::string> calls;

struct Probe : Component {
    // The owner's name goes first, so that a single list shows the order across several objects.
    void Note(const std::string& hook) { calls.push_back(Owner().Name + "." + hook); }
    void OnCreate() override { Note("create"); }
    void OnEnable() override { Note("enable"); }
    void OnStart() override { Note("start"); }
    void OnFrame() override { Note("frame"); }
    void OnLateFrame() override { Note("late"); }
    void OnDisable() override { Note("disable"); }
    void OnDestroy() override { Note("destroy"); }
};

struct IGreeter {
    virtual ~IGreeter() = default;
    virtual int Greet() = 0;
};
struct Polite : Component, IGreeter {
    int Greet() override { return 1; }
};

// Hands over the log and leaves it empty, so that a check sees just the hooks since the last Take.
std::vector<std::string> Take() {
    return std::exchange(calls, {});
}
using Calls = std::vector<std::string>;

}  // namespace

TEST_CASE("hooks come in order, and only to what is active and enabled") {
    World world;
    calls.clear();
    const Ref<SceneObject> parent = SceneObject::Create("parent");
    // Turned off before the components come, so that AddComponent meets an inactive tree and even
    // OnCreate is held back.
    parent->SetActive(false);
    const Ref<SceneObject> child = SceneObject::Create("child", parent);
    const Ref<Probe> onParent = parent->AddComponent<Probe>();
    const Ref<Probe> onChild = child->AddComponent<Probe>();
    world.Step();
    CHECK(Take() == Calls{});  // waits for the first activation

    // Activation goes over the tree twice, parent before child: first both creates, then both
    // enables. OnStart waits for the next Step, where it comes before the first frame hook.
    parent->SetActive(true);
    CHECK(Take() == Calls{"parent.create", "child.create", "parent.enable", "child.enable"});
    world.Step();
    CHECK(Take() ==
          Calls{"parent.start", "child.start", "parent.frame", "child.frame", "parent.late", "child.late"});

    // Disabling silences this one component. Its object stays active, so the child below still
    // gets its frames.
    onParent->SetEnabled(false);
    CHECK(Take() == Calls{"parent.disable"});
    world.Step();
    CHECK(Take() == Calls{"child.frame", "child.late"});

    // onParent is still disabled, so switching the tree off and on reaches only the child's probe.
    // For the same reason Destroy later brings parent.destroy without a parent.disable.
    parent->SetActive(false);
    parent->SetActive(true);
    CHECK(Take() == Calls{"child.disable", "child.enable"});  // created and started only once
    parent->Destroy();
    CHECK(Take() == Calls{"child.disable", "parent.destroy", "child.destroy"});
    CHECK(onChild.IsDestroyed());
}

TEST_CASE("a reference tells live, destroyed and never set apart") {
    World world;
    // Unset and destroyed references both test as false and both throw when followed; IsDestroyed
    // is what tells them apart.
    Ref<Probe> ref;
    CHECK_FALSE(ref);
    CHECK_FALSE(ref.IsDestroyed());
    CHECK_THROWS_AS(ref->Owner(), Runtime::NullReferenceException);

    const Ref<SceneObject> object = SceneObject::Create("object");
    ref = object->AddComponent<Probe>();
    // A plain pointer goes round the check in Ref, which would throw after Destroy. Reading it
    // below is allowed only because no Step has run in between.
    Probe* memory = ref.Get();
    const CancellationToken life = ref->LifeToken();
    object->Destroy();
    CHECK_FALSE(ref);
    CHECK(ref.IsDestroyed());
    CHECK(ref == nullptr);
    CHECK(life.IsCancelled());
    CHECK_FALSE(world.FindComponent<Probe>());
    CHECK(memory->IsDestroyed());  // the memory stays to the end of the frame
    CHECK_THROWS_AS(*ref, Runtime::NullReferenceException);
}

TEST_CASE("a hook that throws is written to the console and the others go on") {
    struct Thrower : Component {
        void OnFrame() override { throw Runtime::InvalidOperationException("broken hook"); }
    };
    World world;
    // Has to exist before the first Step to record both exceptions, one from each Step.
    const ConsoleRecorder console;
    SceneObject::Create("a")->AddComponent<Thrower>();
    SceneObject::Create("b")->AddComponent<Probe>();
    world.Step();
    // Drops what b logged while it was created, started and run for the first time, so that the
    // second frame is compared alone.
    calls.clear();
    world.Step();
    CHECK(Take() == Calls{"b.frame", "b.late"});
    CHECK(console.Count(ConsoleLevel::Exception) == 2);
    CHECK(console.Contains("broken hook"));
}

TEST_CASE("components are found by class, exact class and interface, near and far") {
    struct VeryPolite : Polite {};
    World world;
    const Ref<SceneObject> root = SceneObject::Create("root");
    const Ref<SceneObject> hidden = SceneObject::Create("hidden", root);
    const Ref<SceneObject> deep = SceneObject::Create("deep", hidden);
    hidden->SetActive(false);
    const Ref<VeryPolite> component = deep->AddComponent<VeryPolite>();

    CHECK(deep->GetComponent<IGreeter>()->Greet() == 1);
    CHECK(deep->GetComponent<Polite>() == component);
    // VeryPolite derives from Polite, so the plain lookup accepts it and the exact one does not.
    CHECK_FALSE(deep->GetExactComponent<Polite>());
    // The component's object is itself switched on but lies under the inactive "hidden". That is
    // enough for the default search to pass it by.
    CHECK_FALSE(root->GetComponentInChildren<Polite>());
    CHECK(root->GetComponentInChildren<Polite>(Inactive::Include) == component);
    // The search upwards begins at a new leaf and finds the component although this whole branch
    // is inactive.
    CHECK(SceneObject::Create("leaf", deep)->GetComponentInParent<IGreeter>());
    CHECK(root->Find("hidden/deep") == deep);
    // Two steps up lead through hidden to root, from where the last part goes down again.
    CHECK(deep->Find("../../hidden") == hidden);
    CHECK_FALSE(root->Find("hidden/nothing/at all"));
    CHECK(deep->Path() == "root/hidden/deep");
}

TEST_CASE("objects move in the tree and keep their place in the world") {
    World world;
    const Ref<SceneObject> a = SceneObject::Create("a"), b = SceneObject::Create("b"),
                           c = SceneObject::Create("c", a);
    a->Transform.SetLocalPosition({10, 0});
    a->Transform.LocalScale = {2, 2};
    b->Transform.SetLocalPosition({0, 5});
    b->Transform.Rotation = 90;
    // The local point is scaled by the parent and then moved: 10 + 2 * 1 = 12 and 0 + 2 * 1 = 2.
    c->Transform.SetLocalPosition({1, 1});
    CHECK(c->Transform.GetPosition() == Vector3{12, 2});

    // Without a Placement the world position and scale are kept, so the local values change to
    // make up for b's offset, turn and smaller scale.
    c->SetParent(b);
    CHECK(c->Transform.GetPosition() == Vector3{12, 2});
    CHECK(c->Transform.LossyScale() == Vector2{2, 2});
    c->SetParent(a, Placement::KeepLocal);
    // c is a child of a again, so this move would close a circle in the tree.
    CHECK_THROWS_AS(a->SetParent(c), Runtime::InvalidOperationException);

    const Ref<SceneObject> d = SceneObject::Create("d", a);
    d->SetAsFirstSibling();
    CHECK(a->Child(0) == d);
    CHECK(c->SiblingIndex() == 1);

    // Scaled to nothing, a point has no place inside, yet asking is no fault.
    a->Transform.LocalScale = {0, 0};
    CHECK(a->Transform.ToLocal({3, 3}) == Vector2{0, 0});
}

TEST_CASE("anchors tie a rectangle to its parent") {
    World world;
    const Ref<SceneObject> parent = SceneObject::Create("parent"),
                           child = SceneObject::Create("child", parent);
    parent->Transform.SetSize({200, 100});
    // The margin comes off on both sides: 200 - 2 * 10 = 180 and 100 - 2 * 10 = 80. It is the
    // margin that is kept, so a parent of 300 gives 280.
    child->Transform.Stretch(10);
    CHECK(child->Transform.GetSize() == Vector2{180, 80});
    parent->Transform.SetSize({300, 100});
    CHECK(child->Transform.GetSize() == Vector2{280, 80});

    // Anchors and pivot all sit in the upper right corner. The parent is centred on its origin, so
    // that corner is at (150, 50); the offset moves it to (145, 45), and 20 less on each axis
    // gives the lower left corner (125, 25).
    child->Transform.AnchorMin = child->Transform.AnchorMax = child->Transform.Pivot = {1, 1};
    child->Transform.AnchoredPosition = {-5, -5};
    child->Transform.SetSize({20, 20});
    CHECK(child->Transform.WorldRect() == Rect{125, 25, 20, 20});
}

TEST_CASE("persistent objects outlive scenes, and the world's end calls everyone") {
    calls.clear();
    {
        World world;
        const auto scene = world.OpenScene("first");
        const Ref<SceneObject> stays = SceneObject::Create("stays"), goes = SceneObject::Create("goes");
        stays->SurviveSceneLoads();
        stays->AddComponent<Probe>();
        world.CloseScene(*scene);
        CHECK(goes.IsDestroyed());
        CHECK(stays);
        // Drops the hooks logged so far; what is compared below comes from the World's destructor.
        Take();
    }
    CHECK(Take() == Calls{"stays.disable", "stays.destroy"});
}

TEST_CASE("what an ending object's hooks do harms nobody") {
    /// Brings new life on its way out, and asks around.
    struct Restless : Component {
        // Tries to switch itself back on while it is being switched off; the destruction has to go
        // through all the same.
        void OnDisable() override { SetEnabled(true); }
        void OnDestroy() override {
            // The owner is already on its way out. What is added below it now still gets create
            // and enable, and then disable and destroy with the rest.
            Owner().AddComponent<Probe>();
            SceneObject::Create("late child", &Owner())->AddComponent<Probe>();
            SceneObject::Create("heir")->AddComponent<Polite>();
            World::Get().FindComponent<Polite>();
        }
    };
    /// Gives its children back before it goes.
    struct Lender : Component {
        // The child has been disabled with the tree by now, but moving it to the top level takes
        // it out of the destruction, so it is enabled again and lives on.
        void OnDestroy() override { Owner().Child(0)->SetParent(nullptr); }
    };
    {
        World world;
        calls.clear();
        SceneObject::Create("object")->AddComponent<Restless>()->Owner().Destroy();
        CHECK(Take() == Calls{"object.create", "object.enable", "late child.create", "late child.enable",
                              "object.disable", "late child.disable", "object.destroy",
                              "late child.destroy"});
        // Destroy goes to the component, not to its object, so OnDestroy runs while the owner
        // stays.
        SceneObject::Create("other")->AddComponent<Restless>()->Destroy();
        world.Step();
        world.Step();
        CHECK(world.FindComponent<Polite>()->Owner().Name == "heir");

        const Ref<SceneObject> lender = SceneObject::Create("lender");
        lender->AddComponent<Lender>();
        const Ref<Probe> lent = SceneObject::Create("lent", lender)->AddComponent<Probe>();
        Take();
        lender->Destroy();
        CHECK(lent->IsRunning());
        CHECK(Take() == Calls{"lent.disable", "lent.enable"});

        world.OpenScene("second");
        // These are left to the World's destructor. Their hooks then create objects and search the
        // world while it is being taken down, in a normal scene and in the persistent one.
        for (const char* name : {"one", "two"}) SceneObject::Create(name)->AddComponent<Restless>();
        SceneObject::Create("persistent")->SurviveSceneLoads();
        world.PersistentScene().Objects().front()->AddComponent<Restless>();
    }
    CHECK_FALSE(World::Exists());
}
