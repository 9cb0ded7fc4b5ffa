#include "game/core/windows/WindowShowHideAnimation.h"

#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

namespace {

// Seconds
constexpr float ShowFadeTime = 0.3f;
constexpr float ShowMoveTime = 0.25f;
constexpr float ShowRotateTime = 0.25f;
constexpr float ShowShakePosTime = 0.1f;
constexpr float ShowShakeScaleTime = 0.25f;
constexpr float ShowScaleUpTime = 0.35f;
constexpr float AppearFadeTime = 0.25f;
constexpr float HideDisappearTime = 0.3f;
constexpr float HideScaleDownTime = 0.34f;
// Units of the canvas
constexpr float ShowOffset = 3000;
constexpr float HideOffset = 3000;
constexpr float ShakeForce = 20;

constexpr float ShowScaleDown = 0.004f;

Engine::Tween SlideTo(Engine::SceneObject& object, Engine::Vector2 end, float seconds) {
    return MoveTo(object, end, seconds, Engine::Space::Anchored);
}

}  // namespace

DESCRIBE(WindowShowHideAnimation, "Rerorod.Common.UI.WindowShowHideAnimation") {
    type.base<Engine::Component>();
    type.member("StartAnim", &WindowShowHideAnimation::StartAnim);
    type.member("EndAnim", &WindowShowHideAnimation::EndAnim);
    type.member("CanvasGroup", &WindowShowHideAnimation::CanvasGroup);
}

void WindowShowHideAnimation::Init() {
    if (_initPos) return;
    _initPos = Owner().Transform.AnchoredPosition;
    if (!CanvasGroup) CanvasGroup = Owner().GetComponent<Engine::CanvasGroup>();
    const bool fades = StartAnim == StartAnimType::FadeUp || EndAnim == EndAnimType::FadeDown;
    if (!CanvasGroup && fades) CanvasGroup = Owner().AddComponent<Engine::CanvasGroup>();
}

Engine::Sequence WindowShowHideAnimation::GetShowSequence() {
    Init();
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    if (CanvasGroup) CanvasGroup->Alpha = 1;  // the last hiding may have faded it out
    switch (StartAnim) {
        case StartAnimType::NoAnim:
            break;
        case StartAnimType::ScaleUp:
            Owner().Transform.LocalScale = {};
            sequence.Append(ScaleTo(Owner(), 1.1f, ShowScaleUpTime * 0.7));
            sequence.Append(ScaleTo(Owner(), 1, ShowScaleUpTime * 0.3));
            FadeIn(sequence, 0, ShowFadeTime);
            break;
        case StartAnimType::FromLeft:
            SlideIn(sequence, {-1, 0});
            break;
        case StartAnimType::FromRight:
            SlideIn(sequence, {1, 0});
            break;
        case StartAnimType::FromTop:
            SlideIn(sequence, {0, 1});
            break;
        case StartAnimType::FromDown:
            SlideIn(sequence, {0, -1});
            break;
        case StartAnimType::RotateScaleUp:
            Owner().Transform.LocalScale = {};
            Owner().Transform.Rotation = 0;
            sequence.Append(ScaleTo(Owner(), 1, ShowRotateTime));
            sequence.Join(RotateTo(Owner(), 360, ShowRotateTime, Engine::Turn::Full));
            break;
        case StartAnimType::EventStartShow:
            BumpIn(sequence);
            break;
        case StartAnimType::FadeUp:
            FadeIn(sequence, 0, AppearFadeTime);
            break;
    }
    return sequence;
}

// The way back to rest is a step that takes no time, not a callback: a jump to the end skips callbacks.
Engine::Sequence WindowShowHideAnimation::GetHideSequence() {
    Init();
    const Engine::Sequence sequence = TweenHelper::CreateSequence(this);
    switch (EndAnim) {
        case EndAnimType::NoAnim:
            break;
        case EndAnimType::ScaleDown:
            sequence.Append(ScaleTo(Owner(), 0, HideScaleDownTime)).Append(ScaleTo(Owner(), 1, 0));
            break;
        case EndAnimType::ToLeft:
            SlideOut(sequence, {-1, 0});
            break;
        case EndAnimType::ToRight:
            SlideOut(sequence, {1, 0});
            break;
        case EndAnimType::ToTop:
            SlideOut(sequence, {0, 1});
            break;
        case EndAnimType::ToDown:
            SlideOut(sequence, {0, -1});
            break;
        case EndAnimType::FadeDown:
            CanvasGroup->Alpha = 1;
            sequence.Append(FadeTo(*CanvasGroup, 0, HideDisappearTime));
            break;
    }
    return sequence;
}

float WindowShowHideAnimation::GetShowCallbackTime() const {
    if (StartAnim == StartAnimType::NoAnim) return 0;
    if (StartAnim == StartAnimType::ScaleUp) return ShowFadeTime;
    return StartAnim == StartAnimType::FromTop ? ShowMoveTime / 2 : ShowMoveTime;
}

void WindowShowHideAnimation::FadeIn(const Engine::Sequence& sequence, float from, float seconds) {
    if (!CanvasGroup) return;
    CanvasGroup->Alpha = from;
    sequence.Insert(0, FadeTo(*CanvasGroup, 1, seconds));
}

void WindowShowHideAnimation::SlideIn(const Engine::Sequence& sequence, Engine::Vector2 side) {
    Engine::Transform& transform = Owner().Transform;
    const Engine::Vector2 place = transform.AnchoredPosition;
    transform.LocalScale = {1, 1, 1};
    transform.AnchoredPosition = place + side * ShowOffset;
    FadeIn(sequence, 0.5f, ShowFadeTime);
    sequence.Insert(0, SlideTo(Owner(), place - side * ShakeForce, ShowMoveTime));
    sequence.Append(SlideTo(Owner(), place, ShowShakePosTime).SetEase(Engine::Ease::InOutQuad));
}

void WindowShowHideAnimation::BumpIn(const Engine::Sequence& sequence) {
    Engine::Transform& transform = Owner().Transform;
    const Engine::Vector2 place = transform.AnchoredPosition;
    transform.LocalScale = {1, 1, 1};
    transform.AnchoredPosition.X -= ShowOffset;
    FadeIn(sequence, 0, ShowFadeTime);
    sequence.Insert(0.05, SlideTo(Owner(), place, 0.5f));
    const Engine::Shake shake{.Strength = {100, 0, 0}, .Vibrato = 5, .Randomness = 0, .Snapping = true};
    sequence.Append(ShakePosition(Owner(), shake, 0.3, Engine::Space::Anchored));
    const Engine::Punch punch{.Strength = {-ShowScaleDown, 0, 0}, .Vibrato = 3};
    sequence.Insert(0.6, PunchScale(Owner(), punch, ShowShakeScaleTime).SetEase(Engine::Ease::InOutBounce));
}

void WindowShowHideAnimation::SlideOut(const Engine::Sequence& sequence, Engine::Vector2 side) {
    Owner().Transform.LocalScale = {1, 1, 1};
    const Engine::Vector2 end = Owner().Transform.AnchoredPosition + side * HideOffset;
    sequence.Append(SlideTo(Owner(), end, ShowMoveTime).SetEase(Engine::Ease::InSine));
    if (CanvasGroup) sequence.Join(FadeTo(*CanvasGroup, 0.5f, ShowMoveTime));
    sequence.Append(SlideTo(Owner(), *_initPos, 0));
}

}  // namespace Rerorod
