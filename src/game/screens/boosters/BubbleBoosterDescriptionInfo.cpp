/*
 * Fills a bubble's title and text with the shop's translated strings for a type. It does not open
 * the bubble, so Init has to run before the bubble is shown for a different booster.
 */
#include "game/screens/boosters/BubbleBoosterDescriptionInfo.h"

#include "engine/ui/Text.h"
#include "game/screens/boosters/BoosterTextGetter.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BubbleBoosterDescriptionInfo, "Rerorod.Common.UI.BubbleBoosterDescriptionInfo") {
    type.base<Engine::Component>();
    type.member("BoosterTitle", &BubbleBoosterDescriptionInfo::BoosterTitle);
    type.member("BoosterDescription", &BubbleBoosterDescriptionInfo::BoosterDescription);
}

void BubbleBoosterDescriptionInfo::Init(BoosterType type) {
    BoosterTitle->Value = BoosterTextGetter::GetName(type);
    BoosterDescription->Value = BoosterTextGetter::GetDescription(type);
}

}  // namespace Rerorod
