/*
 * Finds the device's public address and the player's country by asking web services, driven by the
 * helper's updates. Both resolvers are small state machines: `Update` starts a coroutine without
 * waiting for it, the in-progress state keeps a second one from starting, and the coroutine itself
 * sets the state that follows. For the address, a finished request leads to the idle state, where
 * a periodic comparison of the device's surroundings decides whether to ask again. For the
 * country, the first usable answer ends the asking for good. Both send through one shared helper
 * that turns every failure into null.
 */
#include "libs/ad_network/user/LocationResolvers.h"

#include <algorithm>

#include "engine/net/HostAddresses.h"
#include "engine/net/IpAddress.h"
#include "engine/tasks/Clock.h"
#include "libs/ad_network/LogUtility.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

/// Null after a failure, which is logged.
static Engine::Task<HttpAnswer> AskLocationService(AdNetworkHelper& helper, QL::PrefixedLog log,
                                                   std::string url) {
    log.Info("SendRequestRoutine: started, url = '{0}'", url);
    const auto request = helper.Send({.Url = url});
    const HttpAnswer answer = co_await request;
    log.Info("SendRequestRoutine: finished, url = '{0}'", url);
    if (IsSuccess(answer)) co_return answer;
    // A protocol error comes with an answer, whose status and text can be logged. The other branch
    // must not touch the answer, as there may be none.
    if (IsProtocolError(answer))
        log.Error("HandleRequestResult: protocol error, responseCode = {0}, text = '{1}'", answer->Status(),
                  answer->Text());
    else
        log.Error("HandleRequestResult: error (connection? {0})", IsConnectionError(answer));
    co_return nullptr;
}

IpResolver::IpResolver(NetworkContext& context)
    : _context(context), _log(context.Common.LogCallback, "Quenlor.IpResolver") {
    // The subscription holds a bare pointer to this object, so the resolver must stay alive and in
    // place for as long as the helper sends updates.
    context.Helper.SubscribeForUpdate([this] { Update(); });
}

void IpResolver::Update() {
    const AdNetworkSettings& settings = _context.Settings;
    if (settings.Addresses.IpEcho.empty() || (settings.Platform.empty() && !settings.AlwaysResolveIp)) return;
    // The state starts as dirty, so the first update asks at once. Without internet it falls back
    // to idle, and the next try depends on the environment check finding a difference.
    if (_state == State::Dirty) {
        _state = _context.Common.IsInternetReachable() ? State::InProgress : State::Idle;
        if (_state == State::InProgress) SendRequestRoutine().Forget();
    } else if (_state == State::Idle) {
        // Time counts only while idle. The timer starts full, so the first check comes with the
        // first idle update and later ones a full interval apart.
        _idleTimer += Engine::Clock::Get().RealFrameTime;
        if (_idleTimer < CheckInterval) return;
        _idleTimer = 0;
        CheckEnvironmentRoutine().Forget();
    }
}

// Each part is gathered on its own: one that fails is logged and keeps its default, an empty host
// name or no address list, and the rest is still compared.
Engine::Task<IpResolver::Environment> IpResolver::DetectEnvironment() {
    Environment now{.Reachability = _context.Common.InternetReachabilityCallback()};
    try {
        now.HostName = Engine::Device::Shared().HostName();
    } catch (...) {
        _log.Error("GetHostName: exception = '{0}'", _context.ReportCaught());
    }
    const Engine::Promise<std::optional<Engine::AddressList>> addresses =
        Engine::FindOwnAddresses(now.HostName).Result();
    const auto found = _context.Helper.Until([addresses] { return addresses.IsSettled(); });
    co_await found;
    try {
        now.AddressList = addresses.Value();
    } catch (...) {
        _log.Error("GetAddressListByDns: exception = {0}", _context.ReportCaught());
    }
    co_return now;
}

Engine::Task<> IpResolver::CheckEnvironmentRoutine() {
    _state = State::InProgress;
    const auto detection = DetectEnvironment();
    const Environment now = co_await detection;
    // Only marks the state; the next `Update` sends the request. The stored environment is left
    // alone here, since it belongs to the last answer.
    _state = IsEnvironmentChanged(now) ? State::Dirty : State::Idle;
}

