/*
 * Lays out the pieces of the tutorial overlay for a step: a hand, a ring and a tap area that
 * follow a hole, and a speech bubble with anchors of its own. The three hole views share the
 * anchoring in SetupRectTransformState. The ring and the tap area also take the hole's scale
 * through Cover, while the hand keeps its size. Setup may run again for another step, so the ring
 * and the bubble stop their earlier tween or timer before they start a new one.
 */
#include "game/screens/tutorial/TutorialViewParts.h"

#include <cmath>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "game/basics/TweenHelper.h"
#include "game/basics/enums/SceneEnums.h"
#include "game/common_ui/TextWrapper.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"
#include "game/screens/tutorial/TutorialView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseTutorialCursorView, "Rerorod.Tutorial.BaseTutorialCursorView")
{ type.base<GameComponent>(); }

DESCRIBE(TutorialCursorView, "Rerorod.Tutorial.TutorialCursorView")
{ type.base<BaseTutorialCursorView>(); }

DESCRIBE(TutorialCircleView, "Rerorod.Tutorial.TutorialCircleView")
{
    type.base<BaseTutorialCursorView>();
    type.member("Image", &TutorialCircleView::Image);
}

DESCRIBE(TutorialClickRect, "Rerorod.Tutorial.TutorialClickRect")
{ type.base<BaseTutorialCursorView>(); }

DESCRIBE(TutorialBubbleView, "Rerorod.Tutorial.TutorialBubbleView")
{
    type.base<Engine::Component>();
    type.member("CharacterImage", &TutorialBubbleView::CharacterImage);
    type.member("CharacterRoot", &TutorialBubbleView::CharacterRoot);
    type.member("Text", &TutorialBubbleView::Text);
    type.member("BubbleRoot", &TutorialBubbleView::BubbleRoot);
    type.member("BubbleHint", &TutorialBubbleView::BubbleHint);
}

DESCRIBE(BaseCustomTutorialView, "Rerorod.Tutorial.BaseCustomTutorialView")
{ type.base<Engine::Component>(); }

DESCRIBE(EmptyTutorialView, "Rerorod.Tutorial.EmptyTutorialView")
{ type.base<BaseCustomTutorialView>(); }

// Sets only the sign and keeps the magnitude, so repeated calls do not flip back: 1.5 mirrored
// gives -1.5, mirrored again it stays -1.5, and unmirrored it returns to 1.5.
static void SetMirrored(float& scale, bool mirror) {
    scale = std::copysign(scale, mirror ? -1.0f : 1.0f);
}

void BaseTutorialCursorView::SetupRectTransformState(const HoleScreenState& hole, Engine::Vector2 offset) {
    Engine::Transform& transform = Owner().Transform;
    transform.AnchorMin = GetAnchorMin(hole);
    transform.AnchorMax = GetAnchorMax(hole);
    transform.AnchoredPosition = hole.AnchoredPosition + offset;
}

// A left hole yields (0, 0.5), a right one (1, 0.5) and any other anchor (0.5, 0.5), so the
// vertical anchor stays in the middle.
Engine::Vector2 BaseTutorialCursorView::GetAnchorMin(const HoleScreenState& hole) {
    return {hole.Anchor == HoleAnchor::Left ? 0 : hole.Anchor == HoleAnchor::Right ? 1 : 0.5f, 0.5f};
}

void BaseTutorialCursorView::Cover(const HoleScreenState& hole) {
    SetupRectTransformState(hole);
    Owner().Transform.LocalScale = hole.Scale;
}

void TutorialCursorView::Setup(const TutorialCursorState& cursor, const HoleScreenState& hole) {
    // A hole of zero scale counts as no hole, so the hand stays hidden even when the step enables
    // it.
    SetActive(cursor.Enable && hole.Scale != Engine::Vector2());
    SetMirrored(Owner().Transform.LocalScale.X, cursor.MirrorX);
    SetupRectTransformState(hole, cursor.Offset);
}

void TutorialCircleView::Setup(const HoleScreenState& hole) {
    Cover(hole);
    SetActive(hole.Scale != Engine::Vector2());
    // The old tween must end before the reset, or two tweens would write FillAmount at once. Each
    // Setup thus draws the ring again from empty.
    _fill.Kill();
    Image->FillAmount = 0;
    _fill = TweenTo(*Image, &Engine::Image::FillAmount, 1, 1);
}

void TutorialClickRect::Setup(const HoleScreenState& hole) {
    Show();
    Cover(hole);
}

bool TutorialClickRect::IsClickInRect(Engine::Vector2 pixel) const {
    // A hidden rectangle accepts no click. The pixel is converted first because WorldRect is in
    // world space.
    return IsActive() && Owner().Transform.WorldRect().Contains(Engine::ScreenToWorld(Owner(), pixel));
}

void TutorialBubbleView::Setup(const TutorialBubbleState& state) {
    Owner().SetActive(state.Enable);
    Engine::Transform& transform = Owner().Transform;
    transform.AnchorMin = state.AnchorMin;
    transform.AnchorMax = state.AnchorMax;
    transform.AnchoredPosition = state.AnchoredPosition;
    // A zero size means that the step sets none, and the bubble keeps the size it has.
    if (state.BubbleSize != Engine::Vector2()) BubbleRoot->Transform.SetSize(state.BubbleSize);
    SetupMirrorByX(state.MirrorX);
    SetupMirrorByY(state.MirrorY);

    BubbleHint->SetActive(false);
    BubbleHint->Transform.AnchoredPosition = state.BubbleHintState.Offset;
    // A timer left from the step before would otherwise bring up the hint during this one.
    _hintTimer.Kill();
    if (state.BubbleHint)
        _hintTimer = TweenHelper::CreateSequence(this).InsertCallback(
            state.BubbleHintState.ShowDelay, [this] { BubbleHint->SetActive(true); });
}

void TutorialBubbleView::SetupText(const std::string& text) {
    Text->SetupText(text);
}

void TutorialBubbleView::SetupSprite(const Engine::Asset<Engine::Sprite>& sprite) {
    CharacterImage->Sprite = sprite;
    CharacterRoot->SetActive(sprite != nullptr);
}

void TutorialBubbleView::Mirror(float Engine::Vector3::*axis, bool mirror) {
    SetMirrored(Owner().Transform.LocalScale.*axis, mirror);
    SetMirrored(Text->Owner().Transform.LocalScale.*axis, mirror);
}

void TutorialBubbleView::SetupFromOtherBubble(const TutorialBubbleView& other) {
    if (&other == this) return;
    SetupSprite(other.CharacterImage->Sprite);
    SetupText(other.Text->Text()->Value);
    Owner().Transform.CopyFrom(other.Owner().Transform);
    // The copied scale already carries the other bubble's sign, so for this object the call
    // changes nothing. It is needed to give the text the same sign.
    SetupMirrorByX(Owner().Transform.LocalScale.X < 0);
    SetupMirrorByY(Owner().Transform.LocalScale.Y < 0);
}

void TutorialBubbleView::ShowBubbleHint() {
    _hintTimer.Kill();
    BubbleHint->SetActive(true);
}

void TutorialBubbleView::Hide() {
    // Without this the pending callback could still switch the hint on after the bubble is hidden.
    _hintTimer.Kill();
    Owner().SetActive(false);
}

void EmptyTutorialView::Init(TutorialView& view, BaseTutorialHandler&) {
    view.Cursor->Hide();
    view.Circle->Hide();
    view.ClickRect->Hide();
    view.Bubble->Hide();
}

}  // namespace Rerorod
