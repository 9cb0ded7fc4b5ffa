/*
 * Pairs icons with boosters by index, one for one, and hides the icons left without a booster.
 */
#include "game/screens/shop/contents/BoosterIcons.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/screens/shop/contents/BundleBoosterView.h"

namespace Rerorod {

void BoosterIcons::Fill(const Icons& icons, const Rewards& boosters,
                        const ShopMultiBoosterSpriteSetup& sprites, const std::string& outlineMaterial) {
    // Four icons and two boosters leave icons 2 and 3 hidden; boosters beyond the last icon are
    // not shown.
    for (size_t i = 0; i < icons.size(); ++i) {
        if (i < boosters.size())
            icons[i]->Init(boosters[i], sprites, outlineMaterial);
        else
            icons[i]->Owner().SetActive(false);
    }
}

}  // namespace Rerorod