bool IpResolver::IsEnvironmentChanged(const Environment& now) const {
    const auto changed = [this](const std::string& what) {
        _log.Info("IsEnvironmentChanged: {0}", what);
        return true;
    };
    using Runtime::Format;
    const Environment& was = _environment;
    if (was.Reachability != now.Reachability)
        return changed(Format("internetReachability: was {0}, now {1}", was.Reachability, now.Reachability));
    if (was.HostName != now.HostName)
        return changed(
            Format("hostName: was '{0}', now '{1}'", Shortened(was.HostName), Shortened(now.HostName)));
    if (was.AddressList.has_value() != now.AddressList.has_value())
        return changed(now.AddressList ? "addressList: was none, now present"
                                       : "addressList: was present, now none");
    // The lists are known to be both present or both absent from here on, which is what allows
    // them to be dereferenced below.
    if (!now.AddressList) return false;
    if (was.AddressList->size() != now.AddressList->size())
        return changed(
            Format("addressList length: was {0}, now {1}", was.AddressList->size(), now.AddressList->size()));
    // Order does not matter: A, B against B, A is no change, while A, B against A, C stops at C.
    // As the sizes are equal, searching one way is enough unless an address is listed twice.
    for (const std::string& address : *now.AddressList) {
        if (std::ranges::count(*was.AddressList, address) == 0)
            return changed("addressList now contains " + Shortened(address));
    }
    return false;
}

Engine::Task<> IpResolver::SendRequestRoutine() {
    // Taken before the request goes out, so a connection that changes while the answer is under
    // way still differs at the next check.
    const auto detection = DetectEnvironment();
    const Environment asked = co_await detection;
    const auto request = AskLocationService(_context.Helper, _log, _context.Settings.Addresses.IpEcho + "/");
    const HttpAnswer answer = co_await request;
    _state = State::Idle;
    if (!answer) co_return;
    _log.Info("HandleRequestResult: success, responseCode = {0}, text = '{1}'", answer->Status(),
              Shortened(answer->Text()));
    // Stored only once an answer has come. After a failure the old environment stays, so a
    // difference that is still there makes the next check ask again.
    _environment = asked;
    OnRequestDone(std::string(Runtime::Trim(answer->Text())));
}

void IpResolver::OnRequestDone(const std::string& text) {
    if (!Engine::IsIpAddress(text)) {
        _log.Error("OnRequestDone: invalid IP found = '{0}'", Shortened(text));
        return;
    }
    _log.Info("FireOnIpResolved: ip = '{0}'", Shortened(text));
    // Set before the event fires, so a listener that calls `IP()` sees the new address. The event
    // also fires when the address is the same as before.
    _ip = text;
    OnIpResolved.Fire(text);
}

GeoResolver::GeoResolver(NetworkContext& context)
    : _context(context), _log(context.Common.LogCallback, "Quenlor.GeoResolver") {
    context.Helper.SubscribeForUpdate([this] { Update(); });
}

void GeoResolver::Update() {
    const AdNetworkSettings& settings = _context.Settings;
    if (settings.Addresses.IpToCountry.empty() || settings.Platform.empty() || _state != State::Idle) return;
    _idleTimer += Engine::Clock::Get().RealFrameTime;
    // The timer is not reset while offline, so once the interval has passed, the request goes out
    // as soon as the internet is back.
    if (_idleTimer < CheckInterval || !_context.Common.IsInternetReachable()) return;
    _state = State::InProgress;
    _idleTimer = 0;
    SendRequestRoutine().Forget();
}

Engine::Task<> GeoResolver::SendRequestRoutine() {
    const auto request =
        AskLocationService(_context.Helper, _log, _context.Settings.Addresses.IpToCountry + "/self");
    const HttpAnswer answer = co_await request;
    _state = State::Idle;
    if (!answer) co_return;

    const std::string said = Runtime::Format("HandleRequestResult: success, responseCode = {0}, text = '{1}'",
                                             answer->Status(), answer->Text());
    // Passed as an argument rather than as the format, so that braces in the service's text are
    // not taken for placeholders.
    _log.Info("{0}", said);
    const std::vector<std::string> fields = Runtime::Split(answer->Text(), ";");
    // The country is the third field: "a;b;c" gives "c", while "a;b" is refused. The state is idle
    // again by now, so a refused answer is followed by another try after the interval.
    if (fields.size() < 3 || fields[2].empty()) {
        _log.Warning("{0} is invalid response", said);
        co_return;
    }
    _countryCode = fields[2];
    _state = State::Done;
    _log.Info("{0}, countryCode = '{1}'", said, _countryCode);
    _log.Info("OnCountryCodeChanged: countryCode = '{0}'", _countryCode);
}

}  // namespace Quenlor::Ostrel
