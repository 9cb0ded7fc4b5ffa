#include "game/screens/level/win/WinWindowRewardBlock.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/screens/level/win/WinWindowRewardItem.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowRewardBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowRewardBlock") {
    type.base<WinWindowBaseBlock>();
}

Engine::Sequence WinWindowRewardBlock::GetMainAnimationSequence() {
    MainBlockCanvasGroup->Alpha = 1;
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    SetAllActiveRewardsAnimations(sequence);
    return sequence.AppendCallback([this] { FreezeLayout(); }).AppendInterval(1);
}

Engine::Sequence WinWindowRewardBlock::GetHideItemsAnimations() {
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this).AppendInterval(1);
    for (const auto& line : RewardLines) {
        sequence
            .Insert(1, MoveTo(line->Owner(), Engine::Coordinate::X, 0, 0.5, Engine::Space::Local)
                           .SetEase(Engine::Ease::InQuart))
            .Join(ScaleTo(line->Owner(), 0, 0.5).SetEase(Engine::Ease::InQuart));
    }
    return sequence;
}

}  // namespace Rerorod
