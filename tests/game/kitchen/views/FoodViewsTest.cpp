#include "Workshop.h"
#include "game/common_ui/GraphicsOrderer.h"
#include "game/core/state/PauseController.h"
#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/views/food/SpriteDishView.h"

namespace {

/// A bun with these views, and other foods to put on it.
struct Bun : Workshop {
    explicit Bun(const std::string& views) {
        PaintLevel(1);
        Build(R"(<FoodController Food="Bun" Upgrade="bun"/>)" + views);
        Food().GetUpgradeLevel = [this](const std::string&) { return Level; };
    }
    FoodController& Food() const { return Get<FoodController>(); }
    FoodControllers With(const Texts& names) const {
        FoodControllers foods{&Food()};
        for (const std::string& name : names)
            foods.emplace_back(SceneObject::Create(name)->AddComponent<FoodController>())->Food =
                FoodModel(name);
        return foods;
    }

    int32_t Level = 0;
};

}  // namespace

TEST_CASE("Each sprite view shows the picture of its level and dish, and fits it into an order") {
    const std::string looks = R"(<DependedSpriteViews><item Foods="Patty, Bun" LevelSprites="tall"/>
                                                      <item Foods="Tomato" LevelSprites="a, b"/></DependedSpriteViews>)";
    const std::string offsets =
        R"(<Offsets><item MinFoodCount="1" Offset="1 0"/><item MinFoodCount="3" Offset="3 0"/></Offsets>)";
    struct Case {
        std::string View, Members, Inside;
        Texts Others;
        std::string Picture;
        float X, Scale;
    };
    for (const Case& c : {
             Case{"SpriteFoodView", R"(LevelSprites="a, b" Offset="7 0")", "", {}, "b", 7, 0.5f},
             Case{"DependentSpriteFoodView",
                  "",
                  R"(<Levels><item Upgrade="paint" LevelSprites="a, tall, c"/></Levels>)",
                  {},
                  "tall",
                  0,
                  0.25f},
             Case{"SpriteDishView", R"(LevelSprites="a")", offsets, {"Patty", "Tomato"}, "a", 3, 0.5f},
             Case{"SpriteDishDependView", "", looks, {"Tomato", "Patty"}, "tall", 0, 0.25f},
             Case{"SpriteDishDependView", "", looks, {"Tomato"}, "b", 0, 0.25f},
             Case{"SpriteOrderView",
                  R"(LevelSprites="a" Offset="7 0" Scale="0.6")",
                  offsets,
                  {},
                  "a",
                  7,
                  0.6f},
             Case{"SpriteOrderDependView", R"(UseNewOffsets="true")", looks + offsets, {"Tomato"}, "b", 1, 1},
             Case{"SpriteOrderDependView", "", looks, {}, "", 0, 1},
         }) {
        CAPTURE(c.View);
        Bun bun(Runtime::Format("<{0} {1}>{2}</{0}>", c.View, c.Members, c.Inside));
        bun.Level = 5;
        bun.Food().ShowOrder(bun.With(c.Others), nullptr);
        CHECK(bun.Picture(c.View) == c.Picture);
        CHECK(bun.At(c.View).GetLocalPosition().X == c.X);
        CHECK(bun.At(c.View).LocalScale.X == Approx(c.Scale));
        bun.Food().HideAll();
        CHECK(!bun.IsShown(c.View));
        CHECK(bun.At(c.View).LocalScale.X == 1);
    }
}

TEST_CASE("An orderer shifts a view's own order, and an order's picture ignores how the bubble is turned") {
    Bun bun(R"(<SpriteOrderView LevelSprites="a" SortingOrder="2" Rotation="15"/>)");
    bun.At(".").Rotation = 40;
    const auto orderer = SceneObject::Create("Orderer")->AddComponent<GraphicsOrderer>();
    orderer->SortingLayer = "UI";
    orderer->StartIndex = 40;
    bun.Food().ShowOrder(bun.With({}), orderer.Get());
    CHECK(bun.Get<Engine::SpriteRenderer>("SpriteOrderView").SortingLayer.Name() == "UI");
    CHECK(bun.Get<Engine::SpriteRenderer>("SpriteOrderView").SortingOrder == 42);
    CHECK(bun.At("SpriteOrderView").Rotation == -25);
}

