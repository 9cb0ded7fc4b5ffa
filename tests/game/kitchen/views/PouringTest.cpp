#include "Workshop.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/views/pouring/ComplexPouringAnimationBehaviour.h"

namespace {

/// A teapot at the origin, and three cups 100 apart.
struct TeaTable : Workshop {
    explicit TeaTable(const std::string& teapot = R"(Upgrade="stove" AdaptiveAnimationSpeed="true")") {
        std::string cups;
        for (int i = 0; i < 3; ++i) {
            cups += Runtime::Format(
                R"(<object name="Cup{0}" position="{1} 0">PAN RIG<ComplexDrinkCupAnimation Animation="."/>
                <CupAnimationAnimationSelector Animation="." CupUpgradeModel="paint" TeapotUpgradeModel="stove">
                    <AnimationRules><item CupUpgradeLevel="1" AnimationName="in"/><item CupUpgradeLevel="2" AnimationName="long"/></AnimationRules>
                </CupAnimationAnimationSelector>
                <CupAnimationSkinSelector Animation="." UpgradeModel="paint">
                    <AnimationRules><item SkinName="red"/><item UpgradeLevel="1" SkinName="blue"/></AnimationRules>
                </CupAnimationSkinSelector></object>)",
                i, 100 * (i + 1));
        }
        Build(
            R"(<ComplexDrinkPouringAnimation RerorodPlaces="Cup0, Cup1, Cup2" Animation="Pot" Behaviour="Pot"/>
                 <object name="Above" position="150 300"/>
                 <object name="Shadow">RIG<ComplexPouringShadowAnimation Animation="." Behaviour="../Pot" RaiseAnimationName="in" PutDownAnimationName="out"/></object>
                 <object name="Pot">RIG<GraphicsOrderer SortingLayer="UI"/><CupAnimationGraphicsOrdererSetter GraphicsOrderer="." Index="3"/>
                     <ComplexPouringAnimationBehaviour Animation="." CupsAnimWrappers="../Cup0, ../Cup1, ../Cup2" RaisePoint="../Above" RaiseBetweenCupsPoint="../Above" )" +
            teapot + R"(>
                     <TeapotAnimations><item RaiseAnimationName="in" PourAnimationName="work" LowerAnimationName="out" CupStartEndAnimTime="0.2 0.8"
                         PourAnimOffset="0 50" GraphicsOrderer="." InitialOrderIndex="10" OrderIndexStep="5"/></TeapotAnimations>
                 </ComplexPouringAnimationBehaviour></object>)" +
            cups);
        Pot().OnAnimationStepChanged.Subscribe(this, {this, &TeaTable::OnStep});
    }
    ComplexPouringAnimationBehaviour& Pot() const { return Get<ComplexPouringAnimationBehaviour>("Pot"); }
    void OnStep(const PouringAnimationStepInfo& step) {
        const Texts names{"up ", "move ", Runtime::Format("pour{0} ", step.CupIndex), "down"};
        Steps += names.at(static_cast<size_t>(step.Type));
        if (step.Type == PouringAnimationType::PourDrink)
            CHECK(At("Pot").GetPosition() == Vector3(100 * static_cast<float>(step.CupIndex + 1), 50));
    }
    void FillAll() {
        for (const char* cup : {"Cup0", "Cup1", "Cup2"}) Cook(cup);
    }
    void RunTo(const std::string& steps) {
        for (int frame = 0; frame < 500 && !Steps.ends_with(steps); ++frame) Run(Frame);
        REQUIRE(Steps.ends_with(steps));
    }

    std::string Steps;
};

}  // namespace

TEST_CASE("The teapot fills each cup and goes home, whatever its pace and its ways") {
    for (const std::string teapot :
         {R"(Upgrade="stove" AdaptiveAnimationSpeed="true")",
          R"(Upgrade="flash" AdaptiveAnimationSpeed="true")",
          R"(Upgrade="stove" RaiseBeforeMovingToCup="true" RaiseBetweenCups="true")"}) {
        CAPTURE(teapot);
        TeaTable table(teapot);
        CHECK(table.Get<Engine::SkeletonRenderer>("Pot").SortingOrder == 3);
        table.FillAll();
        table.Run(7);
        CHECK(table.Steps == "up pour0 move pour1 move pour2 down");
        CHECK(table.At("Pot").GetPosition() == Vector3());
        CHECK(table.Playing("Shadow") == "out 1.0");
        CHECK(table.Rig("Cup1").SkinName() == "red");
        for (const char* cup : {"Cup0", "Cup1", "Cup2"}) CHECK(table.Playing(cup) == "long 2.0");
        CHECK(table.Get<Engine::SkeletonRenderer>("Pot").SortingOrder ==
              (table.Pot().RaiseBetweenCups ? 20 : 10));
    }
}

TEST_CASE_FIXTURE(TeaTable,
                  "The pour ends with the cooking, the cup fills within it, and a pause holds all of it") {
    // Of the 4 seconds the rise takes 2 sevenths, and the pour the rest.
    Cook("Cup0");
    Run(1.6);
    CHECK(Playing("Cup0") == "long 0.0");
    Run(1);
    const std::string half = Playing("Cup0");
    CHECK(Rig("Cup0").Current()->Time() == Approx(1).epsilon(0.05));
    Pause(true);
    Run(5);
    CHECK(Playing("Cup0") == half);
    Pause(false);
    Run(1.3);
    CHECK(Playing("Cup0") == "long 2.0");
    CHECK(Steps == "up pour0 ");
    Run(0.2);
    CHECK(Steps == "up pour0 down");
}

TEST_CASE("A cup that is taken from the queue is passed over") {
    struct Case {
        std::string When;
        int32_t Cup;
        std::string Steps;
    };
    for (const Case& c :
         {Case{"up ", 1, "up pour0 move pour2 down"}, Case{"up ", 0, "up move pour1 move pour2 down"},
          Case{"move ", 1, "up pour0 move move pour2 down"},
          Case{"pour0 ", 0, "up pour0 move pour1 move pour2 down"}}) {
        CAPTURE(c.Steps);
        TeaTable table;
        table.FillAll();
        table.RunTo(c.When);
        table.Pot().RemoveCupToFill(c.Cup);
        table.Run(7);
        CHECK(table.Steps == c.Steps);
        CHECK(table.Playing(Runtime::Format("Cup{0}", c.Cup)) == "long 0.0");
    }
}

TEST_CASE("The booster that cooks at once sends the teapot home for good") {
    for (const std::string when : {"pour0 ", "move "}) {
        TeaTable table;
        table.FillAll();
        table.RunTo(when);
        QL::EventManager::Fire(BoosterInstantRerorod{});
        table.Get<FoodPlace>("Cup0").FreePlace(true);
        table.Cook("Cup0");
        table.Run(7);
        CHECK(table.Steps.ends_with(when + "down"));
        CHECK(table.At("Pot").GetPosition() == Vector3());
        CHECK(table.Playing("Cup0") == "long 0.0");
    }
}

TEST_CASE_FIXTURE(TeaTable, "A teapot that was stopped has forgotten the cups that waited") {
    FillAll();
    RunTo("pour0 ");
    Pot().StopPouring();
    Run(7);
    Steps.clear();
    Pot().AddCupToFill(2);
    Run(7);
    CHECK(Steps == "up pour2 down");
}
