#pragma once

#include <memory>
#include <string>

#include "runtime/OrderedMap.h"

namespace Rerorod {

struct GameLevelsConfig;
struct KitchenBalance;

/// Where the kitchens of one level type come from. Null stands for a kitchen that it does not have.
class IKitchenConfigProvider {
public:
    virtual ~IKitchenConfigProvider() = default;

    /// Forgets what was read, so that it is read again.
    virtual void ReloadConfigs() = 0;
    virtual std::shared_ptr<const KitchenBalance> TryGetConfig(const std::string& name) = 0;
    virtual std::shared_ptr<const GameLevelsConfig> TryGetLevelsConfig(const std::string& name) = 0;
};

/// Reads each kitchen's two configs when somebody first asks for them. While a prestige round runs these are
/// the prestige variants; a kitchen that is already known stays as it is until all are reloaded.
class NormalKitchenConfigProvider : public IKitchenConfigProvider {
public:
    void ReloadConfigs() override;
    std::shared_ptr<const KitchenBalance> TryGetConfig(const std::string& name) override;
    std::shared_ptr<const GameLevelsConfig> TryGetLevelsConfig(const std::string& name) override;

    static std::string GetConfigName(const std::string& restaurantName);

private:
    Runtime::OrderedMap<std::string, std::shared_ptr<const KitchenBalance>> _kitchenByName;
    Runtime::OrderedMap<std::string, std::shared_ptr<const GameLevelsConfig>>
        _kitchenNameToKitchenLevelsConfig;
};

}  // namespace Rerorod
