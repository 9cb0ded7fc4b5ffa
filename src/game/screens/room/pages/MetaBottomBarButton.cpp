/*
 * Draws one tab in its chosen, unchosen or locked state and reports taps on it. The bar calls Init
 * once with the lock state and the callback, then SetSelected with the width it has worked out for
 * the tab. The animations of a selection run together in one sequence, which the next selection
 * replaces; the shake of the lock and the note have their own, so a new selection leaves them
 * alone. The lock does not keep a tap from the callback, which has to decide what the tap means.
 */
#include "game/screens/room/pages/MetaBottomBarButton.h"

#include "engine/math/Vector.h"
#include "engine/motion/FadeTweens.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(MetaBottomBarButton, "Rerorod.Room.UI.MetaBottomBarButton") {
    type.base<Engine::Component>();
    type.member("ButtonType", &MetaBottomBarButton::ButtonType);
    type.member("Button", &MetaBottomBarButton::Button);
    type.member("BackgroundImage", &MetaBottomBarButton::BackgroundImage);
    type.member("SelectedBackgroundSprite", &MetaBottomBarButton::SelectedBackgroundSprite);
    type.member("UnselectedBackgroundSprite", &MetaBottomBarButton::UnselectedBackgroundSprite);
    type.member("UnselectedRelativeWidth", &MetaBottomBarButton::UnselectedRelativeWidth);
    type.member("SelectedRelativeWidth", &MetaBottomBarButton::SelectedRelativeWidth);
    type.member("ResizeAnimationDuration", &MetaBottomBarButton::ResizeAnimationDuration);
    type.member("NameText", &MetaBottomBarButton::NameText);
    type.member("NameTextScaleAnimationDuration", &MetaBottomBarButton::NameTextScaleAnimationDuration);
    type.member("NameTextScaleAnimationEase", &MetaBottomBarButton::NameTextScaleAnimationEase);
    type.member("IconRoot", &MetaBottomBarButton::IconRoot);
    type.member("IconRectTransform", &MetaBottomBarButton::IconRectTransform);
    type.member("IconSelectedPosition", &MetaBottomBarButton::IconSelectedPosition);
    type.member("IconUnselectedPosition", &MetaBottomBarButton::IconUnselectedPosition);
    type.member("IconMoveAnimationDuration", &MetaBottomBarButton::IconMoveAnimationDuration);
    type.member("IconMoveAnimationEase", &MetaBottomBarButton::IconMoveAnimationEase);
    type.member("IconSizeChangeAnimationDuration", &MetaBottomBarButton::IconSizeChangeAnimationDuration);
    type.member("IconSizeChangeAnimationEase", &MetaBottomBarButton::IconSizeChangeAnimationEase);
    type.member("IconPunchScaleAnimationDuration", &MetaBottomBarButton::IconPunchScaleAnimationDuration);
    type.member("IconPunchScaleAnimationVibrato", &MetaBottomBarButton::IconPunchScaleAnimationVibrato);
    type.member("IconPunchScaleAnimationValue", &MetaBottomBarButton::IconPunchScaleAnimationValue);
    type.member("LockedIconRoot", &MetaBottomBarButton::LockedIconRoot);
    type.member("LockedNote", &MetaBottomBarButton::LockedNote);
    type.member("LockRectTransform", &MetaBottomBarButton::LockRectTransform);
    type.member("LockPunchScaleAnimationDuration", &MetaBottomBarButton::LockPunchScaleAnimationDuration);
    type.member("LockPunchScaleAnimationValue", &MetaBottomBarButton::LockPunchScaleAnimationValue);
    type.member("LockPunchScaleAnimationVibrato", &MetaBottomBarButton::LockPunchScaleAnimationVibrato);
    type.member("LockPunchScaleAnimationElasticity", &MetaBottomBarButton::LockPunchScaleAnimationElasticity);
    type.member("LockPunchScaleAnimationEase", &MetaBottomBarButton::LockPunchScaleAnimationEase);
}

// Has to run before the first tap, with a callback that can be called: OnButtonClick does not
// check it, and an empty std::function throws.
void MetaBottomBarButton::Init(bool isLocked, std::function<void(MetaScreenType)> onClick) {
    _isLocked = isLocked;
    _onClick = std::move(onClick);
    Button->RemoveAllAndAddListener({this, &MetaBottomBarButton::OnButtonClick});
    NameText->SetText(Runtime::Format(NameLocaleTemplate, ButtonType));
    // The icon and the lock stand in for each other; a tab may lack either.
    if (IconRoot) IconRoot->SetActive(!isLocked);
    if (LockedIconRoot) LockedIconRoot->SetActive(isLocked);
}

