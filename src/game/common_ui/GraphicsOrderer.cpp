/*
 * Walks a tree of objects and writes a layer and an order to what is drawn on each.
 * GraphicsOrderer counts upwards through the tree, TopDownGraphicsOrderer derives the order from
 * the height. Both write through Apply, and both hand a branch over when they meet another orderer
 * in it.
 */
#include "game/common_ui/GraphicsOrderer.h"

#include "game/common_ui/camera/CameraUtility.h"
#include "runtime/Numbers.h"

namespace Rerorod {

using Engine::Ref;
using Engine::SceneObject;

DESCRIBE(BaseGraphicsOrderer, "QL.Utils.GraphicsOrderers.BaseGraphicsOrderer") {
    type.base<Engine::Component>();
    type.member("SortingLayer", &BaseGraphicsOrderer::SortingLayer);
}
DESCRIBE(GraphicsStaticOrder, "QL.Utils.GraphicsOrderers.GraphicsStaticOrder") {
    type.base<Engine::Component>();
    type.member("SortingLayer", &GraphicsStaticOrder::SortingLayer);
    type.member("OrderInLayer", &GraphicsStaticOrder::SortingOrder);
}
DESCRIBE(GraphicsOrderer, "QL.Utils.GraphicsOrderers.GraphicsOrderer") {
    type.base<BaseGraphicsOrderer>();
    type.member("StartIndex", &GraphicsOrderer::StartIndex);
    type.member("AllowOverride", &GraphicsOrderer::AllowOverride);
    type.member("IgnoreInactive", &GraphicsOrderer::IgnoreInactive);
}
DESCRIBE(TopDownGraphicsOrderer, "QL.Utils.GraphicsOrderers.TopDownGraphicsOrderer") {
    type.base<BaseGraphicsOrderer>();
    type.member("ScreenHalfHeight", &TopDownGraphicsOrderer::ScreenHalfHeight);
}

void BaseGraphicsOrderer::Apply(SceneObject& object, int32_t order) const {
    Engine::Sortable place;
    place.SortingLayer = SortingLayer;
    place.SortingOrder = order;
    // Replaces the layer as well as the order.
    if (const auto fixed = object.GetComponent<GraphicsStaticOrder>()) place = *fixed;
    for (const auto& drawn : object.GetComponents<Engine::Sortable>()) *drawn = place;
}

// Numbers the object first and then its children, depth first: from 5, a parent with two childless
// children gets 5, 6 and 7, and 8 is returned.
int32_t GraphicsOrderer::Number(SceneObject& object, int32_t index) {
    // Leaves out the whole branch, not just this object.
    if (IgnoreInactive && !object.IsActive()) return index;
    Apply(object, index++);
    const Ref<GraphicsOrderer> nested = object.GetComponent<GraphicsOrderer>();
    // On its own object the orderer finds itself; without the second test it would call itself for
    // ever.
    if (nested && nested != this) {
        if (nested->AllowOverride) {
            nested->SortingLayer = SortingLayer;
            // The nested one numbers this object again: if it just got 6, it ends with 7, and its
            // first child gets 8.
            nested->StartIndex = index;
        }
        const int32_t next = nested->Number(object, nested->StartIndex);
        // Without AllowOverride the branch uses its own numbers and takes only one of these.
        return nested->AllowOverride ? next : index;
    }
    for (const Ref<SceneObject>& child : object.Children()) index = Number(*child, index);
    return index;
}

void TopDownGraphicsOrderer::ReorderSprites() {
    const Ref<Engine::Camera> camera = CameraUtility::Instance().Camera();
    // -1 stands for not set. Without a camera it stays so, and the next call tries again.
    if (ScreenHalfHeight == -1 && camera)
        ScreenHalfHeight = static_cast<int32_t>(Runtime::RoundHalfEven(camera->OrthographicSize));
    ReorderSprites(Owner());
}

void TopDownGraphicsOrderer::ReorderSprites(SceneObject& root) {
    // With a half height of 10, Y 3.7 gives 7 and Y -3.7 gives 13, so the lower object is in
    // front. Fractions are cut off towards zero.
    const int32_t order = ScreenHalfHeight - Runtime::TruncateToInt32(root.Transform.GetPosition().Y);
    Apply(root, order);
    // The root's own orderer is this one, and handing over to it would never end.
    if (&root != &Owner()) {
        if (const Ref<BaseGraphicsOrderer> nested = root.GetComponent<BaseGraphicsOrderer>()) {
            auto* numbering = dynamic_cast<GraphicsOrderer*>(nested.Get());
            // Its numbers go on from just above this object's height.
            if (numbering && numbering->AllowOverride) numbering->StartIndex = order + 1;
            return nested->ReorderSprites();
        }
    }
    for (const Ref<SceneObject>& child : root.Children()) ReorderSprites(*child);
}

}  // namespace Rerorod
