#pragma once

#include "engine/objects/Component.h"
#include "game/screens/shop/window/ShopFilter.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

class ButtonWrapper;
class LocaleTextDynamic;

/// "More offers": leads from the best packs to all of them, and then hides.
class ShopCatalogueSwitcher : public Engine::Component {
public:
    static constexpr const char* MoreOffersTextId = "Windows.ShopWindow.MoreOffers";
    static constexpr const char* LessOffersTextId = "Windows.ShopWindow.LessOffers";

    Engine::Ref<Rerorod::ButtonWrapper> ButtonWrapper;
    Engine::Ref<LocaleTextDynamic> ButtonText;
    QL::EventBus<ShopFilter::SectionType> OnCatalogueSwitched;

    void Init(ShopFilter::SectionType initialState);

private:
    void Switch();
    void UpdateView();

    ShopFilter::SectionType _currentCatalogue = ShopFilter::SectionType::OnlyBest;
};

}  // namespace Rerorod
