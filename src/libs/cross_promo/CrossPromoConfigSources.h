#pragma once

#include <memory>
#include <string>

#include "libs/cross_promo/PromoConfig.h"
#include "ql/core/EventBus.h"
#include "ql/packs/CdnResourcesIntervalDownloader.h"

namespace QL {

class CrossPromoStateManager;
struct CrossPromoExternalSettings;

/// Where the list of promos comes from.
class ICrossPromoConfigSource {
public:
    virtual ~ICrossPromoConfigSource() = default;

    EventBus<> OnConfigUpdated;

    /// Null before the first.
    virtual std::shared_ptr<const PromoConfig> LatestConfig() const = 0;
    virtual void Deinit() {}
};

/// The list that the host gives.
class ExternalCrossPromoConfigSource : public ICrossPromoConfigSource {
public:
    void UpdateConfig(std::shared_ptr<const PromoConfig> config);
    std::shared_ptr<const PromoConfig> LatestConfig() const override { return _latestConfig; }

private:
    std::shared_ptr<const PromoConfig> _latestConfig;
};

/// The list from a JSON file on the CDN, downloaded again and again. Until the first arrives it is the last
/// one that could be read, or else the one that ships with the program.
class CrossPromoJsonConfigSource : public ExternalCrossPromoConfigSource {
public:
    CrossPromoJsonConfigSource(const CrossPromoExternalSettings& settings,
                               CrossPromoStateManager& stateManager);

    void Deinit() override { _downloader->Deinit(); }

private:
    /// Null, and logged, when the text cannot be read.
    std::shared_ptr<const PromoConfig> ParseConfig(const std::string& text) const;
    bool TryLoadConfigFromText(const std::string& text);
    bool TryParseResponse(DownloadResult result);

    const CrossPromoExternalSettings& _settings;
    CrossPromoStateManager& _stateManager;
    const std::shared_ptr<CdnResourcesIntervalDownloader> _downloader;
};

}  // namespace QL
