#include "ql/packs/CdnResourcesIntervalDownloader.h"

#include <algorithm>

#include "engine/files/Files.h"
#include "engine/net/Download.h"
#include "ql/core/PlatformDetector.h"
#include "ql/log/PrefixedLog.h"
#include "runtime/Numbers.h"

namespace QL {

namespace {

constexpr std::string_view DownloaderPrefix = "Quenlor.CdnResourcesIntervalDownloader";
constexpr float UpdateTimeInterval = 0.5f;
constexpr double StallLimit = 30;
/// What comes unsound three times is so on the server: until the next start it is not fetched again.
constexpr int UnsoundFileLimit = 3;

}  // namespace

bool ValidateFile(const LogCallback& callback, std::string_view logPrefix, const std::string& path) {
    const PrefixedLog log(callback, logPrefix);
    try {
        if (!Engine::Files::Exists(path))
            return log.Error("ValidateBasicFileContent: no file found at '{0}'", path);
        if (Engine::Files::Size(path) == 0)
            return log.Error("ValidateBasicFileContent: file is empty at '{0}'", path);
    } catch (const Runtime::IOException& error) {
        return log.Error("ValidateBasicFileContent: failed to validate file at '{0}': {1}", path,
                         error.Message());
    }
    log.Info("ValidateBasicFileContent: file potentially valid at '{0}'", path);
    return true;
}

struct CdnResourcesIntervalDownloader::DownloadState {
    std::string Url;
    std::string ResultFilePath;
    DownloadIntervalSet Interval;
    std::function<bool()> NeedToStartDownloadChecker;
    double LeftTimeUntilNextRequest = 0;
    int UnsoundFiles = 0;
    bool IsRequesting = false;
    bool IsCancelled = false;

