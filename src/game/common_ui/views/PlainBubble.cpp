/*
 * Scales a bubble up and down and fades what lies behind it, guarded by a small state machine.
 * Show starts only from Hidden and Hide only from Shown; Transit holds InTransit until its
 * sequence ends. Until OnStart has run the state is Missing, and neither does anything.
 */
#include "game/common_ui/views/PlainBubble.h"

#include "engine/input/Input.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/CanvasGroup.h"
#include "game/basics/motion/TweenHelper.h"

namespace Rerorod {

DESCRIBE(PlainBubble, "Rerorod.Common.UI.PlainBubble") {
    type.base<Engine::Component>();
    type.member("ShownScale", &PlainBubble::ShownScale);
    type.member("BackAlpha", &PlainBubble::BackAlpha);
    type.member("BubbleTransform", &PlainBubble::BubbleTransform);
    type.member("BackCanvasGroup", &PlainBubble::BackCanvasGroup);
}

void PlainBubble::OnStart() {
    BubbleTransform->Transform.LocalScale = {};
    if (BackCanvasGroup) BackCanvasGroup->Alpha = 0;
    _state = State::Hidden;
}

void PlainBubble::Show() {
    Engine::Input::Get().RefuseDoubleClick();  // it would hide the bubble unread
    if (_state == State::Hidden) Transit(ShownScale, BackAlpha, State::Shown);
}

void PlainBubble::Hide() {
    if (_state == State::Shown) Transit({}, 0, State::Hidden);
}

void PlainBubble::OnFrame() {
    // A touch during a transition is dropped, not kept for later, so the bubble needs another one
    // once it is fully shown.
    if (Engine::Input::Get().Primary().WentDown) Hide();
}

void PlainBubble::Transit(Engine::Vector3 scale, float backAlpha, State end) {
    // Set before the sequence is built, so that a second Show or Hide cannot start a rival one.
    _state = State::InTransit;
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    sequence.Append(Engine::ScaleTo(*BubbleTransform, scale, TransitionDuration));
    if (BackCanvasGroup) {
        sequence.Join(
            Engine::TweenTo(*BackCanvasGroup, &Engine::CanvasGroup::Alpha, backAlpha, TransitionDuration));
    }
    // Appended, not joined: the end state is reached only after scale and fade are over.
    sequence.AppendCallback([this, end] { _state = end; });
}

}  // namespace Rerorod
