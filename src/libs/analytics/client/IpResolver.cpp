#include "libs/analytics/client/IpResolver.h"

#include <utility>

#include "engine/net/HostAddresses.h"
#include "engine/net/Http.h"
#include "engine/net/IpAddress.h"
#include "engine/tasks/Clock.h"

namespace QL {

void IpResolver::Update() {
    if (!_settings.IsEnabled()) return;
    switch (_state) {
        case State::Dirty:
            _state = _settings.IsReachable() ? State::InProgress : State::Idle;
            if (_state == State::InProgress) SendRequest();
            break;
        case State::InProgress:
            if (!_call->IsDone() || !_environment.IsSettled()) break;
            _state = State::Idle;
            HandleRequestResult();
            break;
        case State::Idle:
            _idleTimer += Engine::Clock::Get().FrameTime;
            if (_idleTimer < IpCheckMinInterval) break;
            if (!std::exchange(_isLooking, true)) _environment = DetectEnvironment(_settings).Result();
            if (!_environment.IsSettled()) break;
            _isLooking = false;
            _idleTimer = 0;
            if (_resolved != _environment.Value()) _state = State::Dirty;
            break;
    }
}

Engine::Task<IpResolver::Environment> IpResolver::DetectEnvironment(CustomAnalyticsSettings settings) {
    Environment now{settings.InternetReachabilityCallback()};
    try {
        now.HostName = Engine::Device::Shared().HostName();
        const auto search = Engine::FindOwnAddresses(now.HostName);
        const std::optional<Engine::AddressList> found = co_await search;
        if (found) now.Addresses.emplace(found->begin(), found->end());
    } catch (...) {
        const auto caught = Runtime::ExceptionPtr::Current();
        settings.TraceError("Quenlor.IpAddressResolver.GetAddressListByDns: exception = {0}", caught);
        settings.LogExceptionCallback(caught);
    }
    co_return now;
}

void IpResolver::SendRequest() {
    _settings.Trace("IpResolver.SendRequestRoutine: started, url = {0}", _settings.IpEchoUrl);
    _environment = DetectEnvironment(_settings).Result();
    _call = Engine::Http::Shared().Send(
        {.Url = _settings.IpEchoUrl, .TimeoutSeconds = _settings.RequestTimeoutSeconds});
}

void IpResolver::HandleRequestResult() {
    const std::string text(Runtime::Trim(_call->Text()));
    if (_call->Result() != Engine::HttpResult::Success) {
        _settings.TraceError("IpResolver.HandleRequestResult: result = {0}, responseCode = {1}, text = {2}",
                             _call->Result(), _call->Status(), text);
    } else if (!Engine::IsIpAddress(text)) {
        _settings.TraceWarning(
            "IpResolver.HandleRequestResult: text = '{0}' does not contain valid IP address", text);
    } else {
        _settings.Trace("IpResolver.HandleRequestResult: text = '{0}' contains valid IP address", text);
        _resolved = _environment.Value();
        _onIpResolved(text);
    }
}

}  // namespace QL
