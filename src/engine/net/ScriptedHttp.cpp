#include "engine/net/ScriptedHttp.h"

#include <fnmatch.h>

#include <algorithm>

namespace Engine {

void ScriptedHttp::Answer(const std::string& pattern, ScriptedAnswer answer) {
    _scripts[pattern].Answers.push_back(std::move(answer));
}

std::shared_ptr<HttpCall> ScriptedHttp::Send(HttpRequest request) {
    Requests.push_back(request);
    ScriptedAnswer answer{.Error = "Cannot resolve destination host"};
    for (auto& [pattern, script] : _scripts) {
        if (fnmatch(pattern.c_str(), request.Url.c_str(), 0) != 0) continue;
        answer = script.Answers[script.Next];
        if (script.Next + 1 < script.Answers.size()) ++script.Next;
        break;
    }
    auto call = std::make_shared<HttpCall>(std::move(request));
    _transfers.push_back({call, std::move(answer)});
    return call;
}

void ScriptedHttp::Poll() {
    for (Transfer& transfer : _transfers) Advance(transfer);
    std::erase_if(_transfers, [](const Transfer& transfer) { return transfer.Call->IsDone(); });
}

void ScriptedHttp::Advance(Transfer& transfer) {
    HttpCall& call = *transfer.Call;
    const ScriptedAnswer& answer = transfer.Answer;
    const bool isLast = ++transfer.Polls >= answer.Polls;
    if (!answer.Error.empty()) {
        if (isLast) call.Fail(HttpResult::ConnectionError, answer.Error);
        return;
    }
    const auto size = static_cast<int64_t>(answer.Body.size());
    if (transfer.Polls == 1) {
        call.ReceiveStatus(answer.Status, "HTTP/1.1 " + std::to_string(answer.Status));
        HttpHeaders headers;
        headers.Set("Content-Length", std::to_string(size));
        for (const auto& [name, value] : answer.Headers) headers.Set(name, value);
        for (const auto& [name, value] : headers) call.ReceiveHeader(name, value);
    }
    if (call.Request().Method != HttpMethod::Head) {
        const int64_t sent = call.DownloadedBytes();
        const int64_t due = isLast ? size : size * transfer.Polls / answer.Polls;
        call.ReceiveBody(std::string_view(answer.Body).substr(sent, std::min(due, answer.StopAfter) - sent));
    }
    if (!isLast || answer.Stalls) return;
    if (answer.StopAfter < size)
        call.Fail(HttpResult::ConnectionError, "The connection was closed too early");
    else
        call.Complete();
}

}  // namespace Engine
