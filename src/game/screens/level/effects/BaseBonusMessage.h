#pragma once

#include "engine/motion/Tween.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

class BasicInOutAnimationEffect;

/// News of a bonus that flares up over a result window, on a glow and a darkened ground. It is inactive but
/// while it plays.
class BaseBonusMessage : public Engine::Component {
public:
    Engine::Ref<Engine::Image> BackgroundImage;
    Engine::Ref<BasicInOutAnimationEffect> TextBackgroundGlowAnimation;
    Engine::Ref<Engine::SceneObject> TextRoot;
    SoundId AppearSound;

    virtual void ResetView();

protected:
    static void ResetTextLine(Engine::Text& text);
    /// Darkens the ground for so long, between two fades.
    Engine::Sequence PlayBlackoutAnimation(double holdSeconds);
    Engine::Sequence ScaleAndFade(Engine::Text& text, float endScale, float endAlpha, double seconds);
};

}  // namespace Rerorod
