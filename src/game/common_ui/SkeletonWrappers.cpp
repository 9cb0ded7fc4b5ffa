/*
 * Holds two wrappers over the same base, one for skeletons on a canvas and one for those in the
 * world. They differ in what they sort: the first reorders the canvas above it, the second its own
 * renderer. The first can also shield itself from the alpha of parent groups when it is created.
 * The second can freeze at a set moment when it starts, and on each frame can rest while it is out
 * of view.
 */
#include "game/common_ui/SkeletonWrappers.h"

#include <algorithm>

#include "engine/ui/Camera.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"

namespace Rerorod {

DESCRIBE(SkeletonGraphicsWrapper, "Rerorod.Utils.ComponentWrappers.Skeletal.SkeletonGraphicsWrapper")
{
    type.base<BaseAnimationWrapper>();
    type.member("IgnoreParentCanvasGroupAlpha", &SkeletonGraphicsWrapper::IgnoreParentCanvasGroupAlpha);
}

DESCRIBE(SkeletonAnimationWrapper, "Rerorod.Utils.ComponentWrappers.Skeletal.SkeletonAnimationWrapper")
{
    type.base<BaseAnimationWrapper>();
    type.member("DisableWhenOffscreen", &SkeletonAnimationWrapper::DisableWhenOffscreen);
    type.member("EnablePrecisePauseAtTime", &SkeletonAnimationWrapper::EnablePrecisePauseAtTime);
    type.member("PrecisePauseTime", &SkeletonAnimationWrapper::PrecisePauseTime);
}

// Gives 0 when the skeleton or its data is absent, so callers need no check of their own.
float SkeletonGraphicsWrapper::DefaultMixDuration() const {
    const auto animation = Animation();
    return animation && animation->Data ? animation->Data->DefaultMix : 0;
}

void SkeletonGraphicsWrapper::SetupSortingLayer(Engine::SortingLayer layer, int32_t order) {
    // Used unchecked, so the object must stand under a canvas before this is called.
    const auto canvas = Owner().GetComponentInParent<Engine::Canvas>();
    canvas->SortingLayer = layer;
    canvas->SortingOrder = order;
}

void SkeletonGraphicsWrapper::OnCreate() {
    // The base sets itself up in any case; only the canvas group depends on the setting.
    BaseAnimationWrapper::OnCreate();
    if (!IgnoreParentCanvasGroupAlpha) return;
    const auto group = Owner().GetComponent<Engine::CanvasGroup>();
    (group ? group : Owner().AddComponent<Engine::CanvasGroup>())->IgnoresParents = true;
}

void SkeletonAnimationWrapper::SetupSortingLayer(Engine::SortingLayer layer, int32_t order) {
    // Unlike the canvas above, the renderer is looked for on this object alone, and it must be
    // there.
    const auto renderer = Owner().GetComponent<Engine::SkeletonRenderer>();
    renderer->SortingLayer = layer;
    renderer->SortingOrder = order;
}

// Rewinding comes before pausing, so the pause holds the skeleton at PrecisePauseTime. Without the
// setting it is left to play.
void SkeletonAnimationWrapper::OnStart() {
    if (!EnablePrecisePauseAtTime) return;
    RewindToTime(PrecisePauseTime);
    SetupPause(true);
}

void SkeletonAnimationWrapper::OnFrame() {
    const auto animation = Animation();
    if (!DisableWhenOffscreen || !animation) return;
    // One that somebody else has disabled stays so.
    const bool isSeen = IsSeen();
    // Acts only on a change. In view, there is something to do only if this class had switched the
    // skeleton off; out of view, only if it is still enabled.
    if (isSeen ? !_wasDisabled : !animation->IsEnabled()) return;
    animation->SetEnabled(isSeen);
    // Set only after a real switch, so it never claims a skeleton that was disabled elsewhere.
    _wasDisabled = !isSeen;
}

bool SkeletonAnimationWrapper::IsSeen() const {
    const std::vector<Engine::Camera*> cameras = Engine::Camera::All();
    // One overlapping camera is enough, and with no cameras at all the answer is false, which lets
    // the skeleton rest.
    return std::any_of(cameras.begin(), cameras.end(),
                       [area = Owner().Transform.WorldRect()](const auto* camera) {
                           return camera->WorldRect().Overlaps(area);
                       });
}

}  // namespace Rerorod
