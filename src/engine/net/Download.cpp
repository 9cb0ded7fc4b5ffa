#include "engine/net/Download.h"

#include "engine/files/Files.h"
#include "engine/net/Http.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"

namespace Engine {

std::shared_ptr<HttpCall> StartDownload(const HttpRequest& request) {
    try {
        if (!request.FilePath.empty()) Files::CreateFolder(Files::FolderOf(request.FilePath));
        return Http::Shared().Send(request);
    } catch (const Runtime::Exception& error) {
        const auto call = std::make_shared<HttpCall>(request);
        call->Fail(HttpResult::DataProcessingError, error.Message());
        return call;
    }
}

Task<Downloaded> Download(HttpRequest request, double stallLimit, std::function<void(float)> onProgress,
                          CancellationToken token) {
    return WatchDownload(StartDownload(request), stallLimit, std::move(onProgress), std::move(token));
}

Task<Downloaded> WatchDownload(std::shared_ptr<HttpCall> call, double stallLimit,
                               std::function<void(float)> onProgress, CancellationToken token) {
    int64_t received = 0;
    double lastArrival = Clock::Get().RealTime;
    while (true) {
        co_await NextFrame();
        if (call->IsDone()) co_return Downloaded{call};
        if (!token.IsCancelled() && call->DownloadedBytes() != received) {
            received = call->DownloadedBytes();
            lastArrival = Clock::Get().RealTime;
            if (onProgress) onProgress(call->Progress());
        } else if (token.IsCancelled() || Clock::Get().RealTime - lastArrival > stallLimit) {
            call->Abort();
            co_return Downloaded{call, true};
        }
    }
}

}  // namespace Engine
