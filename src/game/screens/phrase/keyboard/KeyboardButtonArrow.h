#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Button;
}  // namespace Engine

namespace Rerorod {

/// Moves the choice to the next hidden cell, or to the one before. It works while the letters are blocked,
/// too.
class KeyboardButtonArrow : public Engine::Component {
public:
    Engine::Ref<Engine::Button> Button;
    bool IsLeftArrow = false;

    void BlockInput(bool value);
    void OnStart() override;

private:
    void OnClick();
};

}  // namespace Rerorod
