#pragma once

#include <functional>
#include <memory>
#include <string>

namespace Services {

/// The id by which advertisers know the phone. Its owner can reset it, or have it withheld.
class IAdvertisingId {
public:
    struct Info {
        std::string Id;
        bool IsTrackingEnabled = true;
        /// Not empty when there is no id.
        std::string Error = {};
    };

    /// Whether the text of a failure tells that the phone comes without the service, as many do: no fault.
    static bool SaysServiceIsMissing(const std::string& failure) {
        return failure.find("GooglePlayServicesNotAvailableException") != failure.npos ||
               failure.find("Google Play services not available") != failure.npos;
    }

    static std::shared_ptr<IAdvertisingId> MakeStandIn();
    virtual ~IAdvertisingId() = default;

    /// Android's way: it answers at once, or throws.
    virtual Info GetAdvertisingIdInfo() = 0;
    /// The way of iOS: it answers later, on any thread, or never.
    virtual void RequestAdvertisingIdentifier(std::function<void(const Info&)> done) = 0;
};

}  // namespace Services
