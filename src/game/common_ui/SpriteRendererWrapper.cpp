/*
 * Puts a sprite, its layer and its order on the renderer, then shows the object; a missing sprite
 * hides it instead.
 */
#include "game/common_ui/SpriteRendererWrapper.h"

namespace Rerorod {

DESCRIBE(SpriteRendererWrapper, "Rerorod.Utils.ComponentWrappers.SpriteRendererWrapper") {
    type.base<Engine::Component>();
}

void SpriteRendererWrapper::SetupSprite(const Engine::Asset<Engine::Sprite>& sprite,
                                        Engine::SortingLayer layer, int32_t sortOrder) {
    const Engine::Ref<Engine::SpriteRenderer> renderer = SpriteRenderer();
    if (!renderer) return;
    // CurrentSprite keeps the sprite from before, as this returns ahead of the assignment.
    if (!sprite) return Hide();
    renderer->Sprite = _currentSprite = sprite;
    SetupOrder(layer, sortOrder);
    Show();
}

void SpriteRendererWrapper::SetupOrder(Engine::SortingLayer layer, int32_t sortOrder) {
    const Engine::Ref<Engine::SpriteRenderer> renderer = SpriteRenderer();
    // Only the pair of default layer and 0 is skipped: the default layer with order 1 sets both
    // values.
    if (!renderer || (layer == Engine::SortingLayer() && sortOrder == 0)) return;
    renderer->SortingLayer = layer;
    renderer->SortingOrder = sortOrder;
}

}  // namespace Rerorod
