#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

namespace Engine {
class CanvasGroup;
}  // namespace Engine

namespace Rerorod {

/// On every card of the shop: what fades when the card comes in.
class ShopAppearAnimHolder : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;

    bool IsActive() const;

    void Validate() override;
};

/// Lets cards fade in and grow, one after the other.
class ShopAppearAnim {
public:
    static constexpr float HolderAnimDuration = 0.25f;

    void AppendAnimHolder(const Engine::Ref<ShopAppearAnimHolder>& holder);
    void Play();
    /// Jumps to the end, and forgets the cards.
    void DeInit();

private:
    std::vector<Engine::Ref<ShopAppearAnimHolder>> _appearAnimHolders;
    Engine::Sequence _showSequence;
};

}  // namespace Rerorod
