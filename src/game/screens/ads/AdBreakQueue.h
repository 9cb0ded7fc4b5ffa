#pragma once

#include <vector>

#include "game/screens/level/BaseLevelComponent.h"
#include "ql/core/CustomTimer.h"

namespace Rerorod {

class BaseAdBreakOverlay;

/// Collects the breaks that one move of the player asks for, and lets the most important one appear that can.
/// The others are dropped, as are all while one is on the screen.
class AdBreakQueue : public BaseLevelComponent {
public:
    /// Seconds from the last request to the break.
    static constexpr float ExecutionDelay = 0.3f;

    void AddAndShow(BaseAdBreakOverlay& overlay);
    void OnFrame() override;

private:
    void ShowOverlay();

    QL::CustomTimer _timer{ExecutionDelay};
    std::vector<Engine::Ref<BaseAdBreakOverlay>> _adBreakOverlays;
    Engine::Ref<BaseAdBreakOverlay> _lastShown;
};

}  // namespace Rerorod
