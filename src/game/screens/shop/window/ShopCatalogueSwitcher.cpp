/*
 * Keeps which part of the catalogue is chosen, and tells its listeners when a press changes it.
 * Init sets the state without firing, so its caller has to show the matching list itself.
 */
#include "game/screens/shop/window/ShopCatalogueSwitcher.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ShopCatalogueSwitcher, "Rerorod.Common.UI.Shop.ShopCatalogueSwitcher") {
    type.base<Engine::Component>();
    type.member("ButtonWrapper", &ShopCatalogueSwitcher::ButtonWrapper);
    type.member("ButtonText", &ShopCatalogueSwitcher::ButtonText);
}

void ShopCatalogueSwitcher::Init(ShopFilter::SectionType initialState) {
    _currentCatalogue = initialState;
    // Replaces earlier listeners, since a second Init would otherwise make one press switch twice,
    // back to where it began.
    ButtonWrapper->RemoveAllAndAddListener({this, &ShopCatalogueSwitcher::Switch});
    UpdateView();
}

void ShopCatalogueSwitcher::Switch() {
    using enum ShopFilter::SectionType;
    _currentCatalogue = _currentCatalogue == All ? OnlyBest : All;
    UpdateView();
    // Fired last, so listeners find the button already in its new state.
    OnCatalogueSwitched.Fire(_currentCatalogue);
}

void ShopCatalogueSwitcher::UpdateView() {
    const bool showsAll = _currentCatalogue == ShopFilter::SectionType::All;
    ButtonText->SetText(showsAll ? LessOffersTextId : MoreOffersTextId);
    Owner().SetActive(!showsAll);
}

}  // namespace Rerorod
