#pragma once

#include "game/screens/rewards/views/BaseRewardEffect.h"

namespace Rerorod {

/// A reward's effect that fades in as it begins, and out when it is through.
class RewardEffect : public BaseRewardEffect {
public:
    static constexpr float FadeDuration = 0.4f;

    void Play() override;
    void OnCompleteAnimation() override;
};

}  // namespace Rerorod
