#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class ButtonWrapper;
class WindowController;

/// The lives window while none are missing. Its button closes the window.
class AllLivesRestoredSubWindow : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> PlayButton;

    void Init(const Engine::Ref<WindowController>& controller);
    void Deinit();
};

}  // namespace Rerorod
