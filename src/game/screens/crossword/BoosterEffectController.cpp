#include "game/screens/crossword/BoosterEffectController.h"

#include "engine/objects/SceneObject.h"
#include "game/screens/crossword/GameLogic.h"
#include "game/screens/crossword/grid/RidoLetterItem.h"
#include "runtime/Describe.h"

namespace Rerorod::CrosswordLevel {

DESCRIBE(BoosterEffectController, "Rerorod.CrosswordLevel.Core.BoosterEffectController") {
    type.base<BaseBoosterEffectController>();
}

void BoosterEffectController::AddLetter(const Engine::Ref<RidoLetterItem>& cell) {
    AddTarget({&cell->Owner(), [cell] { GameLogic::Instance->OpenLetterByBooster(*cell); }, nullptr});
}

}  // namespace Rerorod::CrosswordLevel
