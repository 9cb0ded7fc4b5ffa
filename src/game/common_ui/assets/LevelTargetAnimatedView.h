/*
 * Declares a level target view whose sprite setup also stores the scale that its bounce starts
 * from.
 */
#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/math/Vector.h"
#include "engine/motion/Ease.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/assets/BaseAssetView.h"

namespace Engine {
class Sprite;
}  // namespace Engine

namespace Rerorod {

class BaseAnimationWrapper;

/// A level's target that can jump and sparkle.
class LevelTargetAnimatedView : public LevelTargetView {
public:
    Engine::Ease BounceCurve;
    // A factor on the resting scale: 1 would leave the size as it is.
    float BounceStrength = 1.25f;
    Engine::Ref<BaseAnimationWrapper> SparkEffectAnimation;
    std::string SparkEffectAnimationName;

    void SetupSprite(const Engine::Asset<Engine::Sprite>& sprite, bool setNative = false) override;
    void PlayBounceAnim();

private:
    // Filled by the first SetupSprite and read by PlayBounceAnim.
    Engine::Vector3 _defaultScale;
};

}  // namespace Rerorod
