/*
 * Checks how interface parts are measured and drawn: a text copied into several layers, a widget
 * scaled to the screen, the anchors of the safe area and the triangles of flat meshes. The
 * component cases change fields, step the world and then read the scene objects, because the
 * layers and the scale follow such changes on a step. The anchors and meshes come from static
 * functions and need no world. Device settings are shared by the whole process, so the case that
 * changes them puts them back.
 */
#include <doctest/doctest.h>

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/input/TestScreen.h"
#include "engine/text/Fonts.h"
#include "engine/ui/Text.h"
#include "engine/ui/layout/Layout.h"
#include "game/common_ui/MeshGenerationUtility.h"
#include "game/common_ui/MultilayerText.h"
#include "game/common_ui/SafeRectangle.h"
#include "game/common_ui/UIScaler.h"

using namespace Rerorod;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector2;

TEST_CASE("a text is drawn in layers") {
    TestScreen screen;
    const auto object = SceneObject::Create("Title", screen.Canvas);
    object->Transform.SetSize({400, 100});
    const auto base = object->AddComponent<Engine::Text>();
    base->Font = TestFont();
    base->Value = "Soup";
    // Measured before the layers exist and while the text is still "Soup", so that the width after
    // the change to a longer word and font size 50 has something to be compared with.
    const Vector2 size = base->PreferredSize();
    const auto title = object->AddComponent<MultilayerText>();
    // The layers appear while the component is being added, without a step; a fresh component
    // starts with five of them.
    CHECK(object->ChildCount() == 5);

    title->Layers.resize(2);
    title->Layers[1].Offset = {3, 4};
    // The gradient is optional. Layer 1 gets one here and layer 0 stays without, which shows below
    // that layers do not share their faces.
    title->Layers[1].Face.Gradient.emplace().TopLeft = {1, 0, 0, 1};
    base->Value = "Salad";
    base->FontSize = 50;
    screen.World.Step();
    REQUIRE(object->ChildCount() == 2);
    CHECK(object->Child(1)->Name == "[TextLayer]_1");
    CHECK(title->Texts[1]->Value == "Salad");
    CHECK(title->Texts[1]->FontSize == 50);
    CHECK(title->Texts[1]->Gradient->TopLeft == Engine::Color{1, 0, 0, 1});
    CHECK_FALSE(title->Texts[0]->Gradient);
    CHECK(title->Texts[1]->Owner().Transform.GetLocalPosition() == Engine::Vector3{3, 4});
    // The base text stays as the source of value and font size but becomes fully transparent,
    // otherwise it would show through beneath its layers.
    CHECK(base->Tint().A == 0);
    CHECK(Engine::Layout::SizeOf(*object, Engine::Axis::X).Preferred > size.X);

    // A preset wins over the layer's own gradient: the red corner set above gives way to the
    // default colours of the preset.
    title->Layers[1].Face.ColorGradientPreset = std::make_shared<Engine::ColorGradient>();
    screen.World.Step();
    CHECK(title->Texts[1]->Gradient == Engine::ColorGradient());

    // A copy has layers of its own; one that was lost comes back.
    const auto copy = object->Copy(screen.Canvas);
    // Destroys a child behind the component's back. The next step must notice the gap and build
    // that layer again, while the layers of the original keep "Salad".
    copy->GetComponent<MultilayerText>()->Texts.at(0)->Owner().Destroy();
    copy->GetComponent<Engine::Text>()->Value = "Stew";
    screen.World.Step();
    CHECK(copy->ChildCount() == 2);
    CHECK(copy->GetComponent<MultilayerText>()->Texts.at(1)->Value == "Stew");
    CHECK(title->Texts[1]->Value == "Salad");

    // Switching off takes effect at once, with no step: the children go and the base text gets its
    // alpha back. With an empty layer list it must stay visible after switching on, or nothing
    // would be drawn.
    title->SetEnabled(false);
    CHECK(object->ChildCount() == 0);
    CHECK(base->Tint().A == 1);
    title->Layers.clear();
    title->SetEnabled(true);
    CHECK(base->Tint().A == 1);
}

