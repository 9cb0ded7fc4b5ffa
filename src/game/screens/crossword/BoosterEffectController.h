#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/boosters/effects/BaseBoosterEffectController.h"

namespace Rerorod {
class RidoLetterItem;
}  // namespace Rerorod

namespace Rerorod::CrosswordLevel {

/// The boosters' effect on a crossword.
class BoosterEffectController : public BaseBoosterEffectController {
public:
    void AddLetter(const Engine::Ref<RidoLetterItem>& cell);
};

}  // namespace Rerorod::CrosswordLevel
