/*
 * Loads room backgrounds from bundles named after the restaurant and keeps the latest result for
 * repeated requests.
 */
#include "game/screens/room/RoomBackgroundBundlesDownloader.h"

#include "game/common_ui/assets/RoomBackSpriteSetup.h"
#include "runtime/Text.h"

namespace Rerorod {

Engine::Task<Engine::Ref<RoomBackSpriteSetup>> RoomBackgroundBundlesDownloader::GetBackgroundSpriteSetupAsync(
    std::string restaurantName) {
    if (_cachedBackgroundSprite && _cachedRestaurantName == restaurantName) co_return _cachedBackgroundSprite;

    const auto load = LoadBackgroundSpriteAsync(restaurantName);
    _cachedBackgroundSprite = co_await load;
    // The name changes only once the load is over, so until then the cache still answers for the
    // previous restaurant.
    _cachedRestaurantName = restaurantName;
    co_return _cachedBackgroundSprite;
}

Engine::Task<Engine::Ref<RoomBackSpriteSetup>> RoomBackgroundBundlesDownloader::LoadBackgroundSpriteAsync(
    std::string restaurantName) {
    // Only the bundle name is lower-cased: Paris gives roombackground_paris and
    // Paris_RestaurantBackgroundSetup.
    const auto load = _bundleDownloadManager.LoadAssetFromBundleAsync(
        "roombackground_" + Runtime::ToLower(restaurantName), restaurantName + "_RestaurantBackgroundSetup");
    const Engine::Ref<Engine::SceneObject> asset = co_await load;
    co_return asset ? asset->GetComponent<RoomBackSpriteSetup>() : nullptr;
}

}  // namespace Rerorod
