#pragma once

#include "engine/motion/Tween.h"
#include "engine/tasks/Task.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/SoundId.h"

namespace Rerorod {

class BasicInOutAnimationEffect;
class LocaleTextDynamic;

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

/// Two lines for one second: an amount, and what it is for.
class WinWindowBonusMessageAnimationProvider : public BaseBonusMessage {
public:
    Engine::Ref<Engine::Text> UpperLine;
    Engine::Ref<Engine::Image> UpperLineCoinIcon;
    Engine::Ref<Engine::Text> LowerLine;
    Engine::Ref<LocaleTextDynamic> LowerLineLocalization;

    Engine::Task<> PlayTextAnimation(std::string upperLine, std::string lowerLineTextId, std::string showSfx,
                                     bool showCoinIcon);
    void ResetView() override;

private:
    Engine::Sequence PlayTextRootAnimation();
    Engine::Sequence PlayTextLineAnimation(Engine::Text& text, double initialDelaySec, double outDurationSec);
};

/// A percentage that counts up, trophy by trophy.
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
