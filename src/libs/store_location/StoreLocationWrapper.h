#pragma once

#include <string>

#include "ql/core/EventBus.h"
#include "ql/core/SingleBehaviour.h"
#include "ql/log/LogCallbacks.h"

namespace QL {

/// Asks the store for the country of the player's account, and tells the answer through events. The mock is
/// for stores that do not know it: it answers inside Initialize, with an empty code. There is one wrapper,
/// which outlasts scene loads.
class StoreLocationWrapper final : public SingleBehaviour<StoreLocationWrapper> {
public:
    EventBus<> OnInitializationSuccess;
    EventBus<> OnInitializationFailed;
    /// As the store gave it.
    EventBus<std::string> OnCountryReceived;

    /// Each call asks anew.
    void Initialize(bool useMock, LogCallback logCallback);

    // What the store reports
    void OnInitSuccess();
    void OnInitFailed();
    void OnCountryCodeReceived(const std::string& countryCode);

    void OnCreate() override;

private:
    LogCallback _log;
};

}  // namespace QL
