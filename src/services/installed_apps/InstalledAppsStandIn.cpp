/*
 * Tells whether an app is installed by looking at the game's own package id and the set that a
 * test fills.
 */
#include "services/installed_apps/InstalledAppsStandIn.h"

#include "engine/device/Device.h"

namespace Services {

std::shared_ptr<IInstalledApps> IInstalledApps::MakeStandIn() {
    return std::make_shared<InstalledAppsStandIn>();
}

bool InstalledAppsStandIn::IsPackageInstalled(const std::string& packageId) {
    Record("IsPackageInstalled " + packageId);
    // The call is recorded before it can throw, so failed questions show up too.
    if (Fails()) throw Runtime::InvalidOperationException("The package manager does not answer");
    return packageId == Engine::Device::Shared().PackageId || Packages.contains(packageId);
}

}  // namespace Services
