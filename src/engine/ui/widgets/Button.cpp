#include "engine/ui/widgets/Button.h"

namespace Engine {

DESCRIBE(Button, "Engine.Button") {
    type.base<Selectable>();
}

void Button::Click() {
    if (IsRunning() && IsInteractable()) Clicked.Call();
}

}  // namespace Engine
