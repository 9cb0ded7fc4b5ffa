#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"

namespace Rerorod {

enum class ScreenMatchModeType : int32_t { MatchWidthOrHeight, Expand, Shrink };

/// Scales one widget with the proportions of the screen: on one that is twice as wide for its height as the
/// reference, the widget is twice as large.
class UIScaler : public Engine::Component {
public:
    Engine::Vector2 ReferenceResolution{800, 600};
    /// Expand never makes the widget smaller than it is, Shrink never larger.
    ScreenMatchModeType ScreenMatchMode{};
    /// From 0, which follows the screen, to 1, which leaves the widget as it is.
    float MatchWidthOrHeight = 0;

    /// The last one that was applied.
    float ScaleFactor = 1;

    /// At least a hundredth.
    void SetScaleFactor(float value);
    /// Keeps both sides apart from 0.
    void SetReferenceResolution(Engine::Vector2 value);
    void HandleUiElementScale();

    void OnEnable() override { HandleUiElementScale(); }
    void OnLateFrame() override { HandleUiElementScale(); }
};

}  // namespace Rerorod
