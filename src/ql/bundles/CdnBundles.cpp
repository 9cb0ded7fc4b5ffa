#include "ql/bundles/CdnBundles.h"

#include <algorithm>

#include "engine/bundles/BundleCache.h"
#include "engine/files/Archive.h"
#include "engine/files/Files.h"
#include "engine/net/Download.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"
#include "ql/bundles/BundleExceptions.h"
#include "ql/bundles/CacheCleanUtility.h"
#include "ql/docs/XmlUtils.h"
#include "ql/log/Log.h"
#include "runtime/Format.h"

namespace QL {

/// When the file is not the one that the list describes, `fault` tells how it differs, and it is gone. One
/// that was released damaged throws: it must not show only when half of what opens together is open.
static bool IsCachedWell(const AssetBundleInfo& info, std::string& fault) {
    fault.clear();
    const std::string path = Engine::BundleCache::PathOf(info.Name, info.Hash);
    if (!Engine::Files::Exists(path)) return false;
    const std::string bytes = Engine::Files::ReadBytes(path);
    const std::string hash = Engine::BundleHash(bytes);
    if (bytes.size() == info.Size && hash == info.Hash) {
        Engine::Archive::FromMemory(bytes);
        return true;
    }
    Log::TraceWarning(LogTag::Bundles, BundleIncorrectException(info.Name).Message());
    fault = Runtime::Format("size {0} and hash {1} in place of {2} and {3}", bytes.size(), hash, info.Size,
                            info.Hash);
    Engine::Files::Delete(path);
    return false;
}

CdnBundles::CdnBundles(AssetBundleLoaderSettings settings, CdnRequest cdnRequest)
    : _settings(std::move(settings)), _cdnRequest(std::move(cdnRequest)) {
    try {
        LoadSavedInfo();
    } catch (const Runtime::IOException&) {
        Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
}

std::string CdnBundles::InfoPath() const {
    return XmlUtils::GetDefaultDocumentPath(_settings.InfoFilename);
}

std::optional<BundlesInfoHolder> CdnBundles::ParseOwnInfo(const std::string& text) const {
    std::optional<BundlesInfoHolder> info = BundlesInfoHolder::Parse(text);
    if (info && info->Version != _settings.ClientVersion) info.reset();
    return info;
}

void CdnBundles::LoadSavedInfo() {
    if (!Engine::Files::Exists(InfoPath())) return;
    _info = ParseOwnInfo(Engine::Files::ReadText(InfoPath()));
    if (!_info) Engine::Files::Delete(InfoPath());
}

bool CdnBundles::IsResting() const {
    return Engine::Clock::Get().RealTime < _restsUntil;
}

void CdnBundles::Rest() {
    _restsUntil = Engine::Clock::Get().RealTime + RestAfterStall;
}

CdnSettings::Servers CdnBundles::Servers() const {
    return _settings.CdnOverride.empty() ? _cdnRequest.Settings().BaseCdns() : _settings.CdnOverride;
}

void CdnBundles::CancelDownloads() {
    std::exchange(_downloads, {}).Cancel();
}

Engine::Promise<> CdnBundles::WaitBundlesInfo(const std::string& url) {
    if (!_infoWait.IsSettled() || IsResting()) return _infoWait;
    if (!_settings.EnableRemoteBundles || Engine::Clock::Get().RealTime < _freshUntil)
        return Engine::Promise<>::Resolved();
    return _infoWait = DownloadInfo(url).Result();
}

/// Asks one more server when nothing has come by then. Only a good list counts: the servers before may be
/// merely slow.
Engine::Task<> CdnBundles::AskBeside(std::string url, double delay, Engine::Promise<WebResponse> answer) {
    co_await Engine::RealSeconds(delay);
    if (answer.IsSettled()) co_return;
    const auto download = Engine::Download({.Url = url, .PublicKey = _settings.PublicKey}, InfoTimeLimit);
    const WebResponse response((co_await download).Call);
    if (response.IsSuccess() && ParseOwnInfo(response.DataAsText())) answer.Resolve(response);
}

Engine::Task<> CdnBundles::DownloadInfo(std::string url) {
    WebRequestSettings request;
    request.SetTimeout(Runtime::TimeSpan::FromSeconds(_settings.DownloadTimeout))
        .SetCustomSslPublicKey(_settings.PublicKey);
    const CdnSettings::Servers servers = Servers();
    // From the servers in turn, unless one that is asked beside them is faster
    const auto answer = _cdnRequest.Get(url, false, request, servers).Then([](const WebResponse&) {});
    for (size_t i = 1; i < servers.size(); ++i)
        AskBeside(servers[i] + "/" + url, SilenceLimit * static_cast<double>(i), answer).Forget();
    const double deadline = Engine::Clock::Get().RealTime + InfoTimeLimit;
    while (!answer.IsSettled() && Engine::Clock::Get().RealTime < deadline) co_await Engine::NextFrame();
    WebResponse response;
    try {
        if (answer.Resolve({})) Rest();  // nobody has answered, and nobody else needs to be asked
        response = answer.Value();
    } catch (const Runtime::ArgumentException&) {  // no server to ask: the saved list may still do
        Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }

    if (auto info = response.IsSuccess() ? ParseOwnInfo(response.DataAsText()) : std::nullopt) {
        SaveInfo(response.Data());
        _info = std::move(info);
        _infoServer = response.Url().substr(0, response.Url().size() - url.size() - 1);
        _freshUntil = Engine::Clock::Get().RealTime + _settings.InfoExpirationTime;
    }
    if (!_info)
        Log::TraceException(Runtime::ExceptionPtr::Make<BundlesInfoXmlException>(response),
                            !response.IsTimeOut())
            .Rethrow();
    CacheCleanUtility::TryCleanCache(_settings.ClientVersion, _info->AssetBundles);
}

void CdnBundles::SaveInfo(const std::string& text) const {
    using Runtime::ExceptionPtr;
    try {
        Engine::Files::Write(InfoPath(), text);
    } catch (const Runtime::IOException&) {
        Log::TraceException(ExceptionPtr::Make<BundlesInfoSaveException>(ExceptionPtr::Current()), true)
            .Rethrow();
    }
}

bool CdnBundles::IsCached(const std::string& name) const {
    const AssetBundleInfo* info = FindBundleInfo(name);
    return info && Engine::BundleCache::Contains(name, info->Hash);
}

Engine::Task<> CdnBundles::Fetch(std::string name, std::string relativeUrl,
                                 std::function<void(float)> onProgress) {
    if (!FindBundleInfo(name))
        Log::TraceException(Runtime::ExceptionPtr::Make<BundleNotFoundException>(name), true).Rethrow();
    const AssetBundleInfo info = *FindBundleInfo(name);
    if (!Engine::IsValidBundleHash(info.Hash)) throw BundleHashInvalidException(name, info.Hash);
    std::string fault;
    if (IsCachedWell(info, fault)) co_return;

    CdnSettings::Servers servers = Servers();
    // First the one that had the list, and last those before it, which may keep silent
    std::ranges::rotate(servers, std::ranges::find(servers, _infoServer));
    Engine::HttpRequest request{.BodyLimit = static_cast<int64_t>(info.Size),
                                .FilePath = Engine::BundleCache::PathOf(name, info.Hash),
                                .PublicKey = _settings.PublicKey};
    Engine::Downloaded last;
    const Engine::CancellationToken token = _downloads.Token();
    // A last server that stalls ends it all: the player has waited long enough by then.
    for (int32_t round = 0; round <= _settings.RetryAttempts && !last.HasStalled && !IsResting(); ++round) {
        for (const std::string& server : servers) {
            onProgress(0);
            request.Url = server + "/" + relativeUrl;
            const auto download = Engine::Download(request, _settings.DownloadTimeout, onProgress, token);
            last = co_await download;
            if (IsCachedWell(info, fault)) co_return;
        }
    }
    if (last.HasStalled && !token.IsCancelled()) Rest();
    if (!fault.empty())
        Log::TraceErrorFormat(LogTag::Bundles,
                              "'{0}' is not the file that the list of bundles describes: {1}", request.Url,
                              fault);
    throw BundleRequestException(servers.empty() ? "" : servers.back(), relativeUrl, name, last.Call.get());
}

}  // namespace QL
