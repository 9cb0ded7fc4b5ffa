#include "game/screens/level/win/WinWindowBaseBlock.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/layout/LayoutGroup.h"
#include "game/screens/level/win/WinWindowRewardItem.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowBaseBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowBaseBlock") {
    type.base<Engine::Component>();
    type.member("MainBlockCanvasGroup", &WinWindowBaseBlock::MainBlockCanvasGroup);
    type.member("RewardLines", &WinWindowBaseBlock::RewardLines);
    type.member("LayoutGroup", &WinWindowBaseBlock::LayoutGroup);
}

void WinWindowBaseBlock::Deinit() {
    for (const auto& line : RewardLines) line->Reset();
    LayoutGroup->SetEnabled(true);
    Hide();
}

void WinWindowBaseBlock::SetAllActiveRewardsAnimations(const Engine::Sequence& sequence) {
    float delay = 0;
    for (const auto& line : RewardLines) {
        if (!line->Owner().IsActive()) continue;
        sequence.Join(line->GetItemAnimSequence(delay, 0.5f));
        delay += 0.2f;
    }
}

void WinWindowBaseBlock::FreezeLayout() {
    LayoutGroup->SetEnabled(false);
}

}  // namespace Rerorod
