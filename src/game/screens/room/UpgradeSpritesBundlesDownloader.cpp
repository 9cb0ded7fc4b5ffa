/*
 * Loads the upgrade pictures of the current episode and keeps one setup in memory. GetPreviewAsync
 * waits for that setup and hands over to GetPreview, which reads only what is kept. The kept setup
 * is not tied to an episode name, so it is served until ResetUpgradeSpriteSetup clears it.
 */
#include "game/screens/room/UpgradeSpritesBundlesDownloader.h"

#include "game/common_ui/assets/UpgradesSpriteSetup.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "runtime/Text.h"

namespace Rerorod {

Engine::Task<Engine::Ref<UpgradesSpriteSetup>>
UpgradeSpritesBundlesDownloader::GetUpgradesSpriteSetupAsync() {
    if (!_cachedSpriteSetup) _cachedSpriteSetup = co_await LoadUpgradesSpriteSetup();
    co_return _cachedSpriteSetup;
}

Engine::Task<Engine::Ref<UpgradesSpriteSetup>> UpgradeSpritesBundlesDownloader::LoadUpgradesSpriteSetup() {
    // A kitchen named "Sushi" gives the bundle "upgrades_sushi" and the asset
    // "Sushi_UpgradesSpriteSetup": only the bundle's name is put in lower case.
    const std::string episode = GameState::Instance().ProgressController->CurrentEpisode().KitchenName;
    const auto load = _bundleDownloadManager.LoadAssetFromBundleAsync(
        Runtime::ToLower(Runtime::Format(UpgradesNameFormat, episode)), episode + "_UpgradesSpriteSetup");
    const Engine::Ref<Engine::SceneObject> asset = co_await load;
    co_return asset ? asset->GetComponent<UpgradesSpriteSetup>() : nullptr;
}

Engine::Task<Engine::Asset<Engine::Sprite>> UpgradeSpritesBundlesDownloader::GetPreviewAsync(
    std::string upgradeName) {
    // The result is not needed here. If loading failed, the cache stays empty and GetPreview
    // returns null.
    co_await GetUpgradesSpriteSetupAsync();
    co_return GetPreview(upgradeName);
}

Engine::Asset<Engine::Sprite> UpgradeSpritesBundlesDownloader::GetPreview(
    const std::string& upgradeName) const {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    if (!upgrades || !_cachedSpriteSetup) return nullptr;
    for (const UpgradePreview& preview : _cachedSpriteSetup->UpgradePreviews) {
        if (preview.Upgrade.Name == upgradeName)
            return preview.GetSprite(upgrades->GetCurrentUpgradeLevel(upgradeName));
    }
    return nullptr;
}

}  // namespace Rerorod
