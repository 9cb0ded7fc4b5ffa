/*
 * Checks the drawing order that orderers write into the sprites of a small tree of objects. One
 * orderer walks the tree and hands out rising numbers, so children come in front of their parents;
 * the other derives the number from the height at which an object stands. Both also meet a second
 * orderer further down the tree. The results are read back as a layer name and a number, one text
 * per object, so that a whole tree is compared at once.
 */
#include <doctest/doctest.h>

#include "engine/objects/World.h"
#include "engine/ui/Camera.h"
#include "engine/ui/SortingGroup.h"
#include "engine/ui/SpriteRenderer.h"
#include "game/common_ui/GraphicsOrderer.h"

using namespace Rerorod;
using Engine::Ref;
using Engine::SceneObject;

namespace {

/// root → table → (plate → cup, lamp), each with a picture.
struct Kitchen {
    Ref<SceneObject> Add(const char* name, const Ref<SceneObject>& parent) {
        const auto object = SceneObject::Create(name, parent);
        object->AddComponent<Engine::SpriteRenderer>();
        return object;
    }
    /// "UI 7"
    static std::string Place(const Ref<SceneObject>& object) {
        const auto place = object->GetComponent<Engine::SpriteRenderer>();
        return Runtime::Format("{0} {1}", place->SortingLayer.Name(), place->SortingOrder);
    }
    std::vector<std::string> Places() const {
        return {Place(Root), Place(Table), Place(Plate), Place(Cup), Place(Lamp)};
    }

    // Members are initialised in the order of declaration, so World must stand before the objects
    // and each parent before its children. They are released in reverse, which lets the objects'
    // references go before World ends.
    Engine::World World;
    Ref<SceneObject> Root = Add("Root", nullptr);
    Ref<SceneObject> Table = Add("Table", Root);
    Ref<SceneObject> Plate = Add("Plate", Table);
    Ref<SceneObject> Cup = Add("Cup", Plate);
    Ref<SceneObject> Lamp = Add("Lamp", Table);
};

}  // namespace

TEST_CASE("what lies deeper in the tree is drawn in front") {
    using Places = std::vector<std::string>;
    struct Case {
        const char* Name;
        std::function<void(Kitchen&, GraphicsOrderer&)> Prepare;
        Places Expected;  // root, table, plate, cup, lamp
    };
    // The fields are set after the component was added, so a 70 on the plate shows that the outer
    // ReorderSprites reaches the inner orderer and makes it number its part anew.
    const auto nested = [](Kitchen& kitchen, bool allowOverride) {
        const auto orderer = kitchen.Plate->AddComponent<GraphicsOrderer>();
        orderer->SortingLayer = "UI/Front";
        orderer->StartIndex = 70;
        orderer->AllowOverride = allowOverride;
    };
    // Numbers follow a depth-first walk from 5. A fixed place still uses up the plate's 7, so the
    // cup gets 8. An inner orderer with its own numbers uses up one number for its whole part, and
    // the lamp gets 8. One that allows the override takes 7 for itself, then plate and cup get 8
    // and 9 in our layer, and its own layer and 70 are not used. Hidden parts use no number and
    // keep the 2 and 3 they had before.
    const std::vector<Case> cases{
        {"plain", [](Kitchen&, GraphicsOrderer&) {}, {"UI 5", "UI 6", "UI 7", "UI 8", "UI 9"}},
        {"a fixed place takes a number, too",
         [](Kitchen& kitchen, GraphicsOrderer&) {
             const auto place = kitchen.Plate->AddComponent<GraphicsStaticOrder>();
             place->SortingLayer = "UI/Front";
             place->SortingOrder = 3;
         },
         {"UI 5", "UI 6", "UI/Front 3", "UI 8", "UI 9"}},
        {"an orderer inside with numbers of its own",
         [&](Kitchen& kitchen, GraphicsOrderer&) { nested(kitchen, false); },
         {"UI 5", "UI 6", "UI/Front 70", "UI/Front 71", "UI 8"}},
        {"one that goes on with ours",
         [&](Kitchen& kitchen, GraphicsOrderer&) { nested(kitchen, true); },
         {"UI 5", "UI 6", "UI 8", "UI 9", "UI 10"}},
        {"hidden parts left out",
         [](Kitchen& kitchen, GraphicsOrderer& orderer) {
             orderer.IgnoreInactive = true;
             kitchen.Plate->SetActive(false);
         },
         {"UI 5", "UI 6", "Default 2", "Default 3", "UI 7"}},
    };
    for (const Case& test : cases) {
        CAPTURE(test.Name);
        Kitchen kitchen;
        const auto orderer = kitchen.Root->AddComponent<GraphicsOrderer>();
        orderer->SortingLayer = "UI";
        orderer->StartIndex = 5;
        test.Prepare(kitchen, *orderer);
        orderer->ReorderSprites();
        CHECK(kitchen.Places() == test.Expected);
    }
}

TEST_CASE("what stands lower is drawn in front") {
    Kitchen kitchen;
    // Camera, positions and the sorting group must be ready before the orderer is added, since
    // adding it orders the tree at once; no call to ReorderSprites stands before the first check.
    const auto camera = SceneObject::Create("Camera")->AddComponent<Engine::Camera>();
    camera->IsMain = true;
    camera->OrthographicSize = 5;
    kitchen.Plate->Transform.SetPosition({0, 2.7f});
    kitchen.Cup->Transform.SetPosition({0, 1});
    kitchen.Lamp->Transform.SetPosition({0, -2.7f});
    kitchen.Plate->AddComponent<GraphicsOrderer>()->AllowOverride = true;
    const auto group = kitchen.Lamp->AddComponent<Engine::SortingGroup>();
    const auto orderer = kitchen.Root->AddComponent<TopDownGraphicsOrderer>();
    // The numbers fit 5 - y with the fraction of y dropped. Root and table at 0 get 5, the lamp at
    // -2.7 gets 5 + 2 = 7. The plate at 2.7 comes to 5 - 2 = 3, but its own orderer goes on from
    // there: plate 4, cup 5, whatever the cup's height.
    CHECK(kitchen.Places() ==
          std::vector<std::string>{"Default 5", "Default 5", "Default 4", "Default 5", "Default 7"});
    CHECK(group->SortingOrder == 7);

    kitchen.Lamp->Transform.SetPosition({0, 4});
    // Orders just the object that moved: at height 4 the lamp gets 5 - 4 = 1.
    orderer->ReorderSprites(*kitchen.Lamp);
    CHECK(kitchen.Place(kitchen.Lamp) == "Default 1");
}
