/*
 * Finds the player's country in two ways, both as coroutines that give an empty string when they
 * have no answer. The geo-IP way sends a new web request on each call, after the privacy flow has
 * settled. The store way asks through a callback and remembers the answer in LastCountryCode, so
 * later calls return it without waiting.
 */
#include "game/core/environment/CountryDetectors.h"

#include "engine/tasks/Waits.h"
#include "game/basics/Configs.h"
#include "game/core/ads/PrivacyFlow.h"
#include "libs/store_location/StoreLocationWrapper.h"
#include "ql/cdn/WebRequestManager.h"
#include "ql/json/JsonValue.h"
#include "ql/log/Log.h"

namespace Rerorod {

// Text that does not parse is logged and gives the same empty result as an answer without a
// country_code.
static std::string ReadCountryCode(const std::string& json) {
    try {
        const QL::JsonValue answer = QL::JsonValue::Parse(json);
        return answer.GetStr("country_code").value_or("");
    } catch (const Runtime::Exception& failure) {
        QL::Log::TraceErrorFormat(
            QL::LogTag::Web,
            "GeoInformationController.UpdateUserCountryCode: cannot parse json, exception: {0}",
            failure.Message());
        return {};
    }
}

Engine::Task<std::string> IpCountryDetector::RequestCountryCode(Engine::CancellationToken cancellation) {
    const std::string& service = Configs::Current().GeoIpUrl;
    if (service.empty()) co_return std::string();
    const bool isSettled = co_await Engine::Until(&PrivacyFlow::IsSettled, cancellation);
    if (!isSettled) co_return std::string();
    // Shared with the callback, because a cancelled wait ends this coroutine while the request may
    // still be answered.
    const auto body = std::make_shared<std::optional<std::string>>();
    QL::WebRequestManager().Get(service + "/json/",
                                [body](const QL::WebResponse& response) { *body = response.Data(); });
    const bool isAnswered = co_await Engine::Until([&] { return body->has_value(); }, cancellation);
    co_return isAnswered ? ReadCountryCode(**body) : std::string();
}

Engine::Task<std::string> StoreCountryDetector::RequestCountryCode(Engine::CancellationToken cancellation) {
    if (LastCountryCode.empty() && !_isRequestRunning) AskStore();
    // Callers that come while a request runs join it here and start no second one.
    if (_isRequestRunning) co_await Engine::Until([this] { return !_isRequestRunning; }, cancellation);
    co_return LastCountryCode;
}

void StoreCountryDetector::AskStore() {
    if (!Configs::IsAndroid()) return;  // other stores do not tell
    QL::StoreLocationWrapper& store = QL::StoreLocationWrapper::Instance();
    // Raised before the store is initialised, so that an answer given during that call can lower
    // it again.
    _isRequestRunning = true;
    store.OnCountryReceived.Subscribe(this, {this, &StoreCountryDetector::OnCountryCodeReceived});
    store.Initialize(/*useMock=*/Configs::IsAmazon(), [](QL::LogType, std::string_view) {});
}

void StoreCountryDetector::OnCountryCodeReceived(const std::string& code) {
    LastCountryCode = code;
    _isRequestRunning = false;
}

}  // namespace Rerorod
