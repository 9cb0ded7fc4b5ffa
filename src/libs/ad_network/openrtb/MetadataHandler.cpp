/*
 * Joins a bid to the app that it advertises. The bid's cid and adid select a creative, the
 * creative's AppId selects an app, and that app's record gives the texts, the icon and the
 * redirect address. The lookup runs on the config in hand first; a miss leads to one download and
 * one more lookup. What goes wrong on the way is returned as a CloseReason in place of the
 * metadata.
 */
#include "libs/ad_network/openrtb/MetadataHandler.h"

#include "libs/ad_network/DescribeRecord.h"
#include "libs/ad_network/config/RemoteConfigLoader.h"
#include "runtime/Numbers.h"

namespace Quenlor::Ostrel {

DESCRIBE_RECORD(AppMetadataConfig, "Config", AppIcon, AppName, AppDescription, RedirectUrl,
                LocalizedAppTitles, LocalizedAppDescriptions)
DESCRIBE_RECORD(AdCreativeConfig, "Config", CompanyId, CreativeId, CustomCreativeId, AppId)
DESCRIBE_RECORD(AppMetadataConfigHolder, "Config", Apps, Creatives)

Engine::Task<MetadataHandler::Result> MetadataHandler::TryLoadMetadata(MetadataRequest request) {
    // A hit here skips the download altogether. A miss covers both cases, no config yet and a
    // config without this creative.
    const AdCreativeConfig* creative = TryGetCreative(request.Bid, true);
    if (!creative) {
        const auto loaded = TryLoadConfig(request.RequestTimer);
        const std::optional<CloseReason> failure = co_await loaded;
        if (failure) co_return *failure;
        // The first lookup gave null, so it has to be repeated on the config that TryLoadConfig
        // has just put in place. There is no third attempt.
        creative = TryGetCreative(request.Bid, false);
    }
    if (!creative) co_return CloseReason::Error_NoMetadataCreativeFound;
    // A creative was found, so _config is set, and TryParseConfig accepts no config without Apps.
    // Both can be dereferenced here without another check.
    const AppMetadataConfig* app = _config->Apps->Find(creative->AppId);
    if (!app) co_return CloseReason::Error_NoMetadataAppFound;
    // Describe takes its two records by value. It waits for the icon, and another call may replace
    // _config in the meantime, which would leave pointers into the old one dangling.
    const auto described = Describe(*creative, *app, request.RequestTimer);
    co_return co_await described;
}

// Searches the list in order and returns the first creative for which both ids match, so an
// earlier duplicate wins. The pointer leads into _config and holds only until TryParseConfig
// replaces that; don't keep it across a co_await.
const AdCreativeConfig* MetadataHandler::TryGetCreative(const OpenRtb::Bid& bid, bool isRetryAllowed) const {
    const std::string asked =
        Runtime::Format("TryGetCreative: companyId = '{0}', creativeId = '{1}'", bid.cid, bid.adid);
    _log.Info("{0}, isRetryAllowed = {1}", asked, isRetryAllowed);
    if (!_config) {
        _log.Info("TryGetCreative: config not found, try download before retry");
        return nullptr;
    }
    for (const AdCreativeConfig& creative : *_config->Creatives) {
        if (creative.CompanyId == bid.cid && creative.CreativeId == bid.adid) return &creative;
    }
    // The flag changes nothing but the log: a first miss is expected and gets an info line, a
    // second one a warning. The caller does the retry.
    if (isRetryAllowed)
        _log.Info("{0}, creative is not found, try download latest version of config", asked);
    else
        _log.Warning("{0}, creative still not found", asked);
    return nullptr;
}

// An empty optional means success here, and a value is the reason for the failure.
Engine::Task<std::optional<CloseReason>> MetadataHandler::TryLoadConfig(RequestTimer timer) {
    const AdNetworkSettings& settings = _context.Settings;
    // Without a CDN address there is nothing to ask, so this ends before a request is made or a
    // time recorded.
    if (settings.Addresses.Cdn.empty()) co_return CloseReason::Error_MetadataRequestError;
    const auto stopwatch = RequestTimer::StartNew();
    const auto request =
        _context.Helper.Send({.Url = CdnConfigurator::BaseUrl(settings) + "/appMetadata.json",
                              .TimeoutSeconds = Runtime::TruncateToInt32(settings.WebRequestTimeOut)});
    const HttpAnswer answer = co_await request;
    // Recorded before the answer is examined, so that failed downloads have their duration too.
    timer.Record("app_metadata_request_time", stopwatch);

    if (IsSuccess(answer)) {
        if (TryParseConfig(answer->Text())) co_return std::nullopt;
        // The download worked but its content is unusable, which gets a reason of its own, apart
        // from the request errors below.
        co_return CloseReason::Error_InvalidMetadata;
    }
    if (IsProtocolError(answer))
        _log.Warning("HandleRequestResult: result = protocol error, responseCode = {0}, text = '{1}'",
                     answer->Status(), answer->Text());
    else
        _log.Error("HandleRequestResult: error (connection? {0})", IsConnectionError(answer));
    co_return CloseReason::Error_MetadataRequestError;
}

bool MetadataHandler::TryParseConfig(const std::string& json) {
    try {
        // Parsed into a local first. _config is assigned only after both parts are known to be
        // present, so a broken document leaves the previous one in use.
        auto config = ReadJson<AppMetadataConfigHolder>(json);
        if (!config || !config->Apps || !config->Creatives)
            return _log.Error("TryLoadConfig: invalid config json = '{0}'", json);
        _config = std::move(config);
        return true;
    } catch (...) {
        return _log.Error("TryLoadConfig: parse config from json failed = '{0}', exception = {1}", json,
                          _context.ReportCaught());
    }
}

Engine::Task<MetadataHandler::Result> MetadataHandler::Describe(AdCreativeConfig creative,
                                                                AppMetadataConfig app, RequestTimer timer) {
    // AppIcon is relative to the base address: "icons/a.png" becomes the base, a slash and
    // "icons/a.png".
    const std::string iconUrl = CdnConfigurator::BaseUrl(_context.Settings) + "/" + app.AppIcon;
    const auto loaded = _pictures.LoadIconWithCache({iconUrl, timer});
    const TexturePtr icon = co_await loaded;
    // The icon is required: without it the whole lookup fails, even though the texts are at hand.
    if (!icon) {
        _log.Error("TryLoadIcon: failed to load texture from '{0}'", iconUrl);
        co_return CloseReason::Error_AppIconRequestError;
    }
    const AppMetadata shown{
        _localization.GetLocalizedValueFrom(app.LocalizedAppTitles, app.AppName),
        _localization.GetLocalizedValueFrom(app.LocalizedAppDescriptions, app.AppDescription),
        SpriteUtils::CreateSpriteFromTexture(icon)};
    const AdNetworkAppMetadata metadata{shown, app.RedirectUrl, creative.CustomCreativeId, iconUrl};
    co_return metadata;
}

}  // namespace Quenlor::Ostrel
