/*
 * Describes the pictures of upgrades and picks one by level, where the level is simply a position
 * in the upgrade's list of previews.
 */
#include "game/common_ui/assets/UpgradesSpriteSetup.h"

#include "ql/core/Collections.h"
#include "runtime/Describe.h"

namespace Rerorod {

using SpriteAsset = Engine::Asset<Engine::Sprite>;

DESCRIBE(LevelPreview, "Rerorod.Common.LevelPreview") {
    type.member("Active", &LevelPreview::Active);
}

DESCRIBE(UpgradePreview, "Rerorod.Common.UpgradePreview") {
    type.member("Upgrade", &UpgradePreview::Upgrade);
    type.member("LevelPreviews", &UpgradePreview::LevelPreviews);
}

DESCRIBE(UpgradesSpriteSetup, "Rerorod.Common.UpgradesSpriteSetup") {
    type.base<Engine::Component>();
    type.member("UpgradePreviews", &UpgradesSpriteSetup::UpgradePreviews);
}

SpriteAsset UpgradePreview::GetSprite(int32_t level) const {
    // Counts from zero, so level 1 takes the second preview. Inserting a preview shifts the
    // pictures of the levels after it.
    return QL::GetAtOrDefault(LevelPreviews, level).Active;
}

}  // namespace Rerorod
