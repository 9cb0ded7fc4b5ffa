#pragma once

#include <variant>

#include "libs/ad_common/LocalizationManager.h"
#include "libs/ad_network/cache/CacheStateManager.h"
#include "libs/ad_network/openrtb/BidResponse.h"

namespace Quenlor::Ostrel {

struct AppMetadataConfig {
    /// A path in the network's folder on its CDN.
    std::string AppIcon;
    std::string AppName, AppDescription, RedirectUrl;
    LocalizationManager::Storage LocalizedAppTitles, LocalizedAppDescriptions;
};

struct AdCreativeConfig {
    /// The first two are the exchange's, the third is the maker's own.
    std::string CompanyId, CreativeId, CustomCreativeId;
    std::string AppId;
};

struct AppMetadataConfigHolder {
    std::optional<Runtime::OrderedMap<std::string, AppMetadataConfig>> Apps;
    List<AdCreativeConfig> Creatives;
};

struct AdNetworkAppMetadata {
    AppMetadata StandardMetadata;
    std::string RedirectUrl, CustomCreativeId, AppIconUrl;
};

struct MetadataRequest {
    OpenRtb::Bid Bid;
    Ostrel::RequestTimer RequestTimer;
};

/// A bid does not say which app it advertises; a document on the maker's CDN does. The handler keeps that
/// document, and fetches it again only for a creative that it does not find there.
class MetadataHandler {
public:
    using Result = std::variant<AdNetworkAppMetadata, CloseReason>;

    MetadataHandler(NetworkContext& context, CachedRequestManager& pictures,
                    const LocalizationManager& localization)
        : _context(context),
          _log(context.Common.LogCallback, "Quenlor.MetadataHandler"),
          _pictures(pictures),
          _localization(localization) {}

    Engine::Task<Result> TryLoadMetadata(MetadataRequest request);

private:
    /// Null when the document in hand has none.
    const AdCreativeConfig* TryGetCreative(const OpenRtb::Bid& bid, bool isRetryAllowed) const;
    /// Gives why it failed; the old document stays then.
    Engine::Task<std::optional<CloseReason>> TryLoadConfig(RequestTimer timer);
    bool TryParseConfig(const std::string& json);
    Engine::Task<Result> Describe(AdCreativeConfig creative, AppMetadataConfig app, RequestTimer timer);

    NetworkContext& _context;
    const QL::PrefixedLog _log;
    CachedRequestManager& _pictures;
    const LocalizationManager& _localization;
    std::optional<AppMetadataConfigHolder> _config;
};

}  // namespace Quenlor::Ostrel