// Runs for each tab at each new selection and again when the bar is resized. A tab that stays
// chosen therefore plays its name and icon animations once more.
void MetaBottomBarButton::SetSelected(bool selected, float width) {
    BackgroundImage->Sprite = selected ? SelectedBackgroundSprite : UnselectedBackgroundSprite;
    // When the tab has an icon, both markers must be set, since they are read without a check.
    const auto marker = selected ? IconSelectedPosition : IconUnselectedPosition;
    if (IconRectTransform) {
        IconRectTransform->Transform.SetPosition(marker->Transform.GetPosition());
        IconRectTransform->Transform.SetSize(marker->Transform.GetSize());
    }
    // An icon that was still on its way to the other marker jumps there, and comes back from there.
    _selection = TweenHelper::ReplaceSequence(this, _selection);
    if (IconRectTransform) {
        // The target is given in the parent's space, so the icon meets the marker only if both
        // have the same parent, or parents that coincide.
        _selection.Join(MoveTo(*IconRectTransform, marker->Transform.GetLocalPosition(),
                               IconMoveAnimationDuration, Engine::Space::Local)
                            .SetEase(IconMoveAnimationEase));
        _selection.Join(
            SizeTo(*IconRectTransform, marker->Transform.GetSize(), IconSizeChangeAnimationDuration)
                .SetEase(IconSizeChangeAnimationEase));
    }

    Engine::SceneObject& name = NameText->Owner();
    name.SetActive(selected);
    if (selected) {
        // The growth starts over from here, whatever scale an earlier, unfinished one has left
        // behind.
        name.Transform.LocalScale = {};
        _selection.Join(ScaleTo(name, 1, NameTextScaleAnimationDuration).SetEase(NameTextScaleAnimationEase));
        // The same amount on each axis, 0.15 by default, keeps the icon's proportions while it
        // swells.
        const Engine::Punch punch{Engine::Vector3(1, 1, 1) * IconPunchScaleAnimationValue,
                                  IconPunchScaleAnimationVibrato};
        if (IconRectTransform)
            _selection.Join(PunchScale(*IconRectTransform, punch, IconPunchScaleAnimationDuration));
    }
    // A tab that keeps its width gets no tween. In a bar of 700 with three tabs of the default
    // shares, the chosen one takes 300 and the others 200 each; when the choice moves from the
    // first to the second, the third stays at 200. The comparison leaves room for rounding in
    // floats.
    if (!Runtime::Approximately(width, Owner().Transform.GetSize().X))
        _selection.Join(SizeTo(Owner(), Engine::Coordinate::X, width, ResizeAnimationDuration));
}

void MetaBottomBarButton::OnButtonClick() {
    // The shake needs a lock that is on show. The note below does not depend on it, so a locked
    // tab without a lock icon can still explain itself.
    if (_isLocked && LockedIconRoot && LockedIconRoot->IsActive() && LockRectTransform) {
        // The earlier punch is reset first, so that quick taps do not set two of them on the same
        // scale.
        TweenHelper::ResetSequence(_lockPunch);
        const Engine::Punch punch{Engine::Vector3(1, 1, 1) * LockPunchScaleAnimationValue,
                                  LockPunchScaleAnimationVibrato, LockPunchScaleAnimationElasticity};
        _lockPunch = PunchScale(*LockRectTransform, punch, LockPunchScaleAnimationDuration)
                         .SetEase(LockPunchScaleAnimationEase);
    }
    if (_isLocked && LockedNote) ShowLockedNote();
    _onClick(ButtonType);
}

void MetaBottomBarButton::ShowLockedNote() {
    constexpr float FadeSeconds = 0.2f, ReadingSeconds = 1.4f;
    // Without this, the fade-out of an earlier note would still pull the text away while the new
    // one wants it read. Left alone, a note lasts 0.2 + 1.4 + 0.2 = 1.8 seconds.
    _note.Kill();
    _note = TweenHelper::CreateSequence(this)
                .Append(FadeTo(*LockedNote, 1, FadeSeconds))
                .AppendInterval(ReadingSeconds)
                .Append(FadeTo(*LockedNote, 0, FadeSeconds));
}

}  // namespace Rerorod
