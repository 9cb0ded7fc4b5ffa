/*
 * Registers the order view that picks its picture by upgrade level, and its sprites.
 */
#include "game/kitchen/views/orders/SpriteOrderView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteOrderView, "Rerorod.Kitchen.Food.OrderView.SpriteOrderView") {
    type.base<SpriteOrderViewBase>();
    type.member("LevelSprites", &SpriteOrderView::LevelSprites);
}

}  // namespace Rerorod
