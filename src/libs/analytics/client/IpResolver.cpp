#include "libs/analytics/client/IpResolver.h"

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
            if (!_call->IsDone()) break;
            _state = State::Idle;
            HandleRequestResult();
            break;
        case State::Idle:
            _idleTimer += Engine::Clock::Get().FrameTime;
            if (_idleTimer < IpCheckMinInterval) break;
            _idleTimer = 0;
            if (_resolved != CurrentEnvironment()) _state = State::Dirty;
            break;
    }
}

IpResolver::Environment IpResolver::CurrentEnvironment() const {
    const Engine::Device& device = Engine::Device::Shared();
    const std::vector<std::string> addresses = device.Addresses();
    return {
        _settings.InternetReachabilityCallback(), device.HostName(), {addresses.begin(), addresses.end()}};
}

void IpResolver::SendRequest() {
    _settings.Trace("IpResolver.SendRequestRoutine: started, url = {0}", _settings.IpEchoUrl);
    _call = Engine::Http::Shared().Send(
        {.Url = _settings.IpEchoUrl, .TimeoutSeconds = _settings.RequestTimeoutSeconds});
    _asked = CurrentEnvironment();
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
        _resolved = _asked;
        _onIpResolved(text);
    }
}

}  // namespace QL
