#pragma once

#include <string>

#include "engine/tasks/Task.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "ql/core/SingleInstance.h"

namespace Rerorod {

class RoomBackSpriteSetup;

/// Fetches a restaurant's rooms, and keeps those that came last. What cannot be had is empty, and tried again
/// the next time.
class RoomBackgroundBundlesDownloader : public QL::SingleInstance<RoomBackgroundBundlesDownloader> {
public:
    Engine::Task<Engine::Ref<RoomBackSpriteSetup>> GetBackgroundSpriteSetupAsync(std::string restaurantName);
    /// Loads the background from its bundle, without a look at the one that is kept.
    Engine::Task<Engine::Ref<RoomBackSpriteSetup>> LoadBackgroundSpriteAsync(std::string restaurantName);
    void ResetBackgroundSprite() { _cachedBackgroundSprite = {}; }

private:
    BundleDownloadManager _bundleDownloadManager;
    Engine::Ref<RoomBackSpriteSetup> _cachedBackgroundSprite;
    std::string _cachedRestaurantName;
};

}  // namespace Rerorod
