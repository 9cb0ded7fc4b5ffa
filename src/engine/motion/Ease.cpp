/*
 * Maps a share of time to a share of the way, by a named formula or by a curve of one's own. At
 * reduces a named kind to the slow-starting form of its family and mirrors or halves that, so In
 * holds one formula for each family. The text form tries the names first and then a curve.
 */
#include "engine/motion/Ease.h"

#include <cmath>
#include <numbers>

#include "runtime/Describe.h"

namespace Engine {

// At counts on the order of the kinds: after Linear, each family stands as In, Out, InOut.
DESCRIBE_ENUM(Ease::Kind, "Engine.Ease.Kind", Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad,
              InCubic, OutCubic, InOutCubic, InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint,
              InExpo, OutExpo, InOutExpo, InCirc, OutCirc, InOutCirc, InBack, OutBack, InOutBack, InElastic,
              OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce)
static const Runtime::ValueRegistration<Ease> easeRegistration("Engine.Ease");

static constexpr float pi = std::numbers::pi_v<float>;

/// A ball that falls, and jumps up three times, each time less high.
static float Bounce(float t) {
    // This is 2.75 squared, so the first fall reaches 1 at t = 1 / 2.75. The jumps then turn at
    // 0.75, 0.9375 and 0.984375, which is 1/4, 1/16 and 1/64 away from the end.
    constexpr float steepness = 7.5625f;
    if (t < 1 / 2.75f) return steepness * t * t;
    for (const auto& [end, middle, depth] :
         {std::tuple{2 / 2.75f, 1.5f / 2.75f, 0.75f}, {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}}) {
        if (t < end) return steepness * (t - middle) * (t - middle) + depth;
    }
    t -= 2.625f / 2.75f;
    return steepness * t * t + 0.984375f;
}

/// Each family of eases comes from the form that begins slowly. Those that go both ways swing wider there.
static float In(Ease::Kind kind, float t, bool bothWays) {
    switch (kind) {
        case Ease::InSine:
            return 1 - std::cos(t * pi / 2);
        case Ease::InQuad:
            return t * t;
        case Ease::InCubic:
            return t * t * t;
        case Ease::InQuart:
            return t * t * t * t;
        case Ease::InQuint:
            return t * t * t * t * t;
        case Ease::InExpo:
            return std::exp2(10 * (t - 1));
        case Ease::InCirc:
            return 1 - std::sqrt(1 - t * t);
        case Ease::InBack: {
            // The smaller number dips about 0.1 below the start. The larger dips about 0.2, which
            // At halves, so both ways also swing by about 0.1.
            const float overshoot = bothWays ? 2.5949095f : 1.70158f;
            return t * t * ((overshoot + 1) * t - overshoot);
        }
        case Ease::InElastic: {
            const float period = bothWays ? 0.45f : 0.3f;
            return -std::exp2(10 * (t - 1)) * std::sin((t - 1 - period / 4) * 2 * pi / period);
        }
        case Ease::InBounce:
            return 1 - Bounce(1 - t);
        default:
            return t;
    }
}

float Ease::At(float time) const {
    if (_curve) return _curve->At(time);
    // The ends are set exactly, since some formulas miss them: InExpo gives about 0.001 at 0. A
    // curve is asked before this and may begin and end anywhere.
    if (time <= 0) return 0;
    if (time >= 1) return 1;
    if (_kind == Linear) return time;

    // OutCubic is 8: (8 - 1) % 3 = 1, and 8 - 1 = 7 is InCubic. InOutQuad is 6, has form 2 and
    // leads to InQuad, 4; at 0.25 it gives 0.5 * 0.5 / 2 = 0.125.
    const int form = (_kind - InSine) % 3;
    const auto in = static_cast<Kind>(_kind - form);
    if (form == 0) return In(in, time, false);
    if (form == 1) return 1 - In(in, 1 - time, false);
    return time < 0.5f ? In(in, 2 * time, true) / 2 : 1 - In(in, 2 - 2 * time, true) / 2;
}

std::optional<Ease> Ease::Parse(std::string_view text) {
    if (const auto kind = Runtime::TypeOf<Kind>().EnumValue(text)) return Ease(static_cast<Kind>(*kind));
    std::optional<Curve> curve = Curve::Parse(text);
    // A text without keys parses as a curve, but would hold the motion at 0, so it is no ease.
    if (!curve || curve->Keys().empty()) return {};
    return Ease(*std::move(curve));
}

std::string Ease::ToString() const {
    return _curve ? _curve->ToString() : *Runtime::TypeOf<Kind>().EnumName(_kind);
}

}  // namespace Engine
