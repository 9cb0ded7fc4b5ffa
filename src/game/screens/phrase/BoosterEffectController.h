#pragma once

#include "engine/objects/Ref.h"
#include "game/screens/boosters/effects/BaseBoosterEffectController.h"

namespace Rerorod {
class LetterItem;
}  // namespace Rerorod

namespace Rerorod::PhraseLevel {

/// The boosters' effect on a phrase. One that is taller than its sheet scrolls to each cell first.
class BoosterEffectController : public BaseBoosterEffectController {
public:
    void AddLetter(const Engine::Ref<LetterItem>& cell);
};

}  // namespace Rerorod::PhraseLevel
