/*
 * Fetches one pack for a process task and tells that task how it went: archive ready, nothing to
 * take, or download failed. The usual link is asked first, then a second one if the server lacks
 * the pack. When the settings ask for it, the tag of an archive is kept by link, and a later
 * request for that link can send it, so that an unchanged pack need not travel again.
 */
#include "ql/configs/loader/CdnConfigPackLoader.h"

#include "engine/tasks/Task.h"
#include "ql/configs/loader/ConfigsPackProcessTask.h"
#include "ql/log/Log.h"
#include "ql/log/LogOnce.h"

namespace QL {

Engine::Promise<> CdnConfigPackLoader::DownloadConfigPack(std::shared_ptr<ConfigsPackProcessTask> task,
                                                          bool isLastUpdateGood) {
    if (_cdnConfigsIsActive) return Download(std::move(task), isLastUpdateGood).Result();
    task->PrepareForFinish(false);
    return Engine::Promise<>::Resolved();
}

static bool IsMissing(const WebResponse& response) {
    return response.IsNotFound() || response.IsForbidden();
}

Engine::Task<> CdnConfigPackLoader::Download(std::shared_ptr<ConfigsPackProcessTask> task,
                                             bool isLastUpdateGood) {
    std::string link = _settings->PackLink(task->Pack);
    WebResponse response = co_await Ask(link, isLastUpdateGood);
    // Without a second link this equals the first, and the test below then spares a pointless
    // repeat.
    const std::string second = SecondPackLink ? SecondPackLink(task->Pack) : link;
    if (IsMissing(response) && second != link) {
        LogErrorOnce(LogTag::Configs, "ConfigsLoader: the server has no {0}, and {1} takes its place", link,
                     second);
        link = second;
        response = co_await Ask(link, isLastUpdateGood);
    }
    // Has to come before the success test: IsSuccess() also holds for 304, whose empty body would
    // otherwise go to the task as an archive.
    if ((response.IsNotModified() && isLastUpdateGood) || IsMissing(response)) {
        task->PrepareForFinish(response.IsNotModified(), response.Url());
    } else if (response.IsSuccess()) {
        // Stored under the link that answered, since Ask looks tags up by link.
        if (_settings->EnableETagChangedCheck) _availableETags.Set(link, response.ETag());
        task->ArchiveReady(response.Data(), response.Url());
    } else {
        Log::TraceErrorFormat(LogTag::Configs, "ConfigsLoader: Downloading configs pack error: {0} ({1})",
                              response.StatusCode(), response);
        task->DownloadFailed();
    }
}

Engine::Promise<WebResponse> CdnConfigPackLoader::Ask(const std::string& link, bool isLastUpdateGood) const {
    WebRequestSettings request;
    request.SetTimeout(_settings->DownloadTimeout);
    const std::string* etag = _availableETags.Find(link);
    // "Not modified" is an answer of use only when what was downloaded then is still there.
    if (isLastUpdateGood && etag && !etag->empty()) request.AddIfNoneMatch(*etag);
    return _cdnRequest.Get(link, true, request, _cdnOverride);
}

}  // namespace QL
