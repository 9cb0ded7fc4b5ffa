#pragma once

#include <cstdint>

namespace Rerorod {

/// What analytics may know of the scene's shop of upgrades. It is found among the managers.
class IUpgradeShop {
public:
    virtual ~IUpgradeShop() = default;

    virtual int32_t GetAvailableToBuyUpgradeLevelsCount(bool showOnlyRecommended) const = 0;
    virtual int32_t GetBoughtUpgradesCount() const = 0;
};

}  // namespace Rerorod
