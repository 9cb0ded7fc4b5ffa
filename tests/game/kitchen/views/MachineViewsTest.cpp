#include "Workshop.h"
#include "engine/motion/ParticleSystem.h"
#include "engine/ui/Image.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/places/PlaceGroup.h"
#include "game/kitchen/places/TapListener.h"
#include "game/kitchen/views/effects/BlinkingAnimation.h"
#include "game/kitchen/views/effects/UpgradeLooks.h"

TEST_CASE_FIXTURE(Workshop, "A machine's animation runs from its delay to the end of the last cooking") {
    Build(R"(<object name="A">PAN</object><object name="B">PAN</object>
             <SkeletonRenderer Data="rig" Animation="long" IsLooping="false"/><SkeletonAnimationWrapper/>
             <RerorodAnimation RerorodPlaces="A, B" Animation="." AdaptiveAnimationSpeed="true" DelayBeforePlayingAnim="2"/>
             <object name="Lamp"><SpriteRenderer/>
                 <RerorodStageDependentView RerorodPlaces="../B" ChangeAfterRerorodAnimation="true" RerorodAnimation=".."><LevelSprites><item Idle="off" Rerorod="on"/></LevelSprites></RerorodStageDependentView>
             </object>)");
    const auto after = [&](double seconds) {
        Run(seconds);
        return Playing(".");
    };
    SUBCASE("with two places and a pause") {
        Cook("A");
        CHECK(after(1) == "long 0.0");
        Cook("B");
        CHECK(after(1.5) == "long 0.5");
        Pause(true);
        CHECK(after(0.5) == "long 0.5");
        Pause(false);
        CHECK(after(1.2) == "long 1.7");
        CHECK(Picture("Lamp") == "off");
        CHECK(after(0.5) == "long 2.0");
        CHECK(Picture("Lamp") == "on");
        CHECK(after(1.5) == "long 0.0");
    }
    SUBCASE("a stop within the delay ends the delay too") {
        Cook("A");
        Run(1);
        Get<FoodPlace>("A").FreePlace(true);
        CHECK(after(2) == "long 0.0");
    }
    SUBCASE("a machine that takes no time leaves its pace alone") {
        Cook("A", "Flash");
        CHECK(Get<SkeletonAnimationWrapper>().PlayingTimeScale() == 1);
    }
    SUBCASE("after the booster that cooks at once it rests") {
        QL::EventManager::Fire(BoosterInstantRerorod{});
        Cook("A");
        CHECK(after(3) == "long 0.0");
    }
}

TEST_CASE_FIXTURE(Workshop, "A switching machine fits each state's animations into that state's time") {
    const std::string stretched = R"(LevelInAnimation="in" LevelAnimations="work" LevelOutAnimations="out">
                                     <LevelAdaptiveAnimations><item AnimationNames="work"/></LevelAdaptiveAnimations>)";
    Build(R"(PAN RIG<RerorodSwitchAnimation RerorodPlaces="." Animation="." Upgrade="paint"
                    IgnoreEmptyVariantLevelInAnimationsOnInit="true" IgnoreEmptyVariantLevelInAnimationsAfterBurnt="true">
                 <EmptyVariant LevelSkins="default" LevelInAnimation="in" LevelAnimations="long"/>
                 <RawVariant LevelSkins="red" )" +
          stretched + R"(</RawVariant>
                 <ReadyVariant LevelSkins="green" )" +
          stretched + R"(</ReadyVariant>
                 <BurntVariant LevelSkins="blue" LevelAnimations="out"/>
             </RerorodSwitchAnimation>)");
    CHECK(Playing(".") == "long 0.0");
    Cook(".");
    for (const char* expected : {"in 0.8", "work 0.3", "work 0.7", "out 0.2"}) {
        Run(0.8);
        CHECK(Playing(".") == expected);
    }
    // Two seconds do not even hold what is not stretched, so all of it is hurried.
    Run(0.82 + 1);
    CHECK(Playing(".") == "work 0.5");
    CHECK(Rig(".").SkinName() == "green");

    Get<BaseRerorodPlace>().FinishRerorod({FoodModel("TeaBurnt")});
    CHECK(Rig(".").SkinName() == "blue");
    for (const char* expected : {"long 0.0", "in 0.0"}) {
        Get<FoodPlace>().FreePlace(true);
        CHECK(Playing(".") == expected);
    }
    Cook(".", "Flash");
    CHECK(Get<SkeletonAnimationWrapper>().PlayingTimeScale() == 1);
}

TEST_CASE_FIXTURE(Workshop, "A switching machine takes the pace of its last state no further") {
    Build(R"(PAN RIG<RerorodSwitchAnimation RerorodPlaces="." Animation="." Upgrade="paint">
                 <RawVariant LevelSkins="red" LevelAnimations="long" AdaptiveAnimationSpeed="true"/>
                 <ReadyVariant LevelSkins="green" LevelAnimations="work">
                     <LevelAdaptiveAnimations><item AnimationNames="work"/></LevelAdaptiveAnimations>
                 </ReadyVariant>
             </RerorodSwitchAnimation>)");
    Cook(".");
    Run(2);
    CHECK(Playing(".") == "long 1.0");
    Run(2.02 + 1);
    CHECK(Playing(".") == "work 0.5");
}

