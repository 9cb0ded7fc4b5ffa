#include "libs/store_location/StoreLocationWrapper.h"

#include <optional>

#include "engine/objects/SceneObject.h"
#include "ql/log/LogType.h"
#include "runtime/Describe.h"
#include "services/Services.h"
#include "services/store/IStore.h"

namespace QL {

DESCRIBE(StoreLocationWrapper, "QL.StoreLocation.StoreLocationWrapper") {
    type.base<Engine::Component>();
}

void StoreLocationWrapper::OnCreate() {
    if (&Instance() == this)
        SingleBehaviour::OnCreate();
    else
        Owner().Destroy();
}

void StoreLocationWrapper::Initialize(bool useMock, LogCallback logCallback) {
    _log = std::move(logCallback);
    if (useMock) {
        _log(LogType::Log, "StoreLocationMockProvider.Initialize: Init started");
        OnCountryCodeReceived({});
        return;
    }
    Services::Get<Services::IStore>().RequestCountry(
        [self = Engine::Ref(this)](const std::optional<std::string>& countryCode) {
            if (!self) return;
            if (!countryCode) return self->OnInitFailed();
            self->OnInitSuccess();
            self->OnCountryCodeReceived(*countryCode);
        });
    _log(LogType::Log, "StoreLocationAndroidProvider.Initialize: Init started");
}

void StoreLocationWrapper::OnInitSuccess() {
    _log(LogType::Log, "StoreLocationWrapper.Initialize: Init completed");
    OnInitializationSuccess.Fire();
}

void StoreLocationWrapper::OnInitFailed() {
    _log(LogType::Error, "StoreLocationWrapper.Initialize: Init failed");
    OnInitializationFailed.Fire();
}

void StoreLocationWrapper::OnCountryCodeReceived(const std::string& countryCode) {
    _log(LogType::Log, "StoreLocationWrapper.OnCountryCodeReceived: Country code: " + countryCode);
    OnCountryReceived.Fire(countryCode);
}

}  // namespace QL
