/*
 * Holds the current promo list and looks promos up in it. The config manager copies the list
 * pointer from its source on Init and again whenever the source announces a change, then fires its
 * own event. The info provider keeps no copy and reads the manager's config on each call, so its
 * answers change with the next config.
 */
#include "libs/cross_promo/CrossPromoInfoProvider.h"

#include <algorithm>

#include "libs/cross_promo/CrossPromoConfigSources.h"
#include "libs/cross_promo/CrossPromoExternalSettings.h"

namespace QL {

void CrossPromoConfigManager::Init(CrossPromoStateManager& stateManager,
                                   const CrossPromoExternalSettings& settings) {
    // A second Init must first let go of the old source, or that source would go on calling this
    // object.
    Deinit();
    _source = settings.ConfigSourceOverride;
    if (!_source) _source = std::make_shared<CrossPromoJsonConfigSource>(settings, stateManager);
    // A source may have loaded its list before anyone could subscribe, so the list is fetched once
    // by hand. Listeners are told even if it is null.
    TakeLatestConfig();
    _source->OnConfigUpdated.Subscribe(this, {this, &CrossPromoConfigManager::TakeLatestConfig});
}

void CrossPromoConfigManager::Deinit() {
    if (!_source) return;
    _source->OnConfigUpdated.Unsubscribe({this, &CrossPromoConfigManager::TakeLatestConfig});
    // The member is emptied before the source is shut down, so a repeated Deinit returns at the
    // top. The last config is kept.
    std::exchange(_source, nullptr)->Deinit();
}

void CrossPromoConfigManager::TakeLatestConfig() {
    SetConfig(_source->LatestConfig());
}

void CrossPromoConfigManager::SetConfig(std::shared_ptr<const PromoConfig> config) {
    _config = std::move(config);
    OnConfigChanged.Fire();
}

const std::vector<PromoInfo>& CrossPromoInfoProvider::AllPromos() const {
    // Gives the returned reference something lasting to point to while there is no config.
    static const std::vector<PromoInfo> none;
    return HasConfig() ? _configManager.Config()->Promos : none;
}

const PromoInfo* CrossPromoInfoProvider::GetPromoInfo(const std::string& promoId) const {
    const auto found = std::ranges::find(AllPromos(), promoId, &PromoInfo::PromoId);
    // An empty id finds nothing, even if a promo in the list has one. Of promos with the same id
    // the first is taken.
    return promoId.empty() || found == AllPromos().end() ? nullptr : &*found;
}

const PromoInfo* CrossPromoInfoProvider::GetPromoInfo(int32_t index) const {
    if (index >= 0 && index < PromosCount()) return &AllPromos()[static_cast<size_t>(index)];
    _settings.LogError(
        "Quenlor.CrossPromoInfoProvider.GetPromoInfo: Can't find promo info with index {0}. Index is out of "
        "range",
        index);
    return nullptr;
}

int32_t CrossPromoInfoProvider::GetPromoIndex(const std::string& promoId) const {
    const PromoInfo* promo = GetPromoInfo(promoId);
    // The pointer leads into the list itself, so its distance from the start is the index: the
    // third promo gives 2.
    return promo ? static_cast<int32_t>(promo - AllPromos().data()) : -1;
}

std::vector<std::string> CrossPromoInfoProvider::GetResourcePackIds() const {
    std::vector<std::string> ids;
    for (const PromoInfo& promo : AllPromos()) ids.push_back(promo.PromoId);
    return ids;
}

}  // namespace QL
