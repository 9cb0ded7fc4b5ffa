#pragma once

#include <functional>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class ButtonWrapper;
class EnergyTimerUI;
class LocaleTextDynamic;
class PriceButtonView;
class TextWrapper;
class WindowController;
struct EndlessEnergyChanged;
struct EndlessEnergyTick;

/// Offers one life for a video, while there is one to offer.
class RestoreLifeAdButton : public Engine::Component {
public:
    static constexpr const char* AdTextId = "Windows.EnergyWindow.AdText";

    Engine::Ref<ButtonWrapper> Button;
    Engine::Ref<LocaleTextDynamic> AdButtonText;

    /// The action follows a video that was watched to its end.
    void Init(std::function<void()> action);
    void Deinit();

private:
    void OnClick();

    std::function<void()> _action;
};

/// While lives are missing: when the next one comes, all of them for one price, or one for a video.
class RestoreLivesSubWindow : public Engine::Component {
public:
    Engine::Ref<EnergyTimerUI> Timer;
    Engine::Ref<PriceButtonView> PriceView;
    Engine::Ref<ButtonWrapper> BuyLifeButton;
    Engine::Ref<RestoreLifeAdButton> AdButton;

    void Init(const Engine::Ref<WindowController>& controller);
    void Deinit();

private:
    void BuyAllLives();
};

/// While none are missing. Its button closes the window.
class AllLivesRestoredSubWindow : public Engine::Component {
public:
    Engine::Ref<ButtonWrapper> PlayButton;

    void Init(const Engine::Ref<WindowController>& controller);
    void Deinit();
};

/// While lives are endless; their end closes the window, as its button does.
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
