#pragma once

#include <set>

#include "services/StandIn.h"
#include "services/installed_apps/IInstalledApps.h"

namespace Services {

/// A device that has this game, and whatever a test installs.
class InstalledAppsStandIn : public IInstalledApps, public StandIn {
public:
    using Interface = IInstalledApps;

    std::set<std::string> Packages;

    bool IsPackageInstalled(const std::string& packageId) override;
};

}  // namespace Services
