#include "libs/ad_system/AdSystemResourceManager.h"

#include "engine/files/Files.h"
#include "engine/files/Resources.h"
#include "engine/net/HttpCall.h"
#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_system/AdSystemSettings.h"

namespace Quenlor {

namespace {

using Engine::HttpCall;
using Engine::HttpResult;

constexpr const char* EmbeddedConfigPath = "AdSystem/adconfig";
constexpr const char* InvalidDownload = "Invalid downloaded file";
constexpr int64_t LargestConfig = 1 << 20;
/// What comes unsound, or finds no room, three times is not fetched again until the next start.
constexpr int UnsoundDownloadLimit = 3;

float TimerOf(Runtime::TimeSpan interval) {
    return static_cast<float>(interval.TotalSeconds());
}

bool IsNetworkError(const HttpCall& call) {
    return call.Result() == HttpResult::ConnectionError;
}

bool IsHttpError(const HttpCall& call) {
    return call.Result() == HttpResult::ProtocolError;
}

/// A CDN that lists nothing says "forbidden" for what it does not have.
bool IsNotFound(const HttpCall& call) {
    return call.Status() == 403 || call.Status() == 404;
}

}  // namespace

AdSystemResourceManager::AdSystemResourceManager(const AdCommonSettings& commonSettings,
                                                 const AdSystemSettings& systemSettings,
                                                 AdSystemRuntimeStateHolder& holder)
    : Files(commonSettings),
      _commonSettings(commonSettings),
      _systemSettings(systemSettings),
      _holder(holder),
      _state(holder.State),
      _deviceStateManager(commonSettings) {}

void AdSystemResourceManager::Init() {
    _deviceStateManager.LoadDeviceState();
    _state = AdSystemRuntimeState();
    LoadEmbeddedConfig();
    _state.ShouldLoadRemoteConfig = _systemSettings.DownloadRemoteConfigImmediately;
}

void AdSystemResourceManager::UpdateRemoteConfigDownloadTimer(float seconds) {
    if (_state.DownloadRemoteConfigTimer > 0) _state.DownloadRemoteConfigTimer -= seconds;
    if (_state.DownloadRemoteConfigTimer <= 0) _state.ShouldLoadRemoteConfig = true;
}

void AdSystemResourceManager::UpdateRemoteResourceDownloadTimers(float seconds) {
    for (auto& [name, file] : _state.RemoteResourceState) {
        if (file.DownloadTimer > 0) file.DownloadTimer -= seconds;
    }
}

void AdSystemResourceManager::FinishRequests() {
    if (const auto call = _state.RemoteConfigRequest.TakeFinished()) FinishConfigRequest(*call);
    for (auto& [name, file] : _state.RemoteResourceState) {
        if (const auto call = file.Request.TakeFinished()) {
            AdvanceResourceRetryTimer(file, _systemSettings.RemoteResourceFailRetryInterval);
            file.Ready = TryApplyRemoteResourceFromRequest(file, *call);
        }
    }
}

void AdSystemResourceManager::AdvanceConfigRetryTimer(Runtime::TimeSpan interval) {
    _state.ShouldLoadRemoteConfig = false;
    _state.DownloadRemoteConfigTimer = TimerOf(interval);
}

void AdSystemResourceManager::AdvanceResourceRetryTimer(RemoteResourceState& file,
                                                        Runtime::TimeSpan interval) {
    file.DownloadTimer = TimerOf(interval);
}

void AdSystemResourceManager::TryAbortRemoteResourceDownload() {
    for (auto& [name, file] : _state.RemoteResourceState) file.Request.Abort();
}

std::string AdSystemResourceManager::RemoteUrl() const {
    const bool mayDownload =
        _systemSettings.IsRemoteAssetDownloadEnabled && _systemSettings.RemoteUrlCallback;
    return mayDownload ? _systemSettings.RemoteUrlCallback() : "";
}

// The config

void AdSystemResourceManager::LoadEmbeddedConfig() {
    const std::optional<std::string> json = Engine::Resources::Shared().Text(EmbeddedConfigPath);
    if (!json)
        _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.LoadEmbeddedConfig: no embedded config found at 'Resources/{0}'",
            EmbeddedConfigPath);
    else if (TryApplyConfig(*json))
        _holder.FallbackConfig = _holder.Config;
}

