/*
 * Shows the picture of a pack, with an optional back picture and amount. Init finds both pictures
 * in the shared icon set by the view's Image, and Deinit clears the main one.
 */
#include "game/screens/shop/cards/PurchaseView.h"

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/common_ui/assets/ShopSpriteSetup.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/shop/PurchasesConfig.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(PurchaseView, "Rerorod.Common.UI.Shop.PurchaseView") {
    type.base<Engine::Component>();
    type.member("Item", &PurchaseView::Item);
    type.member("ShopSpriteSetup", &PurchaseView::ShopSpriteSetup);
    type.member("Back", &PurchaseView::Back);
    type.member("AmountText", &PurchaseView::AmountText);
}

static void ShowPackPicture(Engine::Image& image, const Engine::Asset<Engine::Sprite>& sprite) {
    image.Sprite = sprite;
    // The image is enabled only while it has a sprite, so passing null both clears and hides it.
    image.SetEnabled(sprite != nullptr);
}

void PurchaseView::Init(const RewardPackInfo* pack, const PurchaseViewInfo& view) {
    const ItemIconSet& icons = ShopSpriteSetup->ShopPackIcons;
    ShowPackPicture(*Item, icons.GetIcon(view.Image));
    // The size is taken from the sprite, so there must be one.
    if (Item->Sprite) Item->SetNativeSize();
    if (Back) ShowPackPicture(*Back, icons.GetBackIcon(view.Image));
    // Only the first reward counts: rewards with values 5 and 2 give "x5". A null or empty pack
    // gives "x1".
    if (AmountText)
        AmountText->Value =
            Runtime::Format("x{0}", pack && !pack->Rewards.empty() ? pack->Rewards.front().Value : 1);
}

void PurchaseView::Deinit() {
    ShowPackPicture(*Item, nullptr);
}

}  // namespace Rerorod
