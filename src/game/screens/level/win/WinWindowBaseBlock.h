#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/CanvasGroup.h"

namespace Engine {
class LayoutGroup;
}  // namespace Engine

namespace Rerorod {

class WinWindowBaseRewardItem;

/// A row of rewards, of which those that the player has earned appear one after the other.
class WinWindowBaseBlock : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> MainBlockCanvasGroup;
    std::vector<Engine::Ref<WinWindowBaseRewardItem>> RewardLines;
    Engine::Ref<Engine::LayoutGroup> LayoutGroup;

    virtual void Deinit();
    virtual void Hide() { MainBlockCanvasGroup->Alpha = 0; }

protected:
    /// Joins them to the sequence's last step.
    void SetAllActiveRewardsAnimations(const Engine::Sequence& sequence);
    /// The lines keep their places while they move.
    void FreezeLayout();
};

}  // namespace Rerorod
