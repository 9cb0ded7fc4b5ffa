#pragma once

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/screens/lives/RestoreLifeAdButton.h"

namespace Rerorod {

class ButtonWrapper;
class EnergyTimerUI;
class PriceButtonView;
class WindowController;

/// The lives window while lives are missing: when the next one comes, all of them for one price, or one for a
/// video.
class RestoreLivesSubWindow : public Engine::Component {
public:
    Engine::Ref<EnergyTimerUI> Timer;
    Engine::Ref<PriceButtonView> PriceView;
    Engine::Ref<ButtonWrapper> BuyLifeButton;
    Engine::Ref<RestoreLifeAdButton> AdButton;

    void Init(const Engine::Ref<WindowController>& controller);
    void Deinit();

    void OnFrame() override;

private:
    void BuyAllLives();
};

}  // namespace Rerorod
