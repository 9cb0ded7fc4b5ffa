/*
 * Registers the order view that picks its picture by the foods of the order, and its list.
 */
#include "game/kitchen/views/orders/SpriteOrderDependView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SpriteOrderDependView, "Rerorod.Kitchen.Food.OrderView.SpriteOrderDependView") {
    type.base<SpriteOrderViewBase>();
    type.member("DependedSpriteViews", &SpriteOrderDependView::DependedSpriteViews);
}

}  // namespace Rerorod
