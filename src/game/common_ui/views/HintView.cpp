/*
 * Shows and hides a hint by tweens on its scale, and reports when it is gone. Init stores the
 * scale to grow to, Show grows the hint from nothing, and the hiding methods lead to OnHidden. A
 * touch ends in the same HideAnimated as a plain Hide.
 */
#include "game/common_ui/views/HintView.h"

#include "engine/input/Input.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(HintView, "Rerorod.Common.UI.HintView") {
    type.base<Engine::Component>();
    type.member("NoAutoHide", &HintView::NoAutoHide);
    type.member("HideOnPointerUp", &HintView::HideOnPointerUp);
}

void HintView::Init() {
    // The stored scale doubles as the mark that this is done. A second run would hide a shown
    // hint, and could store a scale from the middle of a tween.
    if (_initScale) return;
    const Engine::Vector3 scale = Owner().Transform.LocalScale;
    // A hint saved at scale zero would grow to nothing, so it gets 1 instead.
    _initScale = scale == Engine::Vector3() ? Engine::Vector3(1, 1, 1) : scale;
    Owner().SetActive(false);
}

void HintView::Show() {
    if (_isShown) return;
    // Show may come before OnCreate, and needs the stored scale below.
    Init();
    _seq = TweenHelper::ReplaceSequence(this, _seq);
    Owner().SetActive(true);
    _isShown = true;
    _shownInFrame = Engine::Clock::Get().FrameCount;
    Owner().Transform.LocalScale = {};
    _seq.AppendInterval(0.1)
        .Append(ScaleTo(Owner(), *_initScale, 0.15))
        .Append(PunchScale(Owner(), {.Strength = *_initScale * 0.1f, .Vibrato = 7}, 0.5));
}

void HintView::Hide(bool force) {
    if (force)
        HideWithoutAnimation();
    else if (_isShown)
        HideAnimated();
}

void HintView::HideWithoutAnimation() {
    TweenHelper::ResetSequence(_seq);
    Owner().SetActive(false);
    _isShown = false;
    // Forced hiding comes here even when the hint was not shown, so OnHidden can run without a
    // Show before it.
    if (OnHidden) OnHidden();
}

void HintView::HideAnimated() {
    // Cleared when the shrinking starts, not when it ends: a Show in between is not ignored, and
    // OnLateFrame does not start a second hide.
    _isShown = false;
    _seq = TweenHelper::ReplaceSequence(this, _seq);
    _seq.Append(ScaleTo(Owner(), 0, 0.15))
        .AppendCallback([this] { Owner().SetActive(false); })
        .AppendInterval(0.1)
        .AppendCallback([this] {
            // Comes 0.1 after the object has been switched off.
            if (OnHidden) OnHidden();
        });
}

void HintView::OnLateFrame() {
    // The tap that has opened it does not close it.
    if (NoAutoHide || !_isShown || Engine::Clock::Get().FrameCount == _shownInFrame) return;
    const Engine::Pointer& pointer = Engine::Input::Get().Primary();
    if (HideOnPointerUp ? pointer.WentUp : pointer.WentDown) HideAnimated();
}

}  // namespace Rerorod
