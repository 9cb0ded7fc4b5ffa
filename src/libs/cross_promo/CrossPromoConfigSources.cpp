/*
 * Supplies the promo list, either handed over by the host or parsed from JSON text. Saved,
 * embedded and downloaded texts take the same path: parse, then store and announce the list only
 * if that succeeded. A text that fails therefore leaves the current list in place.
 */
#include "libs/cross_promo/CrossPromoConfigSources.h"

#include "engine/files/Resources.h"
#include "libs/cross_promo/CrossPromoExternalSettings.h"
#include "libs/cross_promo/CrossPromoSystemState.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace QL {

namespace {

constexpr int32_t MaxWaitingConfigs = 50;

}  // namespace

void ExternalCrossPromoConfigSource::UpdateConfig(std::shared_ptr<const PromoConfig> config) {
    // Stored before the event fires, because listeners fetch the list through LatestConfig.
    _latestConfig = std::move(config);
    OnConfigUpdated.Fire();
}

CrossPromoJsonConfigSource::CrossPromoJsonConfigSource(const CrossPromoExternalSettings& settings,
                                                       CrossPromoStateManager& stateManager)
    : _settings(settings),
      _stateManager(stateManager),
      _downloader(std::make_shared<CdnResourcesIntervalDownloader>(
          settings.LogCallback, settings.MaxActiveWebRequestsCount, MaxWaitingConfigs,
          [this](const DownloadResult& result) { return TryParseResponse(result); })) {
    // The remembered text goes first and the embedded one is read only if that is empty or broken.
    // If both fail, LatestConfig stays null until a download succeeds. Nobody can have subscribed
    // during construction, so the owner has to fetch this first list itself.
    if (!TryLoadConfigFromText(stateManager.State.LastConfigJsonText))
        TryLoadConfigFromText(
            Engine::Resources::Shared().Text(CrossPromoConstants::EmbeddedConfigPath).value_or(""));
    // The address is asked for once, here. With an empty one no download is ever requested and the
    // list loaded above stays.
    if (const std::string url = settings.UrlCallback(); !url.empty()) {
        _downloader->AddRepeatingDownloadRequest(
            Runtime::Format(CrossPromoConstants::RemoteConfigPathFormat, url),
            settings.ConfigDownloadInterval);
    }
}

std::shared_ptr<const PromoConfig> CrossPromoJsonConfigSource::ParseConfig(const std::string& text) const {
    _settings.Log("Quenlor.ConfigParser.ParseConfig: parse config (content: '{0}')", text);
    try {
        return std::make_shared<PromoConfig>(
            ObjectJsonSerializer({.IgnoreCase = true}).ToObject<PromoConfig>(text));
    } catch (const std::exception& failure) {
        _settings.LogError(
            "Quenlor.ConfigParser.ParseConfig: failed to parse config (exception: {0}, content: '{1}')",
            failure, text);
        return nullptr;
    }
}

bool CrossPromoJsonConfigSource::TryLoadConfigFromText(const std::string& text) {
    const std::shared_ptr<const PromoConfig> config = text.empty() ? nullptr : ParseConfig(text);
    if (config) UpdateConfig(config);
    return config != nullptr;
}

bool CrossPromoJsonConfigSource::TryParseResponse(DownloadResult result) {
    _settings.Log(
        "Quenlor.CrossPromoRemoveConfigDownloader.TryParseResponse: remote config text downloaded from "
        "'{0}': '{1}'",
        result.Url, result.Text);
    const bool isLoaded = TryLoadConfigFromText(result.Text);
    // The result is removed whether or not it could be parsed.
    _downloader->RemoveProcessedResult(result);
    // Only a text that parsed is remembered, so a broken download cannot displace the last good
    // one.
    if (isLoaded) _stateManager.State.LastConfigJsonText = result.Text;
    return isLoaded;
}

}  // namespace QL
