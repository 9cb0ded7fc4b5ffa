/*
 * Plays a message of two text lines over a darkened background and hides it again.
 * PlayTextAnimation resets the view, fills in the texts, and then joins four sequences that start
 * together: the blackout, the text root and one for each line. The coroutine waits for the joined
 * sequence before it switches the object off.
 */
#include "game/screens/level/effects/WinWindowBonusMessageAnimationProvider.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/InOutAnimationEffect.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/sound/SoundHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowBonusMessageAnimationProvider,
         "Rerorod.Windows.Kitchen.WinWindowBonusMessageAnimationProvider") {
    type.base<BaseBonusMessage>();
    type.member("UpperLine", &WinWindowBonusMessageAnimationProvider::UpperLine);
    type.member("UpperLineCoinIcon", &WinWindowBonusMessageAnimationProvider::UpperLineCoinIcon);
    type.member("LowerLine", &WinWindowBonusMessageAnimationProvider::LowerLine);
    type.member("LowerLineLocalization", &WinWindowBonusMessageAnimationProvider::LowerLineLocalization);
}

void WinWindowBonusMessageAnimationProvider::ResetView() {
    ResetTextLine(*UpperLine);
    ResetTextLine(*LowerLine);
    BaseBonusMessage::ResetView();
}

// The strings are taken by value so that the coroutine holds its own copies.
Engine::Task<> WinWindowBonusMessageAnimationProvider::PlayTextAnimation(std::string upperLine,
                                                                         std::string lowerLineTextId,
                                                                         std::string showSfx,
                                                                         bool showCoinIcon) {
    // Has to precede the texts below, because it empties both lines, and the activation, because
    // it switches the object off.
    ResetView();
    Owner().SetActive(true);
    UpperLine->Value = upperLine;
    LowerLineLocalization->SetText(lowerLineTextId);
    TextBackgroundGlowAnimation->PlayAppearAnimation();
    // ResetView leaves the icon alone, so it is set on each play, whether shown or not.
    UpperLineCoinIcon->Owner().SetActive(showCoinIcon);
    SoundHelper::PlaySound({showSfx, "Common"});

    // All four parts last one second. The lower line takes 0 + 0.2 + 0.6 + 0.2, the upper one 0.1
    // + 0.2 + 0.6 + 0.1; change one time and the others must follow to end together.
    const auto played = TweenHelper::CreateSequence(this)
                            .Append(PlayBlackoutAnimation(0.6))
                            .Join(PlayTextRootAnimation())
                            .Join(PlayTextLineAnimation(*LowerLine, 0, 0.2))
                            .Join(PlayTextLineAnimation(*UpperLine, 0.1, 0.1))
                            .Completion();
    co_await played;
    // The object may have been destroyed during the wait, so this is checked before its owner is
    // touched.
    if (!IsDestroyed()) Owner().SetActive(false);
}

Engine::Sequence WinWindowBonusMessageAnimationProvider::PlayTextRootAnimation() {
    return TweenHelper::CreateSequence(this)
        .Append(ScaleTo(*TextRoot, 1.1f, 0.2))
        .Append(ScaleTo(*TextRoot, 0.9f, 0.6))
        .Append(ScaleTo(*TextRoot, 1.3f, 0.2));
}

// The delay and the fade-out are parameters so that a line that starts later can leave faster and
// still end with the other.
Engine::Sequence WinWindowBonusMessageAnimationProvider::PlayTextLineAnimation(Engine::Text& text,
                                                                               double initialDelaySec,
                                                                               double outDurationSec) {
    return TweenHelper::CreateSequence(this)
        .AppendInterval(initialDelaySec)
        .Append(ScaleAndFade(text, 1.06f, 1, 0.2))
        .Append(ScaleTo(text.Owner(), 0.96f, 0.6))
        .Append(ScaleAndFade(text, 1.1f, 0, outDurationSec));
}

}  // namespace Rerorod
