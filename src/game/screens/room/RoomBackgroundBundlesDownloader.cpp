#include "game/screens/room/RoomBackgroundBundlesDownloader.h"

#include "game/common_ui/assets/SpriteSetups.h"
#include "runtime/Text.h"

namespace Rerorod {

Engine::Task<Engine::Ref<RoomBackSpriteSetup>> RoomBackgroundBundlesDownloader::GetBackgroundSpriteSetupAsync(
    std::string restaurantName) {
    if (_cachedBackgroundSprite && _cachedRestaurantName == restaurantName) co_return _cachedBackgroundSprite;

    const auto load = _bundleDownloadManager.LoadAssetFromBundleAsync(
        "roombackground_" + Runtime::ToLower(restaurantName), restaurantName + "_RestaurantBackgroundSetup");
    const Engine::Ref<Engine::SceneObject> asset = co_await load;
    _cachedBackgroundSprite = asset ? asset->GetComponent<RoomBackSpriteSetup>() : nullptr;
    _cachedRestaurantName = restaurantName;
    co_return _cachedBackgroundSprite;
}

}  // namespace Rerorod
