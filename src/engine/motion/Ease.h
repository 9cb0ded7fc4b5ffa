#pragma once

#include <memory>

#include "engine/motion/Curve.h"

namespace Engine {

/// How a motion spends its time: the share of the way that is done after a share of the time. Some eases
/// leave the way at its ends and come back. Whoever names none gets OutQuad. As text: "InOutSine", or the
/// text of a curve.
class Ease {
public:
    enum Kind : int32_t {
        Linear,
        InSine,
        OutSine,
        InOutSine,
        InQuad,
        OutQuad,
        InOutQuad,
        InCubic,
        OutCubic,
        InOutCubic,
        InQuart,
        OutQuart,
        InOutQuart,
        InQuint,
        OutQuint,
        InOutQuint,
        InExpo,
        OutExpo,
        InOutExpo,
        InCirc,
        OutCirc,
        InOutCirc,
        InBack,
        OutBack,
        InOutBack,
        InElastic,
        OutElastic,
        InOutElastic,
        InBounce,
        OutBounce,
        InOutBounce,
    };

    Ease(Kind kind = OutQuad) : _kind(kind) {}
    /// The curve over the times from 0 to 1.
    Ease(Curve curve) : _curve(std::make_shared<const Curve>(std::move(curve))) {}

    float At(float time) const;

    static std::optional<Ease> Parse(std::string_view text);
    std::string ToString() const;

private:
    Kind _kind = Linear;
    std::shared_ptr<const Curve> _curve;
};

}  // namespace Engine
