#pragma once

#include "engine/ui/widgets/Button.h"

namespace Rerorod {

/// A button of several pictures and texts: all of them change their colour when it is pressed.
class MultiImageButton : public Engine::Button {
protected:
    void ShowTint(Engine::Graphic& target, Engine::Color tint, float seconds) override;
};

}  // namespace Rerorod
