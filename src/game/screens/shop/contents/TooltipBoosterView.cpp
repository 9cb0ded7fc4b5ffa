/*
 * Fills a picture and its caption through wrappers. The two methods set the sprite alike and
 * differ in the caption, which is a number or a duration turned into text; a later call replaces
 * what an earlier one set.
 */
#include "game/screens/shop/contents/TooltipBoosterView.h"

#include "engine/graphics/Sprite.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(TooltipBoosterView, "Rerorod.Common.UI.Shop.TooltipBoosterView") {
    type.base<Engine::Component>();
    type.member("CounterText", &TooltipBoosterView::CounterText);
    type.member("Image", &TooltipBoosterView::Image);
}

void TooltipBoosterView::Init(int32_t count, const Engine::Asset<Engine::Sprite>& sprite) {
    Image->SetupSprite(sprite);
    CounterText->SetupText(count);
}

void TooltipBoosterView::InitDuration(QL::TimeDelta duration, const Engine::Asset<Engine::Sprite>& sprite) {
    Image->SetupSprite(sprite);
    // Formatted once, so the text does not count down by itself.
    CounterText->SetupText(TimeDeltaExtensions::GetTimeString(duration));
}

}  // namespace Rerorod
