/*
 * Fills one recommended booster's slot: the icon comes from a search of the caller's sprite list
 * by type, and the optional counter is started and stopped together with the slot.
 */
#include "game/screens/boosters/BoosterRecommendationView.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterRecommendationView, "Rerorod.Common.UI.BoosterRecommendationView") {
    type.base<Engine::Component>();
    type.member("BoosterIcon", &BoosterRecommendationView::BoosterIcon);
    type.member("CounterView", &BoosterRecommendationView::CounterView);
}

void BoosterRecommendationView::Init(const std::vector<BoosterSprite>& sprites, BoosterType type) {
    const auto sprite = std::ranges::find(sprites, type, &BoosterSprite::Type);
    // A type without an entry clears the image's sprite, so no icon from an earlier Init stays
    // behind.
    BoosterIcon->Sprite = sprite == sprites.end() ? nullptr : sprite->Icon;
    if (CounterView) CounterView->Init(type);
}

void BoosterRecommendationView::Deinit() {
    if (CounterView) CounterView->Deinit();
}

}  // namespace Rerorod