TEST_CASE("a widget grows with the proportions of the screen") {
    TestScreen screen;  // 1080 x 2340
    struct Case {
        Vector2 Reference;
        ScreenMatchModeType Mode;
        float Match;
        double Scale;
    };
    // For the reference 1080 x 1170 the scale lies between 0.5 and 1. Match 0 gives 0.5, match 0.5
    // gives 0.5 + 0.5 * 0.5 = 0.75, and match 9 ends at 1, so the match is limited. Expand takes
    // the larger end and Shrink the smaller; for 1080 x 4680 these are 2 and 1. The last row would
    // come out far smaller and is held at 0.01.
    const std::vector<Case> cases{
        {{1080, 1170}, ScreenMatchModeType::MatchWidthOrHeight, 0, 0.5},
        {{1080, 1170}, ScreenMatchModeType::MatchWidthOrHeight, 0.5f, 0.75},
        {{1080, 1170}, ScreenMatchModeType::MatchWidthOrHeight, 9, 1},
        {{1080, 1170}, ScreenMatchModeType::Expand, 0, 1},
        {{1080, 1170}, ScreenMatchModeType::Shrink, 0, 0.5},
        {{1080, 4680}, ScreenMatchModeType::Expand, 0, 2},
        {{1080, 4680}, ScreenMatchModeType::Shrink, 0, 1},
        {{1000000, 1}, ScreenMatchModeType::Shrink, 0, 0.01},
    };
    const auto scaler = screen.Add("Widget", {0, 0, 10, 10})->AddComponent<UIScaler>();
    for (const Case& test : cases) {
        CAPTURE(test.Reference.ToString());
        scaler->ReferenceResolution = test.Reference;
        scaler->ScreenMatchMode = test.Mode;
        scaler->MatchWidthOrHeight = test.Match;
        screen.World.Step();
        CHECK(scaler->Owner().Transform.LocalScale.X == doctest::Approx(test.Scale));
    }

    scaler->SetScaleFactor(-3);
    CHECK(scaler->ScaleFactor == 0.01f);
    // The setter moves a component too close to zero out to 0.00001 and keeps its sign, so that
    // nothing is divided by zero. Negative zero counts as positive, and larger values such as -4
    // pass unchanged.
    const std::pair<Vector2, Vector2> references[] = {{{0, -0.f}, {0.00001f, 0.00001f}},
                                                      {{-0.000001f, 0.000001f}, {-0.00001f, 0.00001f}},
                                                      {{-4, 3}, {-4, 3}}};
    for (const auto& [given, kept] : references) {
        scaler->SetReferenceResolution(given);
        CHECK(scaler->ReferenceResolution == kept);
    }
}

TEST_CASE("the safe part of the screen") {
    Engine::Device::Shared().Profile.Screen = {
        .Width = 1000, .Height = 2000, .SafeArea = {0, 100, 900, 1700}};
    const Engine::Rect screen = SafeRectangle::FullScreen(), safe = SafeRectangle::SafeScreen();
    // Anchors are shares of the full screen. The lower edge is 100 / 2000 = 0.05; the upper corner
    // is 900 / 1000 = 0.9 and (100 + 1700) / 2000 = 0.9.
    CHECK(SafeRectangle::GetMinAnchor(screen, safe) == Vector2{0, 0.05f});
    CHECK(SafeRectangle::GetMaxAnchor(screen, safe) == Vector2{0.9f, 0.9f});
    Engine::Device::Shared() = Engine::Device();
}

TEST_CASE("flat shapes cover their area") {
    // Adds up half the cross product of two sides for each index triple. The absolute value makes
    // the winding irrelevant, and triangles that overlap would be counted twice and make the sum
    // too large.
    const auto area = [](const Engine::Mesh& mesh) {
        double sum = 0;
        for (size_t i = 0; i < mesh.Indices.size(); i += 3) {
            const auto at = [&](size_t corner) {
                return mesh.Vertices.at(mesh.Indices.at(i + corner)).Position;
            };
            const Vector2 a = at(1) - at(0), b = at(2) - at(0);
            sum += std::abs(static_cast<double>(a.X * b.Y - a.Y * b.X)) / 2;
        }
        return sum;
    };
    // Twenty triangles of sin(18°) / 2 give about 3.09; the tolerance used below is tight enough
    // to tell this from the 3.14 of a true circle.
    const double circle = 3.09;  // of radius 1, with 20 corners
    CHECK(area(MeshGenerationUtility::RectangleMesh({3, 2})) == doctest::Approx(6));
    CHECK(area(MeshGenerationUtility::SphereMesh(1)) == doctest::Approx(circle).epsilon(0.001));
    // Two half circles of radius 1 make one circle, and the straight middle is (5 - 2) * 2 = 6.
    CHECK(area(MeshGenerationUtility::CapsuleMesh({5, 2}, CapsuleDirection::Horizontal)) ==
          doctest::Approx(circle + 6).epsilon(0.001));
    CHECK(area(MeshGenerationUtility::CapsuleMesh({2, 5}, CapsuleDirection::Vertical)) ==
          doctest::Approx(circle + 6).epsilon(0.001));
    // Lower than it is wide, so no straight part is left: the result is a circle with the width as
    // its diameter, not a shape of negative length.
    CHECK(area(MeshGenerationUtility::CapsuleMesh({2, 1}, CapsuleDirection::Vertical)) ==
          doctest::Approx(circle).epsilon(0.001));

    // A 3 x 3 square less a notch of 1 x 2, hence 7. The notch makes it concave: a plain fan from
    // the first corner would sum to 11. The corners are then reversed because either direction
    // must work.
    std::vector<Vector2> horseshoe = {{0, 0}, {3, 0}, {3, 3}, {2, 3}, {2, 1}, {1, 1}, {1, 3}, {0, 3}};
    CHECK(area(MeshGenerationUtility::PolygonMesh(horseshoe)) == doctest::Approx(7));
    std::ranges::reverse(horseshoe);
    CHECK(area(MeshGenerationUtility::PolygonMesh(horseshoe)) == doctest::Approx(7));
}
