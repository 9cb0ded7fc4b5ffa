/*
 * Shows the badge that matches a label and hides the others. The text comes from a localization id
 * built from the label's name.
 */
#include "game/screens/shop/cards/ShopItemBadge.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "ql/core/EnumFactory.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BadgeType, "Rerorod.Common.UI.Shop.BadgeType") {
    type.member("LabelType", &BadgeType::LabelType);
    type.member("BadgeVisual", &BadgeType::BadgeVisual);
    type.member("BadgeText", &BadgeType::BadgeText);
}

DESCRIBE(ShopItemBadge, "Rerorod.Common.UI.Shop.ShopItemBadge") {
    type.base<Engine::Component>();
    type.member("ItemBadges", &ShopItemBadge::ItemBadges);
}

void ShopItemBadge::SetupBadge(LabelType label) {
    // Hiding comes before the search, so the early return below leaves no badge from an earlier
    // label.
    for (const BadgeType& badge : ItemBadges) badge.BadgeVisual->SetActive(false);
    const auto badge = std::ranges::find(ItemBadges, label, &BadgeType::LabelType);
    // Nothing is the default label of an entry, so an entry left blank could match it; testing the
    // label itself keeps that badge hidden.
    if (label == LabelType::Unknown || label == LabelType::Nothing || badge == ItemBadges.end()) return;
    badge->BadgeVisual->SetActive(true);
    badge->BadgeText->SetText(Runtime::Format("Windows.ShopWindow.Badges.{0}", QL::ConvertToString(label)));
}

}  // namespace Rerorod