bool AdSystemResourceManager::TryApplyConfig(const std::string& json) {
    _commonSettings.Log("Quenlor.AdSystemResourceManager.TryApplyConfig: parse config (json = '{0}')", json);
    try {
        _holder.UseConfig(AdConfig::Parse(json));
        return true;
    } catch (const std::exception& error) {
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.TryApplyConfig: failed to parse config (exception = {0}, json = "
            "'{1}')",
            error, json);
    }
}

void AdSystemResourceManager::TryLoadRemoteConfig() {
    if (!_state.ShouldLoadRemoteConfig || _state.RemoteConfigRequest.IsRunning()) return;
    const std::string folder = RemoteUrl();
    if (folder.empty()) return;
    Engine::HttpRequest request{.Url = folder + "/adconfig.json", .BodyLimit = LargestConfig};
    _commonSettings.Log(
        "Quenlor.AdSystemResourceManager.LoadRemoteConfig: start loading remote config from '{0}'",
        request.Url);
    try {
        if (_systemSettings.UseETagCaching)
            request.Headers.Set("If-None-Match", _deviceStateManager.TryGetCachedConfigEtagHash());
    } catch (const Runtime::ArgumentException&) {
        _deviceStateManager.ClearCache();  // what it held was no ETag
    }
    _state.RemoteConfigRequest.Send(std::move(request));
}

void AdSystemResourceManager::FinishConfigRequest(const HttpCall& call) {
    const bool isApplied = TryApplyRemoteConfig(call);
    _state.IsRemoteConfigLoaded = isApplied;
    AdvanceConfigRetryTimer(isApplied || IsNotFound(call) ? _systemSettings.RemoteConfigSuccessRetryInterval
                                                          : _systemSettings.RemoteConfigFailRetryInterval);
    if (isApplied) ScheduleRemoteResources();
}

bool AdSystemResourceManager::TryApplyRemoteConfig(const HttpCall& call) {
    const std::string& url = call.Request().Url;
    if (IsNotFound(call)) {
        _commonSettings.LogWarning(
            "Quenlor.AdSystemResourceManager.TryApplyRemoteConfig: remote config not found at '{0}'", url);
        return false;
    }
    if (call.Result() != HttpResult::Success) {
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.TryApplyRemoteConfig: failed to download remote config from "
            "'{0}': isNetworkError = {1}, isHttpError = {2}, response code = {3}",
            url, IsNetworkError(call), IsHttpError(call), call.Status());
    }
    if (call.Status() == 304 && _systemSettings.UseETagCaching) {
        _commonSettings.Log(
            "Quenlor.AdSystemResourceManager.TryApplyRemoteConfig: remote config from '{0}' is already "
            "cached with ETag hash '{1}'",
            url, _deviceStateManager.State.ConfigETagHash);
        if (TryApplyConfig(_deviceStateManager.TryGetCachedConfigText())) return true;
        _deviceStateManager.ClearCache();
        return false;
    }
    const std::string json = call.Text();
    _commonSettings.Log(
        "Quenlor.AdSystemResourceManager.TryApplyRemoteConfig: remote config json downloaded from '{0}' = "
        "'{1}'",
        url, json);
    if (!TryApplyConfig(json)) return false;
    if (_systemSettings.UseETagCaching)
        _deviceStateManager.SaveConfigJsonToCache(call.Headers().Get("ETag"), json);
    return true;
}

// Its files

