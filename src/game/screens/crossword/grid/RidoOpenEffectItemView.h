#pragma once

#include "engine/motion/Ease.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/pool/SimplePool.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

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

}  // namespace Rerorod
