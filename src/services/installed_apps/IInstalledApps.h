#pragma once

#include <memory>
#include <string>

namespace Services {

/// The device's list of apps, as far as it lets us see it.
class IInstalledApps {
public:
    static std::shared_ptr<IInstalledApps> MakeStandIn();
    virtual ~IInstalledApps() = default;

    /// Answers at once; throws when the device does not.
    virtual bool IsPackageInstalled(const std::string& packageId) = 0;
};

}  // namespace Services
