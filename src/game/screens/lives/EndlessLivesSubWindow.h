#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class ButtonWrapper;
class TextWrapper;
class WindowController;
struct EndlessEnergyChanged;
struct EndlessEnergyTick;

/// The lives window while lives are endless; their end closes the window, as its button does.
class EndlessLivesSubWindow : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> PlayButton;
    Engine::Ref<TextWrapper> Timer;

    void Init(const Engine::Ref<WindowController>& controller);
    void Deinit();

private:
    void UpdateView();
    void OnChanged(const EndlessEnergyChanged&) { UpdateView(); }
    void OnTick(const EndlessEnergyTick&) { UpdateView(); }

    Engine::Ref<WindowController> _controller;
};

}  // namespace Rerorod
