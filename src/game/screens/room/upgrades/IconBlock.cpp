/*
 * Fills the block for one upgrade: the stars are set at once from the bought level, while the
 * picture arrives later through a load that nobody waits for.
 */
#include "game/screens/room/upgrades/IconBlock.h"

#include "engine/graphics/Sprite.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/basics/ids/LevelId.h"
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/rewards/UpgradesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/room/UpgradeSpritesBundlesDownloader.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(IconBlock, "Rerorod.Room.Upgrades.IconBlock") {
    type.base<Engine::Component>();
    type.member("UseBWImage", &IconBlock::UseBWImage);
    type.member("Stars", &IconBlock::Stars);
    type.member("MachineIcon", &IconBlock::MachineIcon);
}

void IconBlock::Init(const UpgradeManager::Upgrade& upgrade) {
    LoadMachineIcon(upgrade->Name).Forget();
    const GameState& state = GameState::Instance();
    // The same level serves both the bought count and the lock check, so the stars agree with each
    // other.
    const LevelId level = state.ProgressController->MaxProgressLevel();
    const int32_t owned = state.UpgradesController->GetUpgradeLevel(upgrade->Name, level);
    int32_t step = 0;
    for (const Engine::Ref<UpgradeStarView>& star : Stars) {
        ++step;
        // Stars count from 1 because level 0 is the state before any purchase. Three config levels
        // give a maximum of 2, so a third star is hidden.
        star->Owner().SetActive(step <= UpgradeManager::GetMaxUpgradeLevel(upgrade));
        star->Init(step <= owned, !UpgradeManager::IsUpgradeLevelUnlocked(upgrade, step, level));
    }
}

Engine::Task<> IconBlock::LoadMachineIcon(std::string upgradeName) {
    const auto preview = UpgradeSpritesBundlesDownloader::Instance().GetPreviewAsync(upgradeName);
    const Engine::Asset<Engine::Sprite> sprite = co_await preview;
    // Without a sprite, or without an image to put it on, the block stays as it was.
    if (!sprite || !MachineIcon) co_return;
    MachineIcon->Sprite = sprite;
    MachineIcon->Material.SetFloat("_Gray", UseBWImage ? 1 : 0);
}

}  // namespace Rerorod
