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
    void SetConfig(std::shared_ptr<const PromoConfig> config);

private:
    void TakeLatestConfig();

    std::shared_ptr<ICrossPromoConfigSource> _source;
    std::shared_ptr<const PromoConfig> _config;
};

/// Looks promos up in the current config. Each promo is one pack of pictures.
class CrossPromoInfoProvider {
public:
    CrossPromoInfoProvider(const CrossPromoExternalSettings& settings,
                           const CrossPromoConfigManager& configManager)
        : _settings(settings), _configManager(configManager) {}

    bool HasConfig() const { return _configManager.Config() != nullptr; }
    const std::vector<PromoInfo>& AllPromos() const;
    int32_t PromosCount() const { return static_cast<int32_t>(AllPromos().size()); }
    bool HasPromoInfo(const std::string& promoId) const { return GetPromoIndex(promoId) >= 0; }
    /// Null when there is none. It holds until the next config.
    const PromoInfo* GetPromoInfo(const std::string& promoId) const;
    /// A position that the list does not have is logged.
    const PromoInfo* GetPromoInfo(int32_t index) const;
    /// -1 when there is none.
    int32_t GetPromoIndex(const std::string& promoId) const;
    std::vector<std::string> GetResourcePackIds() const;

private:
    const CrossPromoExternalSettings& _settings;
    const CrossPromoConfigManager& _configManager;
};

}  // namespace QL
