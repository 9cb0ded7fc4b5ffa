#include "engine/ui/layout/LayoutElement.h"

#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(LayoutElement, "Engine.LayoutElement") {
    type.base<Component>();
    type.member("IgnoreLayout", &LayoutElement::IgnoreLayout);
    type.member("MinWidth", &LayoutElement::MinWidth);
    type.member("MinHeight", &LayoutElement::MinHeight);
    type.member("PreferredWidth", &LayoutElement::PreferredWidth);
    type.member("PreferredHeight", &LayoutElement::PreferredHeight);
    type.member("FlexibleWidth", &LayoutElement::FlexibleWidth);
    type.member("FlexibleHeight", &LayoutElement::FlexibleHeight);
}

LayoutSize LayoutElement::Change(LayoutSize size, Axis axis) const {
    const auto choose = [&](float& value, Vector2 wish) {
        if (On(axis, wish) >= 0) value = On(axis, wish);
    };
    choose(size.Min, {MinWidth, MinHeight});
    choose(size.Preferred, {PreferredWidth, PreferredHeight});
    choose(size.Flexible, {FlexibleWidth, FlexibleHeight});
    return size;
}

}  // namespace Engine
