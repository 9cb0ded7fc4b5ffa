#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/tasks/Task.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/log/LogCallbacks.h"
#include "runtime/DateTime.h"
#include "runtime/OrderedMap.h"
#include "runtime/OrderedSet.h"

namespace Engine {
class HttpCall;
}

namespace QL {

/// How long a download waits for its next turn, by how the last one ended.
struct DownloadIntervalSet {
    Runtime::TimeSpan FailedInterval = Runtime::TimeSpan::FromSeconds(60);
    Runtime::TimeSpan SuccessInterval = Runtime::TimeSpan::FromSeconds(300);
    Runtime::TimeSpan NoInternetInterval = Runtime::TimeSpan::FromSeconds(10);

    static DownloadIntervalSet Default() { return {}; }
};

struct DownloadResult {
    /// Empty when the body went into the file.
    std::string Text;
    std::string ResultFilePath;
    std::string Url;

    bool operator==(const DownloadResult&) const = default;
};

/// Whether the file is there and not empty; the log says why not.
bool ValidateFile(const LogCallback& log, std::string_view logPrefix, const std::string& path);

/// Downloads each of its addresses again and again in the background, each on a timer of its own. A good
/// answer waits in a list until the owner removes it, and its address is not asked for meanwhile. Failures
/// are logged and tried again later; nothing is thrown. Must be held by a std::shared_ptr, and its owner ends
/// it with Deinit.
class CdnResourcesIntervalDownloader : public std::enable_shared_from_this<CdnResourcesIntervalDownloader> {
public:
    /// Hears of each result as it joins the list; false counts the download as failed.
    using ResultCallback = std::function<bool(const DownloadResult&)>;

    CdnResourcesIntervalDownloader(LogCallback log, int maxActiveWebRequestsCount, int maxProcessingQueueSize,
                                   ResultCallback downloadResultAdded = {});

    /// Without a file the body is kept in memory. The checker is asked before each download whether there is
    /// anything to fetch. Of an address that is known already only intervals and checker change.
    void AddRepeatingDownloadRequest(const std::string& url, DownloadIntervalSet intervals,
                                     std::string resultFilePath = {},
                                     std::function<bool()> needToStartDownloadChecker = {});
    /// A request on its way goes on, but its answer is thrown away.
    void DropDownload(const std::string& url);
    void DropAllCurrentDownloads();
    void CountDownloadAsFailed(const std::string& url);
    void RemoveProcessedResult(const DownloadResult& result);
    /// For good.
    void Deinit();

    std::vector<DownloadResult> WaitingForProcessingResults;

private:
    struct DownloadState;

    void Update();
    void TryRequest(const std::shared_ptr<DownloadState>& state, bool hasInternet);
    Engine::Task<> TryDownloadResource(std::shared_ptr<DownloadState> state);
    bool TakeAnswer(const Engine::HttpCall& call);
    bool TryParseHeader(const Engine::HttpCall& call) const;
    bool ValidateResponse(const Engine::HttpCall& call) const;

    const LogCallback _log;
    const int _maxActiveWebRequestsCount;
    const size_t _maxProcessingQueueSize;
    const ResultCallback _downloadResultAdded;
    Runtime::OrderedMap<std::string, std::shared_ptr<DownloadState>> _activeDownloads;  // by address
    Runtime::OrderedSet<std::string> _filesBeingWritten;
    int _activeWebRequestsCount = 0;
    IntervalAsyncUpdater _updater;
};

}  // namespace QL
