/*
 * Works as one choice in a group of filter buttons. A press runs Select, which marks the filter,
 * hands it to the callback from Init and then redraws the sprite. Unselecting the others is left
 * to the receiver of the callback, as a filter knows nothing of its neighbours.
 */
#include "game/screens/shop/window/ShopFilter.h"

#include <utility>

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/screens/shop/window/ShopAppearAnim.h"
#include "runtime/Describe.h"

namespace Rerorod {

using ShopSectionType = ShopFilter::SectionType;
DESCRIBE_ENUM(ShopSectionType, "Rerorod.Common.UI.Shop.ShopFilter.SectionType", OnlyBest, All)

DESCRIBE(ShopFilter, "Rerorod.Common.UI.Shop.ShopFilter") {
    type.base<Engine::Component>();
    type.member("OnSprite", &ShopFilter::OnSprite);
    type.member("OffSprite", &ShopFilter::OffSprite);
    type.member("ButtonWrapper", &ShopFilter::ButtonWrapper);
    type.member("ImageWrapper", &ShopFilter::ImageWrapper);
    type.member("AnimHolder", &ShopFilter::AnimHolder);
    type.member("Section", &ShopFilter::Section);
}

void ShopFilter::Validate() {
    // References set beforehand are kept; just the empty ones are looked up on the same object.
    if (!ButtonWrapper) ButtonWrapper = Owner().GetComponent<Rerorod::ButtonWrapper>();
    if (!ImageWrapper) ImageWrapper = Owner().GetComponent<Rerorod::ImageWrapper>();
    if (!AnimHolder) AnimHolder = Owner().GetComponent<ShopAppearAnimHolder>();
}

void ShopFilter::Init(std::function<void(ShopFilter&)> onSelected) {
    _onSelected = std::move(onSelected);
    ButtonWrapper->RemoveAllAndAddListener({this, &ShopFilter::Select});
    UpdateView();
}

void ShopFilter::Select() {
    // The flag is set before the callback, so a repeated press, or a Select from within the
    // callback, ends here.
    if (std::exchange(_isSelected, true)) return;
    if (_onSelected) _onSelected(*this);
    // Drawn after the callback, so the sprite is right even if the callback has unselected this
    // filter.
    UpdateView();
}

void ShopFilter::Unselect() {
    _isSelected = false;
    UpdateView();
}

void ShopFilter::DeInit() {
    // Leaves the flag and the sprite off for the next Init, which does not reset the flag itself.
    Unselect();
    _onSelected = nullptr;
    ButtonWrapper->RemoveAllListeners();
}

void ShopFilter::UpdateView() {
    ImageWrapper->SetupSprite(_isSelected ? OnSprite : OffSprite);
}

}  // namespace Rerorod