    void WaitFor(Runtime::TimeSpan interval) { LeftTimeUntilNextRequest = interval.TotalSeconds(); }
};

CdnResourcesIntervalDownloader::CdnResourcesIntervalDownloader(LogCallback log, int maxActiveWebRequestsCount,
                                                               int maxProcessingQueueSize,
                                                               ResultCallback downloadResultAdded)
    : _log(std::move(log)),
      _maxActiveWebRequestsCount(maxActiveWebRequestsCount),
      _maxProcessingQueueSize(static_cast<size_t>(maxProcessingQueueSize)),
      _downloadResultAdded(std::move(downloadResultAdded)),
      _updater([this] { Update(); }, UpdateTimeInterval) {
    _updater.Start();
}

void CdnResourcesIntervalDownloader::AddRepeatingDownloadRequest(
    const std::string& url, DownloadIntervalSet intervals, std::string resultFilePath,
    std::function<bool()> needToStartDownloadChecker) {
    std::shared_ptr<DownloadState>& state = _activeDownloads[url];
    if (!state) state = std::make_shared<DownloadState>(DownloadState{url, std::move(resultFilePath)});
    state->Interval = intervals;
    state->NeedToStartDownloadChecker = std::move(needToStartDownloadChecker);
}

void CdnResourcesIntervalDownloader::DropDownload(const std::string& url) {
    if (const auto state = _activeDownloads.Get(url)) state->IsCancelled = true;
    _activeDownloads.Remove(url);
}

void CdnResourcesIntervalDownloader::DropAllCurrentDownloads() {
    for (const auto& [url, state] : _activeDownloads) state->IsCancelled = true;
    _activeDownloads.Clear();
}

void CdnResourcesIntervalDownloader::CountDownloadAsFailed(const std::string& url) {
    const auto state = _activeDownloads.Get(url);
    if (!state) return;
    state->WaitFor(state->Interval.FailedInterval);
    if (!state->ResultFilePath.empty()) ++state->UnsoundFiles;
}

void CdnResourcesIntervalDownloader::RemoveProcessedResult(const DownloadResult& result) {
    const auto found =
        std::find(WaitingForProcessingResults.begin(), WaitingForProcessingResults.end(), result);
    if (found != WaitingForProcessingResults.end()) WaitingForProcessingResults.erase(found);
}

void CdnResourcesIntervalDownloader::Deinit() {
    _updater.Stop();
    DropAllCurrentDownloads();
}

void CdnResourcesIntervalDownloader::Update() {
    if (_activeDownloads.IsEmpty()) return;
    const bool hasInternet =
        NetworkReachabilityDetector::GetNetworkReachability() != Engine::NetworkReachability::NotReachable;
    const auto downloads = _activeDownloads;  // a checker may change them
    for (const auto& [url, state] : downloads) {
        state->LeftTimeUntilNextRequest -= UpdateTimeInterval;
        if (state->LeftTimeUntilNextRequest < 0 && !state->IsCancelled) TryRequest(state, hasInternet);
    }
}

void CdnResourcesIntervalDownloader::TryRequest(const std::shared_ptr<DownloadState>& state,
                                                bool hasInternet) {
    const auto& results = WaitingForProcessingResults;
    if (_activeWebRequestsCount >= _maxActiveWebRequestsCount || results.size() >= _maxProcessingQueueSize)
        return;
    if (state->UnsoundFiles >= UnsoundFileLimit) return;
    if (state->IsRequesting || std::ranges::count(results, state->Url, &DownloadResult::Url)) return;
    if (!hasInternet) return state->WaitFor(state->Interval.NoInternetInterval);
    if (_filesBeingWritten.Contains(state->ResultFilePath)) return;
    if (state->NeedToStartDownloadChecker && !state->NeedToStartDownloadChecker())
        return state->WaitFor(state->Interval.SuccessInterval);
    TryDownloadResource(state).Forget();
}

Engine::Task<> CdnResourcesIntervalDownloader::TryDownloadResource(std::shared_ptr<DownloadState> state) {
    const PrefixedLog log(_log, DownloaderPrefix);
    if (!state->ResultFilePath.empty()) _filesBeingWritten.Add(state->ResultFilePath);
    state->IsRequesting = true;
    ++_activeWebRequestsCount;
    log.Info("TryDownloadResource: Resource request started. URL: {0}", state->Url);

    const auto download =
        Engine::Download({.Url = state->Url, .FilePath = state->ResultFilePath}, StallLimit);
    const Engine::Downloaded answer = co_await download;

    _filesBeingWritten.Remove(state->ResultFilePath);
    state->IsRequesting = false;
    --_activeWebRequestsCount;
    if (state->IsCancelled) {
        log.Info("TryDownloadResource: Resource parsing dropped. Reason: request cancelled");
        co_return;
    }
    log.Info("TryDownloadResource: Resource request finished. URL: {0}", state->Url);
    if (TakeAnswer(*answer.Call))
        state->WaitFor(state->Interval.SuccessInterval);
    else if (answer.Call->Result() == Engine::HttpResult::Success)
        CountDownloadAsFailed(state->Url);
    else
        state->WaitFor(state->Interval.FailedInterval);
}

bool CdnResourcesIntervalDownloader::TakeAnswer(const Engine::HttpCall& call) {
    if (!TryParseHeader(call) || !ValidateResponse(call)) return false;
    const DownloadResult result{call.Text(), call.Request().FilePath, call.Request().Url};
    WaitingForProcessingResults.push_back(result);
    return !_downloadResultAdded || _downloadResultAdded(result);
}

bool CdnResourcesIntervalDownloader::TryParseHeader(const Engine::HttpCall& call) const {
    using enum Engine::HttpResult;
    if (call.Result() == Success) return true;
    if (call.Status() == 403 || call.Status() == 404) return false;
    return PrefixedLog(_log, DownloaderPrefix)
        .Error(
            "TryParseHeader: failed to download resource from '{0}': isNetworkError: {1}, isHttpError: {2}, "
            "response code: {3}",
            call.Request().Url, call.Result() == ConnectionError, call.Result() == ProtocolError,
            call.Status());
}

bool CdnResourcesIntervalDownloader::ValidateResponse(const Engine::HttpCall& call) const {
    const PrefixedLog log(_log, DownloaderPrefix);
    const std::string &url = call.Request().Url, &path = call.Request().FilePath;
    const int64_t size = call.DownloadedBytes();
    if (size == 0) {
        return log.Error(
            "ValidateResponse: invalid download size, downloadedBytes = {0}, url = '{1}', responseCode = {2}",
            size, url, call.Status());
    }
    const std::string& header = call.Headers().Get("Content-Length");
    // A body that is sent in chunks has none.
    const int64_t announced = header.empty() ? size : Runtime::ParseLenient<int64_t>(header).value_or(-1);
    if (announced < 0) {
        return log.Error(
            "ValidateResponse: invalid 'Content-Length', value is '{0}', url = '{1}', responseCode = {2}",
            header, url, call.Status());
    }
    if (path.empty()) {
        log.Info("ValidateResponse: download valid for URL '{0}', but temporary file path is missing", url);
        return true;
    }
    if (!ValidateFile(_log, DownloaderPrefix, path)) return false;
    const int64_t written = Engine::Files::Size(path);
    if (written != size || written != announced) {
        return log.Error(
            "ValidateResponse: invalid file size, downloadedBytes = {0}, contentLength = {1}, tmpFileSize = "
            "{2}, url = '{3}', tmpCachePath = '{4}'",
            size, announced, written, url, path);
    }
    log.Info("ValidateResponse: file potentially valid at '{0}'", path);
    return true;
}

}  // namespace QL
