/*
 * Shows the boosters of a pack in one of several presets. Init takes the boosters out of the pack,
 * lets their number choose the preset, and then passes them to the preset's grid or straight to
 * its icons.
 */
#include "game/screens/shop/contents/BoostersGrid.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/screens/shop/contents/BoosterIcons.h"
#include "game/screens/shop/contents/BundleBoosterView.h"
#include "game/screens/shop/contents/TypedBoosterGrid.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoostersPreset, "Rerorod.Common.UI.Shop.BoostersPreset") {
    type.member("BoosterIcons", &BoostersPreset::BoosterIcons);
    type.member("PresetObjects", &BoostersPreset::PresetObjects);
    type.member("grid", &BoostersPreset::grid);
}

DESCRIBE(BoostersGrid, "Rerorod.Common.UI.Shop.BoostersGrid") {
    type.base<Engine::Component>();
    type.member("Presets", &BoostersGrid::Presets);
    type.member("BoosterSprites", &BoostersGrid::BoosterSprites);
}

void BoostersGrid::Init(const RewardPackInfo& pack, const std::string& outlineMaterial) {
    const auto boosters = pack.Boosters();
    // The call sorts Presets in place by number of icons. Among presets of 1, 3 and 6 icons, 3
    // boosters take the second and 4 take the third.
    const BoostersPreset* preset = BoosterIcons::ShowPreset(Presets, boosters.size());
    if (!preset) return;
    // BoosterSprites is read only for presets without a grid.
    if (preset->grid)
        preset->grid->Init(boosters, outlineMaterial);
    else
        BoosterIcons::Fill(preset->BoosterIcons, boosters, *BoosterSprites, outlineMaterial);
}

}  // namespace Rerorod
