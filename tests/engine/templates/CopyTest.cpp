/*
 * Checks that SceneObject::Copy repeats a whole tree with the values of its components. For a
 * component, DESCRIBE decides what is copied; references into the copied tree are turned to their
 * counterparts in the copy, while those pointing outside stay as they are. Wheel holds references
 * in several kinds of containers and notes in OnCreate what it finds, which shows that its values
 * are in place before that hook.
 */
#include <doctest/doctest.h>

#include "engine/objects/World.h"

using namespace Engine;

namespace {

struct Step {
    std::string Label;
    Ref<SceneObject> Place;
};

struct IMarked {
    virtual ~IMarked() = default;
};
struct Mark : Component, IMarked {};

class Wheel : public Component {
public:
    Ref<Mark> GetFirst() const { return _first; }
    void SetFirst(Ref<Mark> first) { _first = first; }

    int32_t Speed = 1;
    std::vector<Step> Steps;
    Runtime::OrderedMap<std::string, Ref<IMarked>> ByName;
    std::optional<Step> Last;
    std::shared_ptr<Step> Shared;
    Ref<Wheel> Outside;
    // Left out of DESCRIBE(Wheel), so a copy begins with this default and not with the original's
    // value.
    int32_t NotDescribed = 1;
    std::string AtCreation;

    void Validate() override {
        // Fills Last only when it is empty, so a copied value is kept.
        if (!Last) Last = Step{"filled", &Owner()};
    }
    void OnCreate() override {
        // The path is read through the reference, so the text tells where Last points:
        // "other/root" for the copy, while the original object is just "root".
        if (Last) AtCreation = Runtime::Format("{0} {1} {2}", Speed, Last->Label, Last->Place->Path());
    }

private:
    Ref<Mark> _first;
};

struct Unknown : Component {};

DESCRIBE(Step, "Test.Copy.Step") {
    type.member("Label", &Step::Label);
    type.member("Place", &Step::Place);
}
DESCRIBE(Mark, "Test.Copy.Mark") {
    type.base<Component>();
}
DESCRIBE(Wheel, "Test.Copy.Wheel") {
    type.base<Component>();
    // The field is private, so it is read and set through its two methods.
    type.property("First", &Wheel::GetFirst, &Wheel::SetFirst);
    type.member("Speed", &Wheel::Speed);
    type.member("Steps", &Wheel::Steps);
    type.member("ByName", &Wheel::ByName);
    type.member("Last", &Wheel::Last);
    type.member("Shared", &Wheel::Shared);
    type.member("Outside", &Wheel::Outside);
}

}  // namespace

TEST_CASE("a copy has the tree, its values, and references of its own") {
    World world;
    const Ref<SceneObject> other = SceneObject::Create("other");
    const Ref<SceneObject> root = SceneObject::Create("root");
    const Ref<SceneObject> child = SceneObject::Create("child", root);
    child->Layer = "UI";
    child->SetActive(false);
    child->Transform.AnchoredPosition = {3, 4};
    const Ref<Mark> mark = child->AddComponent<Mark>();
    const Ref<Wheel> wheel = root->AddComponent<Wheel>();
    wheel->Speed = 5;
    wheel->NotDescribed = 7;
    wheel->Steps = {{"in", child}, {"out", other}, {"none", nullptr}};
    wheel->ByName.Add("mark", mark);
    wheel->Last = Step{"last", root};
    wheel->Shared = std::make_shared<Step>();
    wheel->Outside = other->AddComponent<Wheel>();
    wheel->SetFirst(mark);
    // The copy is disabled as well, yet it still gets OnCreate, as AtCreation shows below.
    wheel->SetEnabled(false);

    // A scaled parent shows that the copy keeps its local values; keeping the world size would
    // have made its scale 1 / 2 = 0.5.
    other->Transform.LocalScale = {2, 2, 1};
    const Ref<SceneObject> copy = root->Copy(other);
    CHECK(copy->Path() == "other/root");
    CHECK(copy->Transform.LocalScale == Vector3{1, 1, 1});
    const Ref<SceneObject> childCopy = copy->Find("child");
    CHECK(childCopy->Layer == "UI");
    CHECK_FALSE(childCopy->IsActive());
    CHECK(childCopy->Transform.AnchoredPosition == Vector2{3, 4});

    const Ref<Wheel> wheelCopy = copy->GetComponent<Wheel>();
    CHECK_FALSE(wheelCopy->IsEnabled());
    CHECK(wheelCopy->AtCreation == "5 last other/root");  // everything was set by then
    CHECK(wheelCopy->NotDescribed == 1);
    CHECK(wheelCopy->Steps.at(0).Place == childCopy);
    CHECK(wheelCopy->Steps.at(1).Place == other);
    // An unset reference has to stay unset and must not come out as a destroyed one.
    CHECK_FALSE(wheelCopy->Steps.at(2).Place.IsDestroyed());
    CHECK(wheelCopy->ByName.At("mark") == childCopy->GetComponent<IMarked>());
    CHECK(wheelCopy->GetFirst() == childCopy->GetComponent<Mark>());
    // A shared_ptr is copied as a pointer, so both wheels hold the same Step.
    CHECK(wheelCopy->Shared == wheel->Shared);
    CHECK(wheelCopy->Outside == wheel->Outside);
    CHECK(wheel->Steps.at(0).Place == child);  // the original keeps its own

    // Validate fills what is missing, before the object comes to life.
    CHECK(other->Copy()->GetComponent<Wheel>()->AtCreation == "1 filled other");
}

TEST_CASE("a component that nobody described cannot be copied, and leaves nothing behind") {
    World world;
    const Ref<SceneObject> object = SceneObject::Create("object");
    object->AddComponent<Unknown>();
    std::string message;
    try {
        object->Copy();
    } catch (const Runtime::InvalidOperationException& e) {
        message = e.Message();
    }
    CHECK(message.find("Unknown") != std::string::npos);
    // One object, the original, means that the failed copy left nothing in the scene.
    CHECK(world.ActiveScene().Objects().size() == 1);
}
