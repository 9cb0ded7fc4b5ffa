#pragma once

#include "engine/ui/SpriteRenderer.h"
#include "game/common_ui/BaseWrapper.h"

namespace Rerorod {

/// Shows one picture after the other in the world. Without a sprite renderer on its object it does nothing.
class SpriteRendererWrapper : public BaseWrapper<Engine::SpriteRenderer> {
public:
    Engine::Ref<Engine::SpriteRenderer> SpriteRenderer() const { return Value(); }
    /// The last one that was shown, also while the object hides.
    const Engine::Asset<Engine::Sprite>& CurrentSprite() const { return _currentSprite; }

    /// Shows the sprite; without one the object hides.
    void SetupSprite(const Engine::Asset<Engine::Sprite>& sprite, Engine::SortingLayer layer = {},
                     int32_t sortOrder = 0);
    /// Order 0 of the layer "Default" stands for what the renderer has already.
    void SetupOrder(Engine::SortingLayer layer, int32_t sortOrder);

private:
    Engine::Asset<Engine::Sprite> _currentSprite;
};

}  // namespace Rerorod
