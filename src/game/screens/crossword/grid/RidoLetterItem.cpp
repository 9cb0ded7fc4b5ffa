/*
 * Shows one grid cell as blank, closed or opened by switching its parts on and off.
 * LetterStateInfo is the record that IsClosed reads, while SetState changes only what is seen, so
 * a lasting change has to go through Init or OpenLetter, which do both.
 */
#include "game/screens/crossword/grid/RidoLetterItem.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/screens/crossword/VisualVariantsHolder.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(RidoLetterItem, "Rerorod.CrosswordLevel.RidoLetterItem") {
    type.base<Engine::Component>();
    type.member("LetterSelector", &RidoLetterItem::LetterSelector);
    type.member("OpenedLetterBackground", &RidoLetterItem::OpenedLetterBackground);
    type.member("ClosedLetterBackground", &RidoLetterItem::ClosedLetterBackground);
    type.member("LetterText", &RidoLetterItem::LetterText);
}

void RidoLetterItem::Init(const Rerorod::LetterStateInfo& info) {
    LetterStateInfo = info;
    if (info.Letter == 0) return SetState(RidoLetterItemState::Empty);
    // The text is set for a closed cell too, where SetState keeps it hidden, so OpenLetter needs
    // no letter of its own.
    LetterText->Value = Runtime::ToText(info.Letter);
    SetState(info.Opened ? RidoLetterItemState::Opened : RidoLetterItemState::Closed);
}

void RidoLetterItem::SetVisual(const VisualVariant& variant) {
    OpenedLetterBackground->Sprite = variant.LetterBackground;
}

void RidoLetterItem::SetState(RidoLetterItemState state) {
    ClosedLetterBackground->Owner().SetActive(state == RidoLetterItemState::Closed);
    OpenedLetterBackground->Owner().SetActive(state == RidoLetterItemState::Opened);
    LetterText->Owner().SetActive(state == RidoLetterItemState::Opened);
    // Only a closed cell takes taps, so an opened or empty one cannot be selected by tapping.
    LetterSelector->Button()->Interactable = state == RidoLetterItemState::Closed;
}

void RidoLetterItem::SetSelected(bool isSelected) {
    LetterSelector->Button()->IsSelected = isSelected;
}

void RidoLetterItem::OpenLetter() {
    LetterStateInfo.Opened = true;
    SetState(RidoLetterItemState::Opened);
}

}  // namespace Rerorod
