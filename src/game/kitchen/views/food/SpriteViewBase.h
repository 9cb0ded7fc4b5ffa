#pragma once

#include "engine/graphics/Sprite.h"
#include "engine/ui/SpriteRenderer.h"
#include "game/common_ui/SpriteRendererWrapper.h"
#include "game/kitchen/views/FoodLooks.h"
#include "game/kitchen/views/ViewBases.h"

namespace Rerorod {

/// What the views of foods, dishes and orders that draw one sprite have in common.
template <class Interface>
class SpriteViewBase : public CommonViewBase<SpriteRendererWrapper, Engine::SpriteRenderer, Interface> {
public:
    int32_t SortingOrder = 0;

    void SetupOrderInLayer(Engine::SortingLayer layer, int32_t startIndex) override {
        this->ViewComponent().SetupOrder(layer, startIndex + SortingOrder);
    }

protected:
    using SpriteAsset = Engine::Asset<Engine::Sprite>;

    Engine::Transform& Picture() { return this->ViewComponent().Owner().Transform; }
    /// Without a sprite the picture hides.
    void ShowSprite(const SpriteAsset& sprite) {
        this->ViewComponent().SetupSprite(sprite, FoodSortingLayer, SortingOrder);
    }
    void FitIntoOrder(const SpriteAsset& measured, float maxWidth, float maxHeight) {
        if (measured) Picture().LocalScale = ScaleToFitOrder(*measured, maxWidth, maxHeight);
    }
    /// Of the first look that fits the dish; none without such a look.
    SpriteAsset SpriteFor(const std::vector<FoodDependedSpriteView>& looks,
                          const FoodControllers& foods) const {
        const FoodDependedSpriteView* look = FindLook(looks, foods);
        return look ? this->LevelSprite(look->LevelSprites) : nullptr;
    }
};

}  // namespace Rerorod
