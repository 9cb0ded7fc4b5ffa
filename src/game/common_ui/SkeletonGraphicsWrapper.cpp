/*
 * Fits a skeleton into a canvas: it reads the mix time from the skeleton's data, passes sorting on
 * to the canvas above and can detach the object from the fading of its parents.
 */
#include "game/common_ui/SkeletonGraphicsWrapper.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Rerorod {

DESCRIBE(SkeletonGraphicsWrapper, "Rerorod.Utils.ComponentWrappers.Skeletal.SkeletonGraphicsWrapper") {
    type.base<BaseAnimationWrapper>();
    type.member("IgnoreParentCanvasGroupAlpha", &SkeletonGraphicsWrapper::IgnoreParentCanvasGroupAlpha);
}

float SkeletonGraphicsWrapper::DefaultMixDuration() const {
    const auto animation = Animation();
    // Without a skeleton or its data there is no mixing time, hence 0.
    return animation && animation->Data ? animation->Data->DefaultMix : 0;
}

void SkeletonGraphicsWrapper::SetupSortingLayer(Engine::SortingLayer layer, int32_t order) {
    // There must be a canvas on the object or above it, as the result is used unchecked.
    const auto canvas = Owner().GetComponentInParent<Engine::Canvas>();
    canvas->SortingLayer = layer;
    canvas->SortingOrder = order;
}

void SkeletonGraphicsWrapper::OnCreate() {
    BaseAnimationWrapper::OnCreate();
    if (!IgnoreParentCanvasGroupAlpha) return;
    // A group that is already there is reused and keeps its other settings; one is added only
    // where none is found.
    const auto group = Owner().GetComponent<Engine::CanvasGroup>();
    (group ? group : Owner().AddComponent<Engine::CanvasGroup>())->IgnoresParents = true;
}

}  // namespace Rerorod
