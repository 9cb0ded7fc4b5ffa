#include "ql/configs/loader/CdnConfigPackLoader.h"

#include "engine/tasks/Task.h"
#include "ql/configs/loader/ConfigsPackProcessTask.h"
#include "ql/log/Log.h"

namespace QL {

Engine::Promise<> CdnConfigPackLoader::DownloadConfigPack(std::shared_ptr<ConfigsPackProcessTask> task,
                                                          bool isLastUpdateGood) {
    if (_cdnConfigsIsActive) return Download(std::move(task), isLastUpdateGood).Result();
    task->PrepareForFinish(false);
    return Engine::Promise<>::Resolved();
}

Engine::Task<> CdnConfigPackLoader::Download(std::shared_ptr<ConfigsPackProcessTask> task,
                                             bool isLastUpdateGood) {
    const std::string link = _settings->PackLink(task->Pack);
    WebRequestSettings request;
    request.SetTimeout(_settings->DownloadTimeout);
    const std::string* etag = _availableETags.Find(link);
    // "Not modified" is an answer of use only when what was downloaded then is still there.
    if (isLastUpdateGood && etag && !etag->empty()) request.AddIfNoneMatch(*etag);

    const WebResponse response = co_await _cdnRequest.Get(link, true, request, _cdnOverride);
    if ((response.IsNotModified() && isLastUpdateGood) || response.IsNotFound() || response.IsForbidden()) {
        task->PrepareForFinish(response.IsNotModified(), response.Url());
    } else if (response.IsSuccess()) {
        if (_settings->EnableETagChangedCheck) _availableETags.Set(link, response.ETag());
        task->ArchiveReady(response.Data(), response.Url());
    } else {
        Log::TraceErrorFormat(LogTag::Configs, "ConfigsLoader: Downloading configs pack error: {0} ({1})",
                              response.StatusCode(), response);
        task->DownloadFailed();
    }
}

}  // namespace QL
