/*
 * Plays a pop-up wave across the letters of one or more text layers. Each layer gets a linear
 * tween that acts as a clock in seconds, and at each step the letters are laid out afresh and
 * scaled from that clock alone. No progress is stored between steps. The tweens are all inserted
 * at time zero of one sequence, so layers with equal text stay together.
 */
#include "game/screens/level/win/WinWindowTitleWaveAnimation.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/views/CurvedTextView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowTitleWaveAnimation, "Rerorod.Windows.Kitchen.WinWindow.WinWindowTitleWaveAnimation") {
    type.base<Engine::Component>();
    type.member("TitleTexts", &WinWindowTitleWaveAnimation::TitleTexts);
    type.member("maxScale", &WinWindowTitleWaveAnimation::maxScale);
    type.member("minScale", &WinWindowTitleWaveAnimation::minScale);
    type.member("finalScale", &WinWindowTitleWaveAnimation::finalScale);
    type.member("easeType", &WinWindowTitleWaveAnimation::easeType);
    type.member("animationDuration", &WinWindowTitleWaveAnimation::animationDuration);
    type.member("initialDelay", &WinWindowTitleWaveAnimation::initialDelay);
    type.member("delayIncrement", &WinWindowTitleWaveAnimation::delayIncrement);
}

Engine::Sequence WinWindowTitleWaveAnimation::GetTitleAnimation() {
    const Engine::Sequence waves = TweenHelper::CreateSequence(this);
    for (const auto& text : TitleTexts) waves.Insert(0, GetTitleAnimation(*text));
    return waves;
}

Engine::Tween WinWindowTitleWaveAnimation::GetTitleAnimation(Engine::Text& text) {
    // Applies the first moment at once, so the letters are already shrunk while the sequence waits
    // to start.
    Show(text, 0);
    // The signed size turns an empty text into -1 here, where an unsigned one would wrap round to
    // a huge number.
    const auto lastLetter = static_cast<float>(std::ssize(text.Layout().Characters) - 1);
    // Ends when the last letter has settled. With the defaults, five letters take 0.034 + 0.01 * 4
    // + 0.4 + 0.25 = 0.724 seconds.
    const float seconds =
        initialDelay + delayIncrement * lastLetter + 2 * animationDuration + SettleDuration();
    const Engine::TweenStep step = [this, &text, seconds](float share) { Show(text, share * seconds); };
    // The ease must stay linear, because the share is turned back into seconds; the letters have
    // their own eases in ScaleAt.
    return NewTween(&text, seconds, [step] { return step; }).SetEase(Engine::Ease::Linear);
}

void WinWindowTitleWaveAnimation::Show(Engine::Text& text, float time) const {
    const auto bow = text.Owner().GetComponent<CurvedTextView>();
    // The loop scales corners in place, so it needs fresh positions at each step, or the factors
    // would multiply.
    Engine::TextLayout& layout = bow ? bow->Bend(text) : text.Rebuild();
    time -= initialDelay;
    for (const Engine::TextCharacter& character : layout.Characters) {
        const float scale = ScaleAt(time);
        // Moves on before the visibility check, so a space takes up its slot in the wave too, as
        // the total duration assumes.
        time -= delayIncrement;
        if (!character.IsVisible) continue;
        const auto corners = layout.Corners(character);
        const Engine::Vector2 center = (corners[0].Position + corners[2].Position) / 2;
        for (Engine::Vertex& corner : corners) corner.Position = center + (corner.Position - center) * scale;
    }
}

float WinWindowTitleWaveAnimation::ScaleAt(float time) const {
    const auto step = [time](float from, float to, float start, float seconds, const Engine::Ease& ease) {
        // The clamp holds a letter at its first size before its start and at its final size
        // afterwards.
        return std::lerp(from, to, ease.At(std::clamp((time - start) / seconds, 0.0f, 1.0f)));
    };
    // With the defaults a letter grows until 0.2, shrinks until 0.4 and settles until 0.65. At 0.3
    // the shrink is half through, InQuad makes that 0.25, and the scale is 1.8 - 1.15 * 0.25 =
    // 1.5125.
    if (time < animationDuration) return step(0, maxScale, 0, animationDuration, easeType);
    if (time < 2 * animationDuration)
        return step(maxScale, minScale, animationDuration, animationDuration, Engine::Ease::InQuad);
    return step(minScale, finalScale, 2 * animationDuration, SettleDuration(), Engine::Ease::InQuad);
}

}  // namespace Rerorod
