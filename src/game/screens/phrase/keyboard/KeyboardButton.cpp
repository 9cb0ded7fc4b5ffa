#include "game/screens/phrase/keyboard/KeyboardButton.h"

#include <algorithm>

#include "engine/graphics/Sprite.h"
#include "engine/motion/Ease.h"
#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/screens/phrase/PhraseField.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KeyboardButton, "Rerorod.Level.Keyboard.KeyboardButton") {
    type.base<Engine::Component>();
    type.member("ErrorLetterRotationAngle", &KeyboardButton::ErrorLetterRotationAngle);
    type.member("ErrorLetterRotationDuration", &KeyboardButton::ErrorLetterRotationDuration);
    type.member("FoundAndNumberedScaleDuration", &KeyboardButton::FoundAndNumberedScaleDuration);
    type.member("FoundAndNumberedScaleFactor", &KeyboardButton::FoundAndNumberedScaleFactor);
    type.member("FoundScaleDuration", &KeyboardButton::FoundScaleDuration);
    type.member("FoundScaleFactor", &KeyboardButton::FoundScaleFactor);
    type.member("ViewRotateRectTransform", &KeyboardButton::ViewRotateRectTransform);
    type.member("ViewScaleRectTransform", &KeyboardButton::ViewScaleRectTransform);
    type.member("Button", &KeyboardButton::Button);
    type.member("Image", &KeyboardButton::Image);
    type.member("Label", &KeyboardButton::Label);
    type.member("LabelDefaultColor", &KeyboardButton::LabelDefaultColor);
    type.member("LabelHighlightColor", &KeyboardButton::LabelHighlightColor);
    type.member("LabelFoundColor", &KeyboardButton::LabelFoundColor);
    type.member("LabelDisabledColor", &KeyboardButton::LabelDisabledColor);
    type.member("ButtonNormalImage", &KeyboardButton::ButtonNormalImage);
    type.member("ButtonFoundImage", &KeyboardButton::ButtonFoundImage);
    type.member("ButtonDisabledImage", &KeyboardButton::ButtonDisabledImage);
    type.member("ButtonGreenImage", &KeyboardButton::ButtonGreenImage);
    type.member("ButtonRedImage", &KeyboardButton::ButtonRedImage);
}

void KeyboardButton::Init(const std::string& letter) {
    Letter = Label->Value = Owner().Name = letter;
    ForceLock(true);
    Button->Clicked.Add({this, &KeyboardButton::OnClick});
}

void KeyboardButton::BlockForAllWords() {
    _isBlockedForAllWords = true;
    ForceLock(false);
}

void KeyboardButton::BlockForNumber(int32_t number) {
    _blockForNumbers.push_back(number);
    ForceLock(false);
}

void KeyboardButton::SelectedLetterNumber(int32_t number) {
    ForceLock(!_isBlockedForAllWords && std::ranges::count(_blockForNumbers, number) == 0);
}

void KeyboardButton::ForceLock(bool isInteractable) {
    if (isInteractable)
        SetDefaultState();
    else
        SetDisabledState();
    Button->Interactable = isInteractable;
}

void KeyboardButton::BlockInput(bool value) {
    if (_isBlockedForAllWords) return;
    Button->Sprites.Disabled = value ? Button->Sprites.Selected : ButtonDisabledImage;
    Button->Interactable = !value;
}

void KeyboardButton::Pulse(float scale, float seconds) {
    _animSequence = TweenHelper::ReplaceSequence(this, _animSequence);
    ViewScaleRectTransform->Transform.LocalScale = {1, 1, 1};
    _animSequence.OnStart([this] { SetGreenState(); })
        .Append(Engine::ScaleTo(*ViewScaleRectTransform, scale, seconds))
        .SetEase(Engine::Ease::InOutSine)
        .SetLoops(2, Engine::Loop::BackAndForth)
        .OnComplete([this] { OnFoundAnimationComplete(); });
}

/// The cell that was chosen meanwhile has decided whether the key is of use.
void KeyboardButton::OnFoundAnimationComplete() {
    ForceLock(Button->Interactable);
}

void KeyboardButton::StartErrorAnimation() {
    _animSequence = TweenHelper::ReplaceSequence(this, _animSequence);
    Button->Interactable = false;
    _animSequence
        .OnStart([this] {
            // The same frame may have brought another cell, for which the key is free.
            if (!Button->Interactable) SetRedState();
        })
        .Append(
            Engine::RotateTo(*ViewRotateRectTransform, ErrorLetterRotationAngle, ErrorLetterRotationDuration))
        .Insert(0.2, Engine::RotateTo(*ViewRotateRectTransform, -ErrorLetterRotationAngle,
                                      ErrorLetterRotationDuration))
        .SetEase(Engine::Ease::InOutSine)
        .SetLoops(2, Engine::Loop::BackAndForth)
        .OnComplete([this] {
            if (!Button->Interactable) SetDisabledState();
        });
}

bool KeyboardButton::IsPartlyFound() const {
    const PhraseField& field = *PhraseField::Instance;
    return field.FoundLetters.Contains(Letter) && field.UnFoundLetters.Contains(Letter);
}

void KeyboardButton::SetDefaultState() {
    const bool isMarked =
        GameState::Instance().DefsController->FeaturesInfo()->LetterHighlight && IsPartlyFound();
    Image->Sprite = Button->Sprites.Selected = isMarked ? ButtonFoundImage : ButtonNormalImage;
    Button->Sprites.Disabled = ButtonDisabledImage;
    Label->Color = isMarked ? LabelFoundColor : LabelDefaultColor;
}

void KeyboardButton::SetDisabledState() {
    Image->Sprite = ButtonNormalImage;
    Button->Sprites.Disabled = ButtonDisabledImage;
    Label->Color = LabelDisabledColor;
}

void KeyboardButton::SetGreenState() {
    Image->Sprite = Button->Sprites.Selected = Button->Sprites.Disabled = ButtonGreenImage;
    Label->Color = LabelHighlightColor;
}

void KeyboardButton::SetRedState() {
    Button->Sprites.Disabled = ButtonRedImage;
    Label->Color = LabelHighlightColor;
}

}  // namespace Rerorod
