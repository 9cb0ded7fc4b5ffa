#include "game/screens/phrase/BoosterEffectController.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "runtime/Describe.h"

namespace Rerorod::PhraseLevel {

DESCRIBE(BoosterEffectController, "Rerorod.Level.Core.BoosterEffectController") {
    type.base<BaseBoosterEffectController>();
}

void BoosterEffectController::AddLetter(const Engine::Ref<LetterItem>& cell) {
    Target target;
    target.Cell = &cell->Owner();
    target.Open = [cell] {
        PhraseField::Instance->OpenLetterByBooster(*cell);
        cell->PlayBoosterVFx();
    };
    if (PhraseField::Instance->IsScrollContentLargerThenOneScreen())
        target.ScrollTo = [cell] { PhraseField::Instance->ScrollToElement(*cell->Owner().Parent()); };
    AddTarget(std::move(target));
}

}  // namespace Rerorod::PhraseLevel
