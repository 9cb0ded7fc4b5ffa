/*
 * Builds the motions of a cell as tween sequences on parts that belong to the cell. Init must hand
 * those parts over before anything is played. One sequence is shared by every motion and replaced
 * at the start of each, so they never run side by side, and IsPlayingAnimation need only ask that
 * one. Error and found motions return to the normal look, while the celebration ones leave the
 * cell scaled.
 */
#include "game/screens/phrase/cells/LetterItemAnimator.h"

#include <utility>

#include "engine/motion/Ease.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/screens/phrase/cells/SeparatorView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LetterItemAnimator, "Rerorod.Level.PhraseArea.LetterItemAnimator") {
    type.base<Engine::Component>();
    type.member("CelebrationScaleFactor", &LetterItemAnimator::CelebrationScaleFactor);
    type.member("CelebrationDuration", &LetterItemAnimator::CelebrationDuration);
    type.member("PostCelebrationScaleFactor", &LetterItemAnimator::PostCelebrationScaleFactor);
    type.member("PostCelebrationDuration", &LetterItemAnimator::PostCelebrationDuration);
    type.member("FoundAndNumberedLetterStepDuration",
                &LetterItemAnimator::FoundAndNumberedLetterStepDuration);
    type.member("FoundLetterScaleFactor", &LetterItemAnimator::FoundLetterScaleFactor);
    type.member("FoundLetterStepDuration", &LetterItemAnimator::FoundLetterStepDuration);
    type.member("ErrorLetterRotationAngle", &LetterItemAnimator::ErrorLetterRotationAngle);
    type.member("ErrorLetterRotationDuration", &LetterItemAnimator::ErrorLetterRotationDuration);
    type.member("ErrorLetterScaleDuration", &LetterItemAnimator::ErrorLetterScaleDuration);
    type.member("ErrorLetterScaleFactor", &LetterItemAnimator::ErrorLetterScaleFactor);
    type.member("ColorDefault", &LetterItemAnimator::ColorDefault);
    type.member("ColorFoundAndCelebration", &LetterItemAnimator::ColorFoundAndCelebration);
    type.member("ColorError", &LetterItemAnimator::ColorError);
}

void LetterItemAnimator::Init(Engine::Ref<Engine::Text> letterText,
                              Engine::Ref<Engine::SceneObject> letterScaleRoot,
                              Engine::Ref<SeparatorView> separator, Engine::Ref<Engine::Text> numberText) {
    _letterText = std::move(letterText);
    _letterScaleRoot = std::move(letterScaleRoot);
    _separator = std::move(separator);
    _numberText = std::move(numberText);
}

void LetterItemAnimator::DeInit() {
    // Needed before the parts go away, since the tweens and callbacks in the sequence work on
    // them.
    TweenHelper::ResetSequence(_animSequence);
}

const Engine::Sequence& LetterItemAnimator::Begin(Engine::Color color) {
    // The old sequence is dealt with before the colour is set, so it cannot paint over the new
    // one. The returned reference is to the member itself and means the newest sequence after the
    // next call.
    _animSequence = TweenHelper::ReplaceSequence(this, _animSequence);
    _letterText->Color = color;
    return _animSequence;
}

void LetterItemAnimator::PlayErrorAnimation(std::function<void()> onEnd) {
    // The text's own object is turned and scaled here, while the found and celebration motions
    // scale the root, so their scales do not overwrite each other.
    Engine::SceneObject& letter = _letterText->Owner();
    // With the defaults the two turns take 0.075 s each, as long together as the 0.15 s scaling
    // placed at time 0. The second loop runs it all backwards, so after 0.3 s angle and size are
    // where they began. Changing one duration alone breaks that match.
    Begin(ColorError)
        .Append(Engine::RotateTo(letter, ErrorLetterRotationAngle, ErrorLetterRotationDuration))
        .Append(Engine::RotateTo(letter, -ErrorLetterRotationAngle, ErrorLetterRotationDuration))
        .Insert(0, Engine::ScaleTo(letter, ErrorLetterScaleFactor, ErrorLetterScaleDuration))
        .SetEase(Engine::Ease::InOutSine)
        .SetLoops(2, Engine::Loop::BackAndForth)
        .OnComplete([this, onEnd = std::move(onEnd)] {
            // The error colour is taken off before the callback, which puts the cell's own text
            // back.
            _letterText->Color = ColorDefault;
            onEnd();
        });
}

void LetterItemAnimator::PlayFoundAndNumberedAnimation() {
    const float step = FoundAndNumberedLetterStepDuration;
    // Starts transparent, so the letter appears in the highlight colour, holds it and then turns
    // to the default: three equal steps, 0.75 s with the default of 0.25.
    Begin(ColorFoundAndCelebration.WithAlpha(0))
        .Append(Engine::TweenTo(*_letterText, &Engine::Graphic::Color, ColorFoundAndCelebration, step))
        .AppendInterval(step)
        .Append(Engine::TweenTo(*_letterText, &Engine::Graphic::Color, ColorDefault, step));
}

void LetterItemAnimator::PlayFoundAnimation() {
    const float step = FoundLetterStepDuration;
    const Engine::Sequence& sequence = Begin(ColorDefault);
    // An earlier unanimated change may have hidden the number, so it is made visible to have
    // something to fade. The fade's target below copies this colour with alpha 0, which leaves the
    // hue unchanged.
    _numberText->Color.A = 1;
    // Each Join runs alongside the tween appended before it: letter and scale go up together,
    // wait, then return while the number fades. At 0.5 s a step this takes 1.5 s.
    sequence.Append(Engine::TweenTo(*_letterText, &Engine::Graphic::Color, ColorFoundAndCelebration, step))
        .Join(
            Engine::ScaleTo(*_letterScaleRoot, FoundLetterScaleFactor, step).SetEase(Engine::Ease::InOutSine))
        .AppendInterval(step)
        .Append(Engine::TweenTo(*_letterText, &Engine::Graphic::Color, ColorDefault, step))
        .Join(Engine::ScaleTo(*_letterScaleRoot, 1, step).SetEase(Engine::Ease::InOutSine))
        .Join(Engine::TweenTo(*_numberText, &Engine::Graphic::Color, _numberText->Color.WithAlpha(0), step));
}

void LetterItemAnimator::PlayCelebrationAnimation() {
    // The separator lights up when the sequence starts, not when it is built. Letter and separator
    // stay enlarged at the end, ready for the post-celebration motion to shrink them.
    Begin(ColorDefault)
        .OnStart([this] { _separator->SetHighlighted(true); })
        .Append(Engine::TweenTo(*_letterText, &Engine::Graphic::Color, ColorFoundAndCelebration,
                                CelebrationDuration))
        .Join(Engine::ScaleTo(*_letterScaleRoot, CelebrationScaleFactor, CelebrationDuration))
        .Join(Engine::ScaleTo(_separator->Owner(), CelebrationScaleFactor, CelebrationDuration));
}

void LetterItemAnimator::PlayPostCelebrationAnimation() {
    // Does not go through Begin, which would set a colour; the letter keeps the one the
    // celebration gave it. By default both parts then go from 1.3 to 0.55 in 0.8 s.
    _animSequence = TweenHelper::ReplaceSequence(this, _animSequence);
    _animSequence
        .Append(Engine::ScaleTo(*_letterScaleRoot, PostCelebrationScaleFactor, PostCelebrationDuration))
        .Join(Engine::ScaleTo(_separator->Owner(), PostCelebrationScaleFactor, PostCelebrationDuration));
}

}  // namespace Rerorod
