/*
 * Hands out the balance and level configs of a restaurant, loading each on first request and
 * keeping it by restaurant name. Both getters go through one helper, which looks in the map, asks
 * the loader under the name that fits the prestige state, and stores a success. Callers have to
 * expect null when loading fails.
 */
#include "game/kitchen/KitchenConfigProvider.h"

#include "game/config/kitchen/KitchenConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/context/OrvantaContext.h"
#include "game/core/controller/ProgressControllers.h"
#include "game/core/state/GameState.h"
#include "ql/core/Log.h"

namespace Rerorod {

/// What is known under the name, or what the loader finds; a failure is logged and tried again next time.
template <class T, class Load>
static std::shared_ptr<const T> FindOrLoad(Runtime::OrderedMap<std::string, std::shared_ptr<const T>>& known,
                                           const std::string& name, std::string_view failure,
                                           const Load& load) {
    // The key is the plain restaurant name, without the prestige suffix. An entry therefore stays
    // what it was at its first load, even if the prestige state changes, until ReloadConfigs
    // clears it.
    if (const auto* present = known.Find(name)) return *present;
    const std::shared_ptr<const T> loaded =
        load(*OrvantaContext::Instance().ConfigsLoader, NormalKitchenConfigProvider::GetConfigName(name));
    if (loaded) return known.Add(name, loaded);
    QL::Log::TraceErrorFormat(QL::LogTag::Configs, failure, name);
    return nullptr;
}

// Both maps go together, so balance and levels are looked up afresh. Configs already handed out
// live on with their holders.
void NormalKitchenConfigProvider::ReloadConfigs() {
    _kitchenByName.Clear();
    _kitchenNameToKitchenLevelsConfig.Clear();
}

std::shared_ptr<const KitchenBalance> NormalKitchenConfigProvider::TryGetConfig(const std::string& name) {
    return FindOrLoad(_kitchenByName, name, "Loading embedded KitchenBalanceConfig for '{0}' failed!",
                      [](QL::IConfigsLoader& loader, const std::string& variant) {
                          const auto config = loader.GetLatest<KitchenConfig>(variant);
                          // A config that was not found gives null, which the helper treats as a
                          // failure and does not store.
                          return config ? config->KitchenBalance : nullptr;
                      });
}

std::shared_ptr<const GameLevelsConfig> NormalKitchenConfigProvider::TryGetLevelsConfig(
    const std::string& name) {
    return FindOrLoad(_kitchenNameToKitchenLevelsConfig, name,
                      "Loading embedded KitchenConfig for '{0}' failed!",
                      [](QL::IConfigsLoader& loader, const std::string& variant) {
                          return loader.GetLatest<GameLevelsConfig>(variant);
                      });
}

std::string NormalKitchenConfigProvider::GetConfigName(const std::string& restaurantName) {
    // Asked at each load: "Cafe" becomes "Cafe_Prestige" while a prestige run is on.
    const bool isPrestige = GameState::Instance().ProgressController->IsPrestigeRunning();
    return isPrestige ? restaurantName + "_Prestige" : restaurantName;
}

}  // namespace Rerorod