TEST_CASE(
    "A food that was adjusted for an order, however often and however small, is as before when it is "
    "hidden") {
    Bun bun(R"(<object name="View" position="5 0"><TransformOrderView><LevelTransforms>
                   <item Position="0 1" Scale="2" Rotation="90"/><item Scale="0"/>
               </LevelTransforms></TransformOrderView></object>)");
    const Engine::Transform& view = bun.At("View");
    for (int i = 0; i < 2; ++i) bun.Food().ShowOrder(bun.With({}), nullptr);
    CHECK(view.GetLocalPosition() == Vector3(5, 1));
    CHECK(view.LocalScale.X == 2);
    CHECK(view.Rotation == 90);
    bun.Level = 9;
    bun.Food().ShowOrder(bun.With({}), nullptr);
    CHECK(view.LocalScale.X == 0);
    bun.Food().HideAll();
    CHECK(view.GetLocalPosition() == Vector3(5, 0));
    CHECK(view.LocalScale.X == 1);
    CHECK(view.Rotation == 0);
}

TEST_CASE("Views of prepared objects show one at a time; a template is chosen only once") {
    Bun bun(R"(<object name="A"/><object name="B"/><object name="Burger"/>
               <object name="Models" active="false"><object name="First"/><object name="Second"/></object>
               <SceneObjectFoodView LevelSceneObjects="A, B"/>
               <TemplateFoodView LevelTemplates="Models/First, Models/Second"/>
               <SceneObjectDishDependView><DependedSceneObjectsViews>
                   <item Foods="Patty" LevelSceneObjects="Burger"/>
               </DependedSceneObjectsViews></SceneObjectDishDependView>)");
    const auto shown = [&] {
        Texts names{"A", "B", "Burger", "First", "Second"};
        std::erase_if(names, [&](const std::string& name) { return !bun.IsShown(name); });
        return names;
    };
    bun.Food().HideAll();
    bun.Food().ShowFood(nullptr);
    CHECK(shown() == Texts{"A", "First"});
    bun.Level = 2;
    bun.Food().ShowFood(nullptr);
    CHECK(shown() == Texts{"B", "First"});
    bun.Food().HideAll();
    bun.Food().ShowDish(bun.With({"Patty"}), nullptr);
    CHECK(shown() == Texts{"Burger"});
    bun.Food().ShowDish(bun.With({"Tomato"}), nullptr);
    CHECK(shown() == Texts{});
}

TEST_CASE("An animated food plays once for each showing, rests in a pause, and is done at once in flight") {
    Bun bun(
        R"(<AnimationFoodView SkeletonDataAsset="rig" Animations="in, long" Skins="red, green" TimeScale="2"
                                  UseCustomUpgrades="true" UpgradeAnimations="paint" UpgradeSkins="stove"/>)");
    bun.Food().ShowFood(nullptr);
    CHECK(bun.Rig("AnimationFoodView").SkinName() == "red");
    bun.Run(0.5);
    bun.Food().ShowFood(nullptr);
    const int windows[2] = {};
    PauseController& game = *Bun::State().PauseController;
    for (const int& window : windows) game.PauseBy(&window);
    for (const int& window : windows) {
        bun.Run(1);
        CHECK(bun.Playing("AnimationFoodView") == "long 1.0");
        game.UnpauseBy(&window);
    }
    bun.Run(0.2);
    CHECK(bun.Playing("AnimationFoodView") == "long 1.4");
    bun.Food().HideAll();
    bun.Food().IsFlyingFood = true;
    bun.Food().ShowFood(nullptr);
    CHECK(bun.Playing("AnimationFoodView") == "long 2.0");
}

