#pragma once

#include <vector>

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/pool/SimplePool.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

struct CrosswordsRidoInfo;
class RidoLetterItem;

/// One letter on its way from the drawn word into the grid.
class RidoOpenEffectItemView : public Engine::Component {
public:
    // Seconds
    static constexpr float MoveOutDelay = 0.05f;
    static constexpr float AnimationDuration = 0.25f;

    /// Different ones bend the flight.
    Engine::Ease CurveX;
    Engine::Ease CurveY;
    Engine::Ref<Engine::Text> LetterText;

    void SetLetter(char16_t letter);
    /// Takes the origin's place at once. The cell opens when the letter lands.
    Engine::Sequence GetAnimationSequence(Engine::Text& origin, const Engine::Ref<RidoLetterItem>& target);
    /// Gives the view back to its pool.
    void Deinit();
};

class RidoOpenEffectItemViewPool : public SimplePool<RidoOpenEffectItemView> {};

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
