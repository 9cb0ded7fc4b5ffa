/*
 * Loads a kitchen's balance and its levels and keeps both under the plain kitchen name.
 * LatestOfKitchen asks for the name that suits the current mode first and for the plain name
 * second. The key does not tell the modes apart, so ReloadConfigs must run after a prestige round
 * starts or ends, or known kitchens keep their earlier variant.
 */
#include "game/core/levels/KitchenConfigProvider.h"

#include "game/config/ConfigUtils.h"
#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

template <class Config>
static std::shared_ptr<const Config> LatestOfKitchen(const std::string& name) {
    // Outside a prestige round both names are the same, so the second attempt only repeats the
    // first.
    QL::IConfigsLoader& loader = *OrvantaContext::Instance().ConfigsLoader;
    const auto config = loader.GetLatest<Config>(NormalKitchenConfigProvider::GetConfigName(name));
    return config ? config
                  : loader.GetLatest<Config>(name);  // not every kitchen has its own for prestige rounds
}

void NormalKitchenConfigProvider::ReloadConfigs() {
    _kitchenByName.Clear();
    _kitchenNameToKitchenLevelsConfig.Clear();
}

std::shared_ptr<const KitchenBalance> NormalKitchenConfigProvider::TryGetConfig(const std::string& name) {
    return FindOrLoad(_kitchenByName, name, "Loading embedded KitchenBalanceConfig for '{0}' failed!",
                      [](const std::string& kitchen) {
                          const auto config = LatestOfKitchen<KitchenConfig>(kitchen);
                          return config ? config->KitchenBalance : nullptr;
                      });
}

std::shared_ptr<const GameLevelsConfig> NormalKitchenConfigProvider::TryGetLevelsConfig(
    const std::string& name) {
    return FindOrLoad(_kitchenNameToKitchenLevelsConfig, name,
                      "Loading embedded KitchenConfig for '{0}' failed!", &LatestOfKitchen<GameLevelsConfig>);
}

// During a prestige round "Bakery" becomes "Bakery_Prestige". The state is asked on each call, so
// the answer can change between two calls.
std::string NormalKitchenConfigProvider::GetConfigName(const std::string& restaurantName) {
    const bool isPrestige = GameState::Instance().ProgressController->IsPrestigeRunning();
    return isPrestige ? restaurantName + "_Prestige" : restaurantName;
}

}  // namespace Rerorod
