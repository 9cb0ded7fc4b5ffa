#pragma once

#include <vector>

#include "engine/ui/SpriteRenderer.h"
#include "game/kitchen/views/FoodProviderView.h"

namespace Rerorod {

/// Shows a food provider as a still picture, one for each level of its upgrade.
class SpriteFoodProviderView : public FoodProviderView {
public:
    /// That of its own object, unless set.
    Engine::Ref<Engine::SpriteRenderer> TargetSprite;
    std::vector<Engine::Asset<Engine::Sprite>> LevelSprites;

    void Setup(bool enable, FoodProvider& provider) override;

private:
    void UpdateAppearance() override;
};

}  // namespace Rerorod
