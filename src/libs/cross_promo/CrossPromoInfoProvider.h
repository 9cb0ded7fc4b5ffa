#pragma once

#include <memory>

#include "libs/cross_promo/PromoConfig.h"
#include "ql/core/EventBus.h"

namespace QL {

class CrossPromoStateManager;
class ICrossPromoConfigSource;
struct CrossPromoExternalSettings;

/// Follows the source of the list of promos: the host's, or else the library's own.
class CrossPromoConfigManager {
public:
    ~CrossPromoConfigManager() { Deinit(); }

    EventBus<> OnConfigChanged;

    void Init(CrossPromoStateManager& stateManager, const CrossPromoExternalSettings& settings);
    void Deinit();
    /// Null until the source has one, which is not the same as a list without promos.
    const std::shared_ptr<const PromoConfig>& Config() const { return _config; }

private:
    void TakeLatestConfig();

    std::shared_ptr<ICrossPromoConfigSource> _source;
    std::shared_ptr<const PromoConfig> _config;
};

/// Looks promos up in the current config. Each promo is one pack of pictures.
class CrossPromoInfoProvider {
public:
    explicit CrossPromoInfoProvider(const CrossPromoConfigManager& configManager) : _configManager(configManager) {}

    bool HasConfig() const { return _configManager.Config() != nullptr; }
    const std::vector<PromoInfo>& AllPromos() const;
    bool HasPromoInfo(const std::string& promoId) const { return GetPromoIndex(promoId) >= 0; }
    /// Null when there is none. It holds until the next config.
    const PromoInfo* GetPromoInfo(const std::string& promoId) const;
    /// -1 when there is none.
    int32_t GetPromoIndex(const std::string& promoId) const;
    std::vector<std::string> GetResourcePackIds() const;

private:
    const CrossPromoConfigManager& _configManager;
};

}  // namespace QL
