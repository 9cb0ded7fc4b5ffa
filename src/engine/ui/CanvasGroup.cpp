/*
 * Works out what the groups around an object come to. Of climbs to the outermost group first; on
 * the way back each enabled group applies Inside to the result of those above it.
 */
#include "engine/ui/CanvasGroup.h"

#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(CanvasGroup, "Engine.CanvasGroup") {
    type.base<Component>();
    type.member("Alpha", &CanvasGroup::Alpha);
    type.member("Interactable", &CanvasGroup::Interactable);
    type.member("BlocksInput", &CanvasGroup::BlocksInput);
    type.member("IgnoresParents", &CanvasGroup::IgnoresParents);
}

CanvasGroup::State CanvasGroup::Inside(const State& parents) const {
    if (IgnoresParents) return {Alpha, Interactable, BlocksInput};
    // Opacities multiply, so 0.5 inside 0.5 shows 0.25; one group that says no switches input off
    // for all below.
    return {Alpha * parents.Alpha, Interactable && parents.Interactable, BlocksInput && parents.BlocksInput};
}

CanvasGroup::State CanvasGroup::Of(const SceneObject& object) {
    const Ref<CanvasGroup> group = object.GetComponentInParent<CanvasGroup>();
    if (!group) return {};
    const Ref<SceneObject> parent = group->Owner().Parent();
    const State outer = parent ? Of(*parent) : State();
    // A disabled group hands on the state from above unchanged.
    return group->IsEnabled() ? group->Inside(outer) : outer;
}

}  // namespace Engine
