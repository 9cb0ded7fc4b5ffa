#pragma once

#include "services/StandIn.h"
#include "services/advertising_id/IAdvertisingId.h"

namespace Services {

/// Its id is a made-up one that stays the same for a data folder.
class AdvertisingIdStandIn : public IAdvertisingId, public StandIn {
public:
    using Interface = IAdvertisingId;

    AdvertisingIdStandIn();

    Info Device;
    /// What it says when it fails.
    std::string Failure = "Google Play services not available";

    Info GetAdvertisingIdInfo() override;
    void RequestAdvertisingIdentifier(std::function<void(const Info&)> done) override;
};

}  // namespace Services
