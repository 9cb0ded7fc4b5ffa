/*
 * Hands a list of booster types out to the block's views by position and shuts those views down
 * together.
 */
#include "game/screens/boosters/BoosterBlock.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterBlock, "Rerorod.Common.UI.BoosterBlock") {
    type.base<Engine::Component>();
    type.member("BoosterViews", &BoosterBlock::BoosterViews);
}

void BoosterBlock::Init(const std::vector<BoosterSprite>& sprites, const std::vector<BoosterType>& types) {
    // There must be a type for each view: at() throws when the list is shorter.
    for (size_t i = 0; i < BoosterViews.size(); ++i) BoosterViews[i]->Init(sprites, types.at(i));
}

void BoosterBlock::Deinit() {
    for (const auto& view : BoosterViews) view->Deinit();
}

}  // namespace Rerorod