TEST_CASE_FIXTURE(Workshop, "Pictures, steam and smoke follow a pan") {
    Build(R"(PAN<SpriteRenderer/>
             <object name="Steam"><ParticleRenderer IsLooping="true"/></object>
             <object name="Smoke"><ParticleRenderer IsLooping="true"/></object>
             <RerorodStageDependentView RerorodPlaces="."><LevelSprites><item Idle="off" Rerorod="on"/></LevelSprites></RerorodStageDependentView>
             <RerorodStageDependentParticleSystemView RerorodPlace="." RerorodParticleSystem="Steam" BurningParticleSystem="Smoke"/>)");
    const auto look = [&] {
        std::string text = Picture(".");
        for (const std::string effect : {"Steam", "Smoke"})
            text += Get<Engine::ParticleSystem>(effect).IsPlaying() ? " " + effect : "";
        return text;
    };
    CHECK(look() == "off");
    Cook(".");
    CHECK(look() == "on Steam");
    Run(4.1);
    CHECK(look() == "off Steam");
    Get<BaseRerorodPlace>().FinishRerorod({FoodModel("TeaBurnt")});
    CHECK(look() == "off Smoke");
    Get<FoodPlace>().FreePlace(true);
    CHECK(look() == "off");
}

TEST_CASE_FIXTURE(Workshop, "A cut moves the blade, marks the side that faces it, and lets pieces fall") {
    const auto build = [&](const std::string& upgrade) {
        const std::string side =
            R"(<SkeletonRenderer Data="rig" Animation="long"/><SkeletonAnimationWrapper/>)";
        Build(R"(<TapListener/><PlaceGroup/><FoodProvider AutoFill="false"/>
                 <AutoCuttingMechanic MachineName="Stove" TapListener="." ReadyPlaces="." FoodProvider="." ReadyFoodName="TeaReady"
                                      FoodProviderUpgrade=")" +
              upgrade + R"("/>
                 <object name="Blade">RIG</object><object name="Piece" active="false">RIG</object>
                 <object name="Front">)" +
              side + R"(</object><object name="Back">)" + side + R"(</object>
                 <object name="Floor" position="0 -500"/>
                 <object name="Cutter"><AutoCuttingAnimationView AutoCuttingMechanic=".." CutterUpgrade="paint" CutterSkeletonAnimation="../Blade"
                     CutMarksAnimation="../Front, ../Back" CutMarksSkinAmount="2" CutMarksEmptySkinName="default"
                     CutMarksInitialAppearanceDelay="0.2" CutMarksAnimationStartDelay="1" CutPartsSwitchInterval="9"
                     PieceTemplate="../Piece" PieceSkinNames="blue" PieceFallAnimationName="out"
                     PieceStartFallingTransform="." PieceFallTargetTransform="../Floor">
                     <CutterAnimations><item AnimationWork="long"/></CutterAnimations>
                     <CutMarksSkins><item SkinNames="red, green"/><item SkinNames="blue"/></CutMarksSkins>
                 </AutoCuttingAnimationView></object>)");
    };
    const auto falling = [&] {
        return Root->Find("Cutter")->GetComponentsInChildren<SkeletonAnimationWrapper>();
    };
    SUBCASE("from start to end") {
        build("stove");
        CHECK(Playing("Back") == "long 1.2");
        Get<TapListener>().Tap();
        Run(1);
        CHECK(Playing("Blade") == "long 0.5");
        CHECK(Rig("Front").SkinName() == "red");
        Run(1);
        CHECK(Rig("Front").SkinName() == "");
        Run(2.2);
        CHECK(Rig("Front").SkinName() == "green");
        CHECK(falling().empty());
        Run(4);
        const auto pieces = falling();
        CHECK(pieces.size() == 3);
        Run(1);
        CHECK(falling().empty());
        for (const auto& piece : pieces)
            CHECK(std::abs(piece->Owner().Transform.GetPosition().Y + 500) <= 100);

        Pause(true);
        Get<TapListener>().Tap();
        Run(3);
        CHECK(Rig("Back").SkinName() == "blue");
    }
    SUBCASE("without any time, and beyond the blade's levels") {
        PaintLevel(1);
        build("flash");
        CHECK(TakeErrors() ==
              Texts{"Error: [AnimationCuttingView] Unsupported cutter level '1' for upgrade 'paint'."});
        Get<TapListener>().Tap();
        Run(0.1);
        CHECK(Playing("Blade") == "long 1.0");
        CHECK(falling().size() == 3);
    }
}

