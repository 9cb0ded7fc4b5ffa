/*
 * Shows the speech bubble of a step with its text, its character and a hint that can appear after
 * a delay. Setup applies the layout, while text and picture come through their own methods.
 * _hintTimer holds the one pending hint and is killed wherever the hint's state is decided anew.
 */
#include "game/screens/tutorial/view/TutorialBubbleView.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Image.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/tutorials/TutorialSettings.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TutorialBubbleView, "Rerorod.Tutorial.TutorialBubbleView") {
    type.base<Engine::Component>();
    type.member("CharacterImage", &TutorialBubbleView::CharacterImage);
    type.member("CharacterRoot", &TutorialBubbleView::CharacterRoot);
    type.member("Text", &TutorialBubbleView::Text);
    type.member("BubbleRoot", &TutorialBubbleView::BubbleRoot);
    type.member("BubbleHint", &TutorialBubbleView::BubbleHint);
}

static void SetMirrored(float& scale, bool mirror) {
    // Takes the magnitude from scale and the sign from the flag, so 2 becomes -2 and a second call
    // leaves it there.
    scale = std::copysign(scale, mirror ? -1.0f : 1.0f);
}

void TutorialBubbleView::Setup(const TutorialBubbleState& state) {
    Owner().SetActive(state.Enable);
    Engine::Transform& transform = Owner().Transform;
    transform.AnchorMin = state.AnchorMin;
    transform.AnchorMax = state.AnchorMax;
    transform.AnchoredPosition = state.AnchoredPosition;
    // Zero stands for no size given and keeps the present one.
    if (state.BubbleSize != Engine::Vector2()) BubbleRoot->Transform.SetSize(state.BubbleSize);
    SetupMirrorByX(state.MirrorX);
    SetupMirrorByY(state.MirrorY);

    BubbleHint->SetActive(false);
    BubbleHint->Transform.AnchoredPosition = state.BubbleHintState.Offset;
    // Killed even when this step has no hint, or the timer of an earlier step would still fire.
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
    // The root is switched off as well, so an empty image is not left on screen.
    CharacterRoot->SetActive(sprite != nullptr);
}

// Flips the bubble and its text on the same axis. The two negative signs cancel out, -1 times -1
// being 1, and the words read normally.
void TutorialBubbleView::Mirror(float Engine::Vector3::* axis, bool mirror) {
    SetMirrored(Owner().Transform.LocalScale.*axis, mirror);
    SetMirrored(Text->Owner().Transform.LocalScale.*axis, mirror);
}

void TutorialBubbleView::SetupFromOtherBubble(const TutorialBubbleView& other) {
    if (&other == this) return;
    SetupSprite(other.CharacterImage->Sprite);
    SetupText(other.Text->Text()->Value);
    // Must come before the mirroring below, which reads the sign from the copied scale.
    Owner().Transform.CopyFrom(other.Owner().Transform);
    SetupMirrorByX(Owner().Transform.LocalScale.X < 0);
    SetupMirrorByY(Owner().Transform.LocalScale.Y < 0);
}

void TutorialBubbleView::ShowBubbleHint() {
    // The hint is shown at once, so the delayed callback is no longer needed.
    _hintTimer.Kill();
    BubbleHint->SetActive(true);
}

void TutorialBubbleView::Hide() {
    _hintTimer.Kill();
    Owner().SetActive(false);
}

}  // namespace Rerorod