TEST_CASE("An animated dish changes its layer as it runs, and has nothing for a level beyond its look") {
    const std::string view = "AnimationDishDependView";
    Bun bun(R"(<AnimationDishDependView SkeletonDataAsset="rig">
                   <DependedAnimationView><item Foods="Patty" Animations="long" Skins="default"/></DependedAnimationView>
                   <LayerOrderAnimationTimeDepended><Settings>
                       <item Layer="UI" Order="5"/><item Time="0.5" Order="6"/><item Time="1.5" Layer="UI" Order="7"/>
                   </Settings></LayerOrderAnimationTimeDepended>
               </AnimationDishDependView>)");
    bun.Level = 1;
    bun.Food().ShowDish(bun.With({"Patty"}), nullptr);
    CHECK(!bun.IsShown(view));
    bun.Level = 0;
    bun.Food().ShowDish(bun.With({"Patty"}), nullptr);
    for (const int order : {5, 7}) {
        bun.Run(1);
        CHECK(bun.Get<Engine::SkeletonRenderer>(view).SortingOrder == order);
    }
}

TEST_CASE_FIXTURE(Workshop, "A provider gets the view of its level, which plays whenever food is asked for") {
    PaintLevel(2);
    Build(R"(<FoodProvider ViewRoot="Fancy"/>
             <object name="Plain"><SpriteRenderer/><SpriteFoodProviderView LevelSprites="a"/></object>
             <object name="Label"><SpriteRenderer/><SpriteFoodProviderView LevelSprites="a, b"/></object>
             <object name="Fancy">RIG<AnimationFoodProviderView LevelAnimations="in, out, long" LevelSkins="red" ChildView="../Label"/></object>
             <UpgradeDependentFoodProviderViewInitializer Upgrade="paint" Provider="." FoodProviderViews="Plain, Fancy"/>)");
    CHECK(Rig("Fancy").SkinName() == "red");  // it has found its own animation before it first drew
    Get<FoodProvider>().Setup("TeaRaw", "paint");
    Run(1);
    CHECK(!IsShown("Plain"));
    CHECK(Picture("Label") == "b");
    CHECK(Playing("Fancy") == "long 0.0");
    for (int i = 0; i < 2; ++i) {
        Get<FoodProvider>().GetFood();
        Run(0.5);
        CHECK(Playing("Fancy") == "long 0.5");
    }
}

TEST_CASE_FIXTURE(Workshop,
                  "A provider shows its portions: those that come at once, those that go with an animation") {
    Build(R"(RIG<FoodProvider AutoFill="false" ViewRoot="."/>
             <AnimationFoodProviderPortionsView TargetAnimation=".">
                 <LevelAnimations><item PortionsAnimations="in, work, out"/></LevelAnimations>
             </AnimationFoodProviderPortionsView>)");
    FoodProvider& provider = Get<FoodProvider>();
    provider.Setup("TeaReady", "paint");
    const auto soon = [&] {
        Run(0.5);
        return Playing(".");
    };
    CHECK(soon() == "in 1.0");
    provider.ReceiveFood(FoodList(2, FoodModel("TeaReady")));
    CHECK(soon() == "out 1.0");
    provider.RemoveProvidedFood();
    CHECK(soon() == "work 0.5");
    provider.ReceiveFood(FoodList(4, FoodModel("TeaReady")));
    CHECK(soon() == "out 0.0");
}

TEST_CASE("A dish without a picture for its level does not show the last one again") {
    Bun bun(R"(<SpriteDishView LevelSprites="a"/>)");
    bun.Food().ShowDish(bun.With({"Patty"}), nullptr);
    bun.Get<SpriteDishView>().LevelSprites.emplace_back();
    bun.Level = 1;
    bun.Food().ShowDish(bun.With({"Patty"}), nullptr);
    CHECK(!bun.IsShown("SpriteDishView"));
}

TEST_CASE_FIXTURE(Workshop, "Foods come from their pool by name, and by others of their kind") {
    Build("<FoodPlace/>");
    const IFoodPool& pool = *Get<FoodPlace>().FoodPool;
    const FoodControllers named = pool.GetFoods(Texts{"TeaReady", "TeaRaw"}, Root);
    const FoodControllers more = pool.GetFoods(named, Root);
    CHECK((named[0]->Food == FoodModel("TeaReady") && named[1]->Food == FoodModel("TeaRaw")));
    CHECK((more[0]->Food == named[0]->Food && more[1]->Food == named[1]->Food));
    CHECK((more[0] != named[0] && more[1] != named[1]));
}
