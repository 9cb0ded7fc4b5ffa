#pragma once

#include <optional>

#include "engine/ui/layout/LayoutController.h"

namespace Engine {

class SceneObject;

/// Gives its own object a size.
class Fitter : public LayoutController {
public:
    /// Nothing for an axis that it leaves alone.
    virtual std::optional<float> SizeOn(Axis axis) const = 0;

    /// What the object's fitter is about to make of it; without one, the size that it has.
    static float SizeOf(const SceneObject& object, Axis axis);

private:
    void Arrange(Axis axis) final;
    bool SizesOwnObject() const final { return true; }
};

enum class FitMode : int32_t { Free, Min, Preferred };

/// Makes its object as large as what it holds wants it to be.
class ContentSizeFitter final : public Fitter {
public:
    FitMode HorizontalFit = FitMode::Free;
    FitMode VerticalFit = FitMode::Free;

    std::optional<float> SizeOn(Axis axis) const override;
};

enum class AspectMode : int32_t { WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };

/// Keeps its object's width and height in proportion.
class AspectFitter final : public Fitter {
public:
    /// Width by height.
    float AspectRatio = 1;
    AspectMode Mode = AspectMode::WidthControlsHeight;

    std::optional<float> SizeOn(Axis axis) const override;
};

}  // namespace Engine