void AdSystemResourceManager::ScheduleRemoteResources() {
    ResetRemoteResources();
    std::vector<std::string> names;
    const auto schedule = [&](const std::string& name, FileKind kind) {
        if (name.empty() || _state.RemoteResourceState.Contains(name)) return;
        if (!Engine::Files::IsPlainName(name)) {
            _commonSettings.LogError(
                "Quenlor.AdSystemResourceManager.ScheduleRemoteResources: '{0}' is no plain file name", name);
            return;
        }
        _state.RemoteResourceState.Add(name, {.FileName = name, .FileKind = kind});
        names.push_back(name);
    };
    for (const auto* creatives : {&_holder.Config.Interstitials, &_holder.Config.RewardedVideos}) {
        for (const AdCommonConfig& creative : *creatives) {
            schedule(creative.Image, FileKind::Image);
            schedule(creative.Video, FileKind::Video);
            schedule(creative.AppIcon, FileKind::Image);
        }
    }
    Files.TryCleanupUnusedRemoteResources(names);
}

void AdSystemResourceManager::TryLoadRemoteResources() {
    for (auto& [name, file] : _state.RemoteResourceState) {
        if (!file.Ready && file.DownloadTimer <= 0 && !file.Request.IsRunning())
            return TryLoadRemoteResource(file);
    }
}

void AdSystemResourceManager::TryLoadRemoteResource(RemoteResourceState& file) {
    const std::string& name = file.FileName;
    if (Files.IsCached(file)) {
        _commonSettings.Log(
            "Quenlor.AdSystemResourceManager.TryLoadRemoteResource: resource '{0}' already cached at '{1}'",
            name, CreativeFiles::CachePath(name));
        file.Ready = true;
    } else if (CreativeFiles::IsResourceEmbedded(name)) {
        _commonSettings.Log(
            "Quenlor.AdSystemResourceManager.TryLoadRemoteResource: resource '{0}' already found in "
            "resources at '{1}'",
            name, CreativeFiles::EmbeddedPath(name));
        file.Ready = true;
    } else if (const std::string folder = RemoteUrl(); !folder.empty()) {
        const std::string url = folder + "/" + Engine::EscapeUrl(name);
        if (_state.UnsoundDownloads.Get(url) >= UnsoundDownloadLimit) {
            file.LatestError = InvalidDownload;
            return AdvanceResourceRetryTimer(file, _systemSettings.RemoteResourceFailRetryInterval);
        }
        _commonSettings.Log(
            "Quenlor.AdSystemResourceManager.TryLoadRemoteResource: try to load resource '{0}' from '{1}'",
            name, url);
        file.LatestError.clear();
        file.Request.Send({.Url = url, .FilePath = CreativeFiles::TemporaryPath(name)});
    } else {
        file.LatestError = "Invalid cached file";
    }
}

bool AdSystemResourceManager::TryApplyRemoteResourceFromRequest(RemoteResourceState& file,
                                                                const HttpCall& call) const {
    const std::string& url = call.Request().Url;
    if (call.Result() != HttpResult::Success) {
        // On a full disk each attempt would cost the player data, and end the same way.
        if (call.Result() == HttpResult::DataProcessingError) ++_state.UnsoundDownloads[url];
        file.LatestError = Runtime::Format("Response: {0} (network error: {1}, http error: {2})",
                                           call.Status(), IsNetworkError(call), IsHttpError(call));
        return _commonSettings.LogError(
            "Quenlor.AdSystemResourceManager.TryApplyRemoteResourceFromRequest: failed to download remote "
            "resource from '{0}': isNetworkError = {1}, isHttpError = {2}, response code = {3}",
            url, IsNetworkError(call), IsHttpError(call), call.Status());
    }
    if (Files.TryApplyRemoteResourceToFile(file, call)) return true;
    ++_state.UnsoundDownloads[url];
    file.LatestError = InvalidDownload;
    return false;
}

}  // namespace Quenlor
