/*
 * Builds small screens from XML text and checks how their components react to a platform, a screen
 * size, a difficulty or a call to appear. Each case sets its components up first, applies a state
 * and reads the result from transforms and images, and from the log where an error is expected.
 * Switching there and back shows that a state leaves no traces in the next one. The log is emptied
 * by each Take, so a check sees what was written since the last.
 */
#include "TestViews.h"
#include "engine/device/Device.h"
#include "engine/motion/SkeletonGraphic.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/common_ui/InOutAnimationEffect.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/common_ui/desktop/CanvasScalerDesktopAdapter.h"
#include "game/common_ui/desktop/DesktopAdapterGroup.h"
#include "game/common_ui/difficulty/DifficultyGradeViews.h"
#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"
#include "game/core/windows/CrutchCanvasScalerAdapter.h"

using Engine::Vector2;

// Templates are built by name, so the text is first added to the resources under that name. The
// new object is placed on the fixture's canvas.
static Ref<SceneObject> BuildFromText(const TestViews& screen, const std::string& name,
                                      const std::string& xml) {
    Engine::Resources::Shared().Add(name + ".xml", xml);
    return Engine::Templates().Build(name, screen.Canvas);
}

TEST_CASE_FIXTURE(TestViews, "A group of adapters switches a screen between phone and desktop") {
    // The bar has an entry for mobile and none for desktop in its position adapter, which provokes
    // the error checked below. The selector shows the bar on mobile and the logo on desktop,
    // although the bar starts inactive.
    const auto screen = BuildFromText(*this, "Adapted", R"(<object size="1000 1000">
        <DesktopAdapterGroup/>
        <object name="Logo">
            <PositionDesktopAdapter Transform="." MobilePosition="0 50" DesktopScalePosition="300 0"/>
            <ScaleDesktopAdapter Transform="." DesktopScale="2 2 1"/>
        </object>
        <object name="Area"><DesktopAdapterGameplayRect PlayArea="." DesktopPlayAreaSize="400 800"/></object>
        <object name="Bar" stretch="both" active="false">
            <StretchedPositionDesktopAdapter Transform=".">
                <Entries><item IsMobile="true" OffsetMin="10 10" OffsetMax="-10 -10"/></Entries>
            </StretchedPositionDesktopAdapter>
            <DesktopAdapterObjectSelector>
                <SelectorEntries><item IsMobile="true" Objects="."/><item Objects="../Logo"/></SelectorEntries>
            </DesktopAdapterObjectSelector>
        </object></object>)");
    const auto group = screen->GetComponent<DesktopAdapterGroup>();
    const auto logo = screen->Find("Logo"), area = screen->Find("Area"), bar = screen->Find("Bar");
    // The XML lists no adapters for this group, so they have to be gathered before the group can
    // apply anything.
    group->FindAllSubAdapters();

    // The current platform counts as mobile in this test, so the results match those entries
    // marked IsMobile.
    group->ApplyOnCurrentPlatform();
    CHECK((bar->IsActive() && !logo->IsActive() && logo->Transform.AnchoredPosition == Vector2{0, 50}));
    // The bar is stretched over its parent and drawn in by 10 on each side: 1000 - 10 - 10 = 980.
    // The area keeps its own 1000, since it has a size for desktop alone.
    CHECK(
        (area->Transform.GetSize() == Vector2{1000, 1000} && bar->Transform.GetSize() == Vector2{980, 980}));

    // False stands for desktop.
    group->ApplyAdapter(false);
    CHECK((!bar->IsActive() && logo->IsActive() && logo->Transform.LocalScale.X == 2));
    // With no desktop entry the bar keeps its 980 from before, and the error does not keep the
    // area from getting its 400 by 800.
    CHECK((area->Transform.GetSize() == Vector2{400, 800} && bar->Transform.GetSize() == Vector2{980, 980}));
    CHECK(Log.Take() == Texts{"Error: Can't find entry in desktop adapter on GO: Bar. Is mobile: False"});

    // Here the group names its adapter itself and the starter applies it, so the position is right
    // without a call from the test.
    const auto alone = BuildFromText(*this, "SelfAdapted", R"(<object>
        <DesktopAdapterAutoStarter DesktopAdapterGroup="."/><DesktopAdapterGroup SubAdapters="Logo"/>
        <object name="Logo"><PositionDesktopAdapter Transform="." MobilePosition="0 50"/></object></object>)");
    CHECK(alone->Find("Logo")->Transform.AnchoredPosition == Vector2{0, 50});
}

