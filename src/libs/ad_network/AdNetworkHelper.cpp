#include "libs/ad_network/AdNetworkHelper.h"

#include <utility>

#include "engine/net/Download.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Clock.h"

namespace Quenlor::Ostrel {

AdNetworkHelper::AdNetworkHelper(QL::LogExceptionCallback logException, std::function<bool()> isWanted)
    : _ticker(AdTicker::Create("[AdNetworkHelper]", std::move(logException))),
      _isWanted(std::move(isWanted)) {
    _ticker->SubscribeForUpdate([this] { EndWaits(); });
}

AdNetworkHelper::~AdNetworkHelper() {
    if (_ticker) _ticker->Owner().Destroy();
}

void AdNetworkHelper::ExecuteOnStart(AdTicker::Callback callback) {
    _ticker->ExecuteOnStart(
        [this, callback = std::move(callback)] { Until(_isWanted).Then([callback](bool) { callback(); }); });
}

void AdNetworkHelper::SubscribeForUpdate(AdTicker::Callback callback) {
    _ticker->SubscribeForUpdate([this, callback = std::move(callback)] {
        if (_isWanted()) callback();
    });
}

Engine::Promise<bool> AdNetworkHelper::Until(std::function<bool()> condition, double seconds) {
    if (condition()) return Engine::Promise<bool>::Resolved(true);
    _waiting.push_back({std::move(condition), Engine::Clock::Get().RealTime + seconds, {}});
    return _waiting.back().Outcome;
}

void AdNetworkHelper::EndWaits() {
    const Engine::Ref<AdTicker> ticker = _ticker;
    for (Waiting& wait : std::exchange(_waiting, {})) {
        const bool holds = wait.Condition();
        if (holds || Engine::Clock::Get().RealTime >= wait.End)
            wait.Outcome.Resolve(holds);
        else
            _waiting.push_back(std::move(wait));
        if (!ticker) return;  // whoever was waiting has ended the network
    }
}

Engine::Task<HttpAnswer> AdNetworkHelper::Send(Engine::HttpRequest request) {
    if (request.TimeoutSeconds <= 0) request.TimeoutSeconds = RequestTimeLimit;
    return Load(std::move(request), RequestTimeLimit);
}

Engine::Task<HttpAnswer> AdNetworkHelper::Load(Engine::HttpRequest request, double stallLimit) {
    if (!_isWanted()) {
        const auto unsent = std::make_shared<Engine::HttpCall>(std::move(request));
        unsent->Fail(Engine::HttpResult::ConnectionError, "The ad network is not wanted");
        co_return unsent;
    }
    const auto download = Engine::Download(std::move(request), stallLimit);
    const auto done = Until([download] { return download.IsCompleted(); });
    co_await done;
    co_return download.Result().Value().Call;
}

}  // namespace Quenlor::Ostrel
