/*
 * Swaps a sprite renderer's picture for the one that fits the provider's upgrade level.
 */
#include "game/kitchen/views/providers/SpriteFoodProviderView.h"

#include "game/basics/RerorodLogTag.h"
#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/views/ViewBases.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteFoodProviderView, "Rerorod.Kitchen.Views.SpriteFoodProviderView") {
    type.base<FoodProviderView>();
    type.member("TargetSprite", &SpriteFoodProviderView::TargetSprite);
    type.member("LevelSprites", &SpriteFoodProviderView::LevelSprites);
}

void SpriteFoodProviderView::Setup(bool enable, FoodProvider& provider) {
    // A renderer that is already set wins; the lookup just fills the gap.
    if (!TargetSprite) TargetSprite = Owner().GetComponent<Engine::SpriteRenderer>();
    FoodProviderView::Setup(enable, provider);
    // A missing renderer is logged and no more, since UpdateAppearance skips a null TargetSprite.
    if (!TargetSprite)
        QL::Log::TraceErrorFormat(RerorodLogTag::Kitchen,
                                  "SpriteFoodProviderView.Setup: No SpriteRenderer on GO {0}", Owner().Name);
}

void SpriteFoodProviderView::UpdateAppearance() {
    // An empty list keeps the picture the renderer already has.
    if (TargetSprite && !LevelSprites.empty()) TargetSprite->Sprite = AtLevel(LevelSprites, UpgradeLevel());
}

}  // namespace Rerorod
