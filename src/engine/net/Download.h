#pragma once

#include <functional>
#include <memory>

#include "engine/net/HttpCall.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"

namespace Engine {

struct Downloaded {
    std::shared_ptr<const HttpCall> Call;
    /// It was aborted because nothing more came, or because it was cancelled.
    bool HasStalled = false;
};

/// Sends a request that may take as long as it likes, provided that something arrives every `stallLimit`
/// seconds. The folder of its file is made when it is missing. Failures are the call's: nothing is thrown.
Task<Downloaded> Download(HttpRequest request, double stallLimit, std::function<void(float)> onProgress = {},
                          CancellationToken token = {});

// Its two halves, for whoever wants to hold the call and abort it
std::shared_ptr<HttpCall> StartDownload(const HttpRequest& request);
Task<Downloaded> WatchDownload(std::shared_ptr<HttpCall> call, double stallLimit,
                               std::function<void(float)> onProgress = {}, CancellationToken token = {});

}  // namespace Engine
