#pragma once

#include "engine/ui/widgets/Listeners.h"
#include "engine/ui/widgets/Selectable.h"

namespace Engine {

/// Tells its listeners when the player clicks it.
class Button : public Selectable, public IPointerClick {
public:
    Listeners<> Clicked;

    /// As if the player had: nothing happens while the button does not react.
    void Click();
    void OnPointerClick(const PointerEvent&) override { Click(); }
};

}  // namespace Engine
