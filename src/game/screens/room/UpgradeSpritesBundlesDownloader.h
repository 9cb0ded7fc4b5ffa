#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/tasks/Task.h"
#include "game/core/loading/BundleDownloadManager.h"
#include "ql/core/SingleInstance.h"

namespace Engine {
class Sprite;
}

namespace Rerorod {

class UpgradesSpriteSetup;

/// Fetches the pictures of the present episode's upgrades when they are first asked for, and keeps them. What
/// cannot be had is empty, and tried again the next time.
class UpgradeSpritesBundlesDownloader : public QL::SingleInstance<UpgradeSpritesBundlesDownloader> {
public:
    static constexpr const char* UpgradesNameFormat = "upgrades_{0}";

    Engine::Task<Engine::Ref<UpgradesSpriteSetup>> GetUpgradesSpriteSetupAsync();
    /// Loads the pictures from their bundle, without a look at those that are kept.
    Engine::Task<Engine::Ref<UpgradesSpriteSetup>> LoadUpgradesSpriteSetup();
    /// The upgrade as far as the player has bought it.
    Engine::Task<Engine::Asset<Engine::Sprite>> GetPreviewAsync(std::string upgradeName);
    /// A picture among those that are here already.
    Engine::Asset<Engine::Sprite> GetPreview(const std::string& upgradeName) const;
    void ResetUpgradeSpriteSetup() { _cachedSpriteSetup = {}; }

private:
    BundleDownloadManager _bundleDownloadManager;
    Engine::Ref<UpgradesSpriteSetup> _cachedSpriteSetup;
};

}  // namespace Rerorod
