#pragma once

#include "engine/ui/widgets/Listeners.h"
#include "engine/ui/widgets/Selectable.h"

namespace Engine {

/// A value on a line from left to right, which the player drags, or which only shows how far something is.
class Slider : public Selectable, public IPointerDrag {
public:
    float MinValue = 0;
    float MaxValue = 1;
    bool WholeNumbers = false;
    /// Grows from the left edge of its parent. A filled image is filled instead.
    Ref<SceneObject> Fill;
    /// Stands at the value, between the edges of its parent.
    Ref<SceneObject> Handle;
    Listeners<float> Changed;

    float GetValue() const;
    void SetValue(float value);
    /// From 0 to 1.
    float GetNormalizedValue() const;
    void SetNormalizedValue(float share) { SetValue(MinValue + (MaxValue - MinValue) * share); }

    void OnEnable() override;
    void OnLateFrame() override { Show(); }
    void OnPointerDown(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override { Follow(event); }

private:
    void Show();
    void Follow(const PointerEvent& event);

    float _value = 0;
};

}  // namespace Engine
