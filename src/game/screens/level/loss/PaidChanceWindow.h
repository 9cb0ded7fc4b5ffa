#pragma once

#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class CurrencyUI;

/// A window that sells a way on in a level. The player's coins stay in sight while it is open: those of the
/// scene, and its own counter for scenes that have none.
class PaidChanceWindow : public BaseWindow {
public:
    Engine::Ref<CurrencyUI> Coins;
    /// Says that giving up costs the level's life; hidden where it costs none.
    Engine::Ref<Engine::SceneObject> LifeNote;

    void OnFrame() override;
    void UpdateUiState(bool isShown) override;
    void DeInit() override;

protected:
    /// Shows the window; `onHide` hears when it has closed.
    void Open(std::function<void()> onHide);
};

}  // namespace Rerorod
