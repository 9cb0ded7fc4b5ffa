/*
 * Lets parts of a button change their look with the state of an ad placement. The current status
 * is looked up in a table of status and value pairs, and the value found is put on the controlled
 * component: a sprite for images, a material loaded by name for texts. The templates here register
 * the fields that both table views share.
 */
#include "game/screens/ads/ItemAdView.h"

#include "engine/assets/Assets.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/ads/AdvertisementManager.h"
#include "game/core/state/GameState.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

namespace {

// Each view is a separate instantiation with its own Item type, so the shared fields are
// registered through a template and not on a common base.
template <class View>
void DescribeAdView(Runtime::TypeBuilder<View>& type) {
    type.template base<BaseAdView>();
    type.member("Items", &View::Items);
    type.member("ControlledComponent", &View::ControlledComponent);
}

template <class Item>
void DescribeAdViewItem(Runtime::TypeBuilder<Item>& type) {
    type.member("Status", &Item::Status);
    type.member("Value", &Item::Value);
}

}  // namespace

DESCRIBE(BaseAdView, "Rerorod.Common.UI.CommonWindows.AdViews.BaseAdView") {
    type.base<Engine::Component>();
}

DESCRIBE(AdImageView, "Rerorod.Common.UI.CommonWindows.AdViews.AdImageView") {
    DescribeAdView(type);
}

DESCRIBE(AdImageView::Item, "Rerorod.Common.UI.CommonWindows.AdViews.AdImageViewItem") {
    DescribeAdViewItem(type);
}

DESCRIBE(AdTextMaterialView, "Rerorod.Common.UI.CommonWindows.AdViews.AdTextMaterialView") {
    DescribeAdView(type);
}

DESCRIBE(AdTextMaterialView::Item, "Rerorod.Common.UI.CommonWindows.AdViews.AdTextMaterialViewItem") {
    DescribeAdViewItem(type);
}

AdStatus BaseAdView::GetAdStatus(AdPlacementType type) {
    const auto ads = GameState::TryGetManager<AdvertisementManager>();
    // A missing manager maps to a real status, so a table can hold a row for it like for the
    // others.
    return ads ? ads->GetAdStatus(type) : AdStatus::PlacementNotAvailable;
}

void AdTextMaterialView::Init(AdPlacementType type) {
    // The present material's name is the default, so a status without a row keeps the current
    // look. Only an empty name, from a row or from the material itself, ends in the error below.
    const std::string name = GetValue(type, ControlledComponent->Material.Name);
    if (name.empty())
        return QL::Log::TraceError(RerorodLogTag::Behaviour, "Can't set null as a text material");
    ControlledComponent->Material = Engine::Assets::Get().Material(name);
}

}  // namespace Rerorod
