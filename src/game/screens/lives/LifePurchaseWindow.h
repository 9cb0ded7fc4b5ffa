#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class CurrencyUI;
class TextWrapper;
struct EndlessEnergyChanged;
struct EnergyChanged;
class AllLivesRestoredSubWindow;
class EndlessLivesSubWindow;
class RestoreLivesSubWindow;

/// Tells the player how things stand with the lives, and follows them while it is open: they are full, they
/// are endless for a time, or some are missing and can be had for coins or a video.
class LifePurchaseWindow : public BaseWindow {
public:
    Engine::Ref<AllLivesRestoredSubWindow> RestoredSubWindow;
    Engine::Ref<Rerorod::RestoreLivesSubWindow> RestoreLivesSubWindow;
    Engine::Ref<Rerorod::EndlessLivesSubWindow> EndlessLivesSubWindow;
    Engine::Ref<CurrencyUI> CoinsCounter;
    std::vector<Engine::Ref<TextWrapper>> LifeCounters;

    /// Shows the window, too.
    void Init();
    void DeInit() override;

private:
    void UpdateView();
    void OnEnergyChanged(const EnergyChanged&) { UpdateView(); }
    void OnEndlessEnergyChanged(const EndlessEnergyChanged&);
};

}  // namespace Rerorod