TEST_CASE_FIXTURE(Workshop, "Food rides the belt and queues up at its end") {
    std::string pieces;
    for (const std::string name : {"1", "2", "3"})
        pieces += R"(<object name="Plate)" + name + R"("><FoodPlace/></object><object name="Piece)" + name +
                  R"(">RIG<ConveyorFood AnimationWrapper="."/></object>)";
    Build(
        pieces +
        R"(<object name="Pan">PAN</object><object name="End" position="1000 0"/>RIG<PlaceGroup AllPlaces="Plate1, Plate2, Plate3"/>
          <ConveyorAnimation ConveyorAnimationWrapper="." RerorodPlace="Pan" ReadyPlaces="." StartPoint="." EndPoint="End"
                             FoodViews="Piece1, Piece2" FoodLayer="UI" StartFoodOrder="10" ConveyorSpeedFactor="1"/>)");
    const auto beltSpeed = [&] { return Get<Engine::SkeletonGraphic>().TimeScale; };
    const auto x = [&](const char* piece) { return Approx(At(piece).GetPosition().X).epsilon(0.03); };
    CHECK(Get<SkeletonAnimationWrapper>().PlayingTimeScale() == 1);  // the pan has no time yet
    Get<BaseRerorodPlace>("Pan").Setup(MachineModel("Stove"));
    Get<PlaceGroup>().Setup(MachineModel("Stove"));
    Get<PlaceGroup>().TryFillEmpty(FoodModel("TeaReady"), 3);
    CHECK(TakeErrors() == Texts{"Error: Not enough food views for conveyor."});
    CHECK(Get<Engine::SkeletonRenderer>("Piece2").SortingOrder == 11);
    Run(1);
    CHECK(x("Piece1") == 250);
    CHECK(beltSpeed() == 0.25f);
    Cook("Pan");
    Run(4);
    CHECK(x("Piece1") == 250);
    CHECK(beltSpeed() == 0);
    Run(4);
    CHECK(x("Piece1") == 1000);
    CHECK(x("Piece2") == 900);
    CHECK(beltSpeed() == 0);
    Get<FoodPlace>("Plate1").FreePlace(true);
    Run(1);
    CHECK(!IsShown("Piece1"));
    CHECK(x("Piece2") == 1000);
}

TEST_CASE_FIXTURE(Workshop, "Furniture takes the look of its upgrade's level") {
    PaintLevel(2);
    Build(
        R"(<object name="Jar"><SpriteRenderer/><UpgradeSpritePresenter Upgrade="paint" LevelSprites="a, b"/></object>
             <object name="Cup"><SpriteRenderer/><SpriteByUpgradeSelector Upgrade="paint" LevelSprites="a, b, c, d"/></object>
             <object name="Old"/><object name="New" active="false" position="1 1"/>
             <UpgradeDependentSceneObjectActivator Upgrade="paint" Objects="Old, New"/>
             <ObjectOffsetByLevel UpgradeModel="paint" ObjectRect="New">
                 <OffsetRules><item UpgradeLevel="1" ObjectOffset="9 9"/><item UpgradeLevel="2" ObjectOffset="0 20"/></OffsetRules>
             </ObjectOffsetByLevel>)");
    Run(Frame);
    CHECK(Picture("Jar") == "b");
    CHECK(Picture("Cup") == "c");
    CHECK((IsShown("New") && !IsShown("Old")));
    CHECK(At("New").GetLocalPosition() == Vector3(1, 21));
    Get<UpgradeSpritePresenter>("Jar").ChangeUpgrade();
    CHECK(Picture("Jar") == "a");
}

TEST_CASE_FIXTURE(Workshop,
                  "A wall grows to its canvas, a tap is felt, and a blink that was cut short begins anew") {
    Build(R"(<object name="Canvas" size="100 1920"><Canvas Space="World"/>
                 <object name="Wall" size="50 1600"><Image/><BackgroundSetter BackRenderer="." TableRenderer="Table" BackSprite="a" TableSprite="b"/>
                     <object name="Table"><Image/></object>
                 </object>
             </object>
             <TapListener/><InteractionScaler TapListener="." ScalingItemsTransform="Lamp"/>
             <object name="Lamp"><SpriteRenderer/><BlinkingAnimation TargetSprite="."/></object>)");
    const float& alpha = Get<Engine::SpriteRenderer>("Lamp").Color.A;
    Get<TapListener>().Tap();
    CHECK(At("Lamp").LocalScale.X == 0.95f);
    Run(1);
    CHECK(At("Lamp").LocalScale.X == 1);
    CHECK(At("Canvas/Wall").GetSize() == Engine::Vector2{50, 1920});
    CHECK(Get<Engine::Image>("Canvas/Wall/Table").Sprite->Name == "b");
    CHECK(alpha < 0.01f);
    Get<BlinkingAnimation>("Lamp").SetEnabled(false);
    Get<BlinkingAnimation>("Lamp").SetEnabled(true);
    Run(2);
    CHECK(alpha > 0.99f);
}
