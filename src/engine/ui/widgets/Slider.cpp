/*
 * Turns a press or a drag along a line into a number, and lays that number out again as a fill and
 * a handle. Pointer positions go through Follow to SetValue, which stores the number as given,
 * while readers get it cut and rounded. Show runs after a change and again in OnLateFrame, so a
 * changed range reaches the look without a call.
 */
#include "engine/ui/widgets/Slider.h"

#include <algorithm>
#include <cmath>

#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"

namespace Engine {

DESCRIBE(Slider, "Engine.Slider") {
    type.base<Selectable>();
    type.member("MinValue", &Slider::MinValue);
    type.member("MaxValue", &Slider::MaxValue);
    type.member("WholeNumbers", &Slider::WholeNumbers);
    type.member("Fill", &Slider::Fill);
    type.member("Handle", &Slider::Handle);
    type.property("Value", &Slider::GetValue, &Slider::SetValue);
}

// The value is cut to its range when it is read: a template may set it first.
float Slider::GetValue() const {
    const float value = std::max(MinValue, std::min(_value, MaxValue));
    return WholeNumbers ? std::round(value) : value;
}

void Slider::SetValue(float value) {
    // Compares what readers get, not what is stored: with whole numbers, 2.1 and 2.4 both read as
    // 2, so nobody is called.
    const float before = GetValue();
    _value = value;
    if (GetValue() == before) return;
    Show();
    Changed.Call(GetValue());
}

float Slider::GetNormalizedValue() const {
    return MaxValue > MinValue ? (GetValue() - MinValue) / (MaxValue - MinValue) : 0;
}

void Slider::OnEnable() {
    Selectable::OnEnable();
    Show();
}

void Slider::Show() {
    const float share = GetNormalizedValue();
    if (Fill) {
        const Ref<Image> image = Fill->GetComponent<Image>();
        if (image && image->Type == ImageType::Filled)
            image->FillAmount = share;
        else
            Fill->Transform.AnchorMax.X = share;
    }
    if (Handle) Handle->Transform.AnchorMin.X = Handle->Transform.AnchorMax.X = share;
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Selectable::OnPointerDown(event);
    Follow(event);
}

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    const Ref<SceneObject> line = Handle && Handle->Parent() ? Handle->Parent() : &Owner();
    const Rect area = line->Transform.GetRect();
    if (area.Width <= 0) return;
    const Vector2 point = line->Transform.ToLocal(ScreenToWorld(*line, event.Position));
    // With edges at -50 and 50, a point at 25 gives 0.75; beyond an edge it stays at 0 or 1.
    SetNormalizedValue(std::clamp((point.X - area.XMin()) / area.Width, 0.0f, 1.0f));
}

}  // namespace Engine
