#pragma once

#include "engine/motion/Tween.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Text.h"
#include "game/basics/ids/SoundId.h"
#include "game/screens/level/effects/BaseBonusMessage.h"

namespace Rerorod {

/// A bonus message whose percentage counts up, trophy by trophy.
class WinWindowPrestigeBonusMessageAnimationProvider : public BaseBonusMessage {
public:
    Engine::Ref<Engine::Text> TextLine;
    SoundId CounterSound;

    /// The callback runs just before the message leaves.
    Engine::Task<> PlayTextAnimation(int32_t trophiesCount, int32_t totalPercentBonus,
                                     std::function<void()> outAnimationStartCallback);
    void ResetView() override;

private:
    Engine::Sequence PlayInAnimation();
    Engine::Sequence PlayTextMultiplierRefreshAnimation(int32_t trophiesCount, int32_t stepChange);
    Engine::Sequence PlayPercentUpdateBounceAnimation(int32_t newPercent, double duration);
    Engine::Sequence PlayOutAnimation();
    void ShowPercent(int32_t percent);
};

}  // namespace Rerorod