TEST_CASE_FIXTURE(TestViews, "A canvas keeps its width on a narrow screen, and its height on a wide one") {
    const auto canvas = Canvas->GetComponent<Engine::Canvas>();
    // This adapter acts when ApplyAdapter is called, whereas the other one sets the canvas anew
    // during a step of the world.
    const auto once = Canvas->AddComponent<CanvasScalerDesktopAdapter>();
    const auto always = Canvas->AddComponent<CrutchCanvasScalerAdapter>();
    once->Scaler = always->Scaler = canvas;
    once->TabletScale = 0.7f;
    // At 900 by 2000 both adapters choose 0, which keeps the width. At 1500 by 2000 the first sets
    // its TabletScale of 0.7, and the step that follows replaces it with 1.
    for (const auto& [width, isNarrow] : {std::pair{900, true}, {1500, false}}) {
        Engine::Device::Shared().Profile.Screen.Resize(width, 2000);
        once->ApplyAdapter(true);
        CHECK(canvas->MatchWidthOrHeight == (isNarrow ? 0 : 0.7f));
        World.Step();
        CHECK(canvas->MatchWidthOrHeight == (isNarrow ? 0 : 1));
    }
    // The screen is still 1500 by 2000. The height is read before another step, in which the
    // second adapter could change the match again.
    once->ApplyAdapter(false);
    CHECK(Canvas->Transform.GetSize().Y == doctest::Approx(2160));
}

TEST_CASE_FIXTURE(TestViews, "Views dress for a level's difficulty, and one that fails stops no other") {
    // Each variant is for Hard, so Normal shows what a view does when it finds no match. The bare
    // DifficultyGradeObjectView stands before the others and has nothing assigned.
    const auto sign = BuildFromText(*this, "Graded", R"(<object>
        <DifficultyGradeViewsGroup/>
        <DifficultyGradeObjectView/>
        <Image/>
        <DifficultyGradeView Image="."><Variants><item DifficultyGrade="Hard" Sprite="icons/star"/></Variants></DifficultyGradeView>
        <DifficultyGradeSizeView Transform="."><Variants><item DifficultyGrade="Hard" Size="70 80"/></Variants></DifficultyGradeSizeView>
        <object name="Text" position="5 5">
            <Text/>
            <DifficultyGradeColorTextView Text=".">
                <Variants><item DifficultyGrade="Hard" Color="#FF0000" PositionOffset="0 10"/></Variants>
            </DifficultyGradeColorTextView>
            <DifficultyGradeTextMaterialView Text=".">
                <Variants><item DifficultyGrade="Hard" Material="title"/></Variants>
            </DifficultyGradeTextMaterialView>
        </object>
        <object name="Flame">
            <DifficultyGradeOffsetView Transform="."><Variants><item DifficultyGrade="Hard" Position="9 0"/></Variants></DifficultyGradeOffsetView>
            <SkeletonGraphic Data="Widgets/Kitchen/FlameSkeleton"/><SkeletonGraphicsWrapper/>
            <DifficultyGradeAnimationView SkeletonGraphicsWrapper=".">
                <Variants><item DifficultyGrade="Hard" SkinName="kestrim" AnimationName="in"/></Variants>
            </DifficultyGradeAnimationView>
        </object></object>)");
    // Hard comes twice, with Normal between, to show that effects are undone and do not add up:
    // the text starts at 5, goes to 5 + 10 = 15, back to 5, and to 15 again rather than 25.
    for (const DifficultyGrade grade :
         {DifficultyGrade::Hard, DifficultyGrade::Normal, DifficultyGrade::Hard}) {
        const bool isHard = grade == DifficultyGrade::Hard;
        sign->GetComponent<DifficultyGradeViewsGroup>()->Setup(grade);
        // One view logs an error in each round, and the checks below prove that the remaining
        // views were still set up.
        CHECK(Log.Take().size() == 1);
        // Without a variant for the grade the image is switched off, the size is 0 and the flame
        // is hidden.
        CHECK(sign->GetComponent<Engine::Image>()->IsEnabled() == isHard);
        CHECK(sign->Transform.GetSize().X == (isHard ? 70 : 0));
        CHECK(sign->Find("Text")->Transform.AnchoredPosition.Y == (isHard ? 15 : 5));
        // With no variant the text gets the material that a default DifficultyMaterial holds, so
        // the comparison differs on Hard alone.
        CHECK((sign->Find("Text")->GetComponent<Engine::Text>()->Material != DifficultyMaterial().Material) ==
              isHard);
        CHECK(sign->Find("Flame")->IsActive() == isHard);
        CHECK(sign->Find("Flame")->Transform.GetLocalPosition().X == (isHard ? 9 : 0));
    }
}

TEST_CASE_FIXTURE(TestViews,
                  "An effect appears, idles by itself, and does not idle again once it is sent away") {
    const auto effect = Build<SkeletonGraphicsInOutEffect>("Level/FeastLight");
    // Lets the time pass first and then names the animation that is current at that moment.
    const auto playingAfter = [&](double seconds) {
        World.Run(seconds);
        return effect->Animation->Animation()->Skeleton().Current()->Name();
    };
    effect->Init();
    effect->PlayAppearAnimation();
    // The times add up: "in" still plays at 0.2 seconds, and by 0.6 the effect has gone over to
    // "idle" without a call.
    CHECK(playingAfter(0.2) == "in");
    CHECK(playingAfter(0.4) == "idle");
    // The effect is sent away while it is still appearing. Two seconds are longer than "in" takes,
    // so an idle left over from the first call would have replaced "out" by then.
    effect->PlayAppearAnimation();
    effect->PlayDisappearAnimation();
    CHECK(playingAfter(2) == "out");
}
