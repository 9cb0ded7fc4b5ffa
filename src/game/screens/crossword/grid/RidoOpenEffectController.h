#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "game/screens/crossword/grid/RidoOpenEffectItemView.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

struct CrosswordsRidoInfo;

/// Flies the letters of a right word into their cells, one after the other, and then announces the word as
/// opened. A word that is still in the air when the next one comes lands at once, so words arrive in their
/// order.
class RidoOpenEffectController : public BaseLevelComponent {
public:
    static constexpr float DelayBetweenLetters = 0.15f;  // seconds

    Engine::Ref<RidoOpenEffectItemViewPool> ViewsPool;

    void PlayEffect(const CrosswordsRidoInfo& word,
                    const std::vector<Engine::Ref<Engine::Text>>& labelLetters);
    /// The word that is in the air, if any, arrives at once.
    void Land();

private:
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
