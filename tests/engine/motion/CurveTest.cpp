/*
 * Checks curves and eases against known values. Curves are parsed from keys split by semicolons,
 * each with a time and a value and optionally two slopes. Eases are parsed by name or from such
 * keys.
 */
#include <doctest/doctest.h>

#include "engine/motion/Ease.h"
#include "runtime/Describe.h"

using namespace Engine;
using doctest::Approx;

TEST_CASE("a curve passes through its keys and stands still outside them") {
    const struct {
        const char* Text;
        float Time, Value;
    } cases[] = {
        {"0 0; 1 10", 0.25f, 2.5f},
        {"0 0; 1 10", -1, 0},
        {"0 0; 1 10", 7, 10},
        {"0 0 0 0; 1 10 0 0", 0.25f, 1.5625f},
        {"0 0 0 0; 1 10 0 0", 0.5f, 5},
        {"0 0 2 2; 2 0 -2 -2", 1, 1},
        {"0 1; 0.5 1; 0.5 3; 1 3", 0.49f, 1},
        {"0 1; 0.5 1; 0.5 3; 1 3", 0.5f, 3},
        {"0 4", 0.3f, 4},
        {"", 0.3f, 0},
    };
    // Flat slopes give 10 * (3 * 0.25² - 2 * 0.25³) = 1.5625 at a quarter. Of two keys at the same
    // time the later one counts from that moment on, which makes a step. Without keys the value is
    // 0.
    for (const auto& c : cases) {
        CAPTURE(c.Text);
        CAPTURE(c.Time);
        const std::optional<Curve> curve = Curve::Parse(c.Text);
        REQUIRE(curve);
        CHECK(curve->At(c.Time) == Approx(c.Value));
        // Writing a curve out and reading it back must not change it.
        CHECK(Curve::Parse(curve->ToString())->At(c.Time) == Approx(c.Value));
    }
    // A key needs two or four numbers, and times must not run backwards.
    for (const char* wrong : {"0", "0 1 2", "1 0; 0 1", "0 x", "0 1 2 3 4"}) {
        CAPTURE(wrong);
        CHECK_FALSE(Curve::Parse(wrong));
    }
}

TEST_CASE("eases lead from 0 to 1 on their own ways") {
    const struct {
        const char* Name;
        float Quarter, Half;
    } cases[] = {
        {"Linear", 0.25f, 0.5f},         {"InSine", 0.0761f, 0.2929f},   {"OutSine", 0.3827f, 0.7071f},
        {"InOutSine", 0.1464f, 0.5f},    {"InQuad", 0.0625f, 0.25f},     {"OutQuad", 0.4375f, 0.75f},
        {"InOutQuad", 0.125f, 0.5f},     {"OutCubic", 0.5781f, 0.875f},  {"InQuart", 0.0039f, 0.0625f},
        {"InQuint", 0.001f, 0.0313f},    {"OutExpo", 0.8232f, 0.9688f},  {"OutCirc", 0.6614f, 0.866f},
        {"OutBack", 0.8174f, 1.0877f},   {"InBack", -0.0641f, -0.0877f}, {"OutElastic", 0.9116f, 1.0156f},
        {"OutBounce", 0.4727f, 0.7656f}, {"InOutBounce", 0.1172f, 0.5f}, {"InOutBack", -0.0997f, 0.5f},
    };
    for (const auto& c : cases) {
        CAPTURE(c.Name);
        const std::optional<Ease> ease = Ease::Parse(c.Name);
        REQUIRE(ease);
        CHECK(ease->ToString() == c.Name);
        CHECK(ease->At(0.25f) == Approx(c.Quarter).epsilon(0.002));
        CHECK(ease->At(0.5f) == Approx(c.Half).epsilon(0.002));
    }
    for (const Runtime::EnumMember& kind : Runtime::TypeOf<Ease::Kind>().EnumMembers) {
        CAPTURE(kind.Name);
        const Ease ease(static_cast<Ease::Kind>(kind.Value));
        CHECK(ease.At(0) == 0);
        CHECK(ease.At(1) == 1);
        float jump = 0;  // at the seams of the two-way forms, say
        for (float time = 0; time < 1; time += 0.001f)
            jump = std::max(jump, std::abs(ease.At(time + 0.001f) - ease.At(time)));
        // The limit leaves room for steep but unbroken starts: OutCirc rises by sqrt(1 - 0.999²),
        // about 0.045, in its first step.
        CHECK(jump < 0.05f);
    }
    CHECK(Ease().ToString() == "OutQuad");
    // An ease given by keys keeps their values, so it need not start at 0.
    CHECK(Ease::Parse("0 1; 1 1")->At(0) == 1);
    CHECK_FALSE(Ease::Parse("OutSide"));
}
