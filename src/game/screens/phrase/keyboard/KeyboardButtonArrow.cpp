#include "game/screens/phrase/keyboard/KeyboardButtonArrow.h"

#include "engine/ui/widgets/Button.h"
#include "game/core/sound/SoundHelper.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(KeyboardButtonArrow, "Rerorod.Level.Keyboard.KeyboardButtonArrow") {
    type.base<Engine::Component>();
    type.member("Button", &KeyboardButtonArrow::Button);
    type.member("IsLeftArrow", &KeyboardButtonArrow::IsLeftArrow);
}

void KeyboardButtonArrow::OnStart() {
    Button->Clicked.Add({this, &KeyboardButtonArrow::OnClick});
}

void KeyboardButtonArrow::BlockInput(bool value) {
    Button->Interactable = !value;
}

void KeyboardButtonArrow::OnClick() {
    if (IsLeftArrow)
        PhraseField::Instance->MoveToPreviousLetter();
    else
        PhraseField::Instance->MoveToNextLetter();
    LetterItem::PlayLetterClickVibration();
    SoundHelper::PlaySound({"Letter_Selection", "Common"});
}

}  // namespace Rerorod
