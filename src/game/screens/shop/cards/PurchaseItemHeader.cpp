/*
 * Gives a card's header the sprite and font material that belong to its type. SetupHeader searches
 * the list of looks and turns the whole object off when none fits.
 */
#include "game/screens/shop/cards/PurchaseItemHeader.h"

#include <algorithm>

#include "engine/assets/Assets.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(HeaderResources, "Rerorod.Common.UI.Shop.HeaderResources") {
    type.member("Type", &HeaderResources::Type);
    type.member("Sprite", &HeaderResources::Sprite);
    type.member("FontMaterial", &HeaderResources::FontMaterial);
}

DESCRIBE(PurchaseItemHeader, "Rerorod.Common.UI.Shop.PurchaseItemHeader") {
    type.base<Engine::Component>();
    type.member("HeaderBack", &PurchaseItemHeader::HeaderBack);
    type.member("HeaderText", &PurchaseItemHeader::HeaderText);
    type.member("HeaderResources", &PurchaseItemHeader::HeaderResources);
}

void PurchaseItemHeader::SetupHeader(HeaderType type) {
    // If a type is listed twice, the first entry wins.
    const auto look = std::ranges::find(HeaderResources, type, &Rerorod::HeaderResources::Type);
    // Unknown is also the default Type of an entry, so a blank entry could match it; the separate
    // test turns the header off even then.
    if (type == HeaderType::Unknown || look == HeaderResources.end()) return TurnOff();
    // An entry without a sprite changes nothing, not even the font material.
    if (!look->Sprite) return;
    HeaderBack->Sprite = look->Sprite;
    HeaderText->Material = Engine::Assets::Get().Material(look->FontMaterial);
}

void PurchaseItemHeader::TurnOff() {
    Owner().SetActive(false);
}

}  // namespace Rerorod
