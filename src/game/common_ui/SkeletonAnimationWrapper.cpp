/*
 * Orders, pauses and saves work for a skeleton drawn in the world. At the start it can be frozen
 * at one moment; on each frame it can be switched off while no camera's rectangle touches the
 * object's. A flag remembers whether this class did the switching, so that it only undoes its own
 * work.
 */
#include "game/common_ui/SkeletonAnimationWrapper.h"

#include <algorithm>

#include "engine/ui/Camera.h"

namespace Rerorod {

DESCRIBE(SkeletonAnimationWrapper, "Rerorod.Utils.ComponentWrappers.Skeletal.SkeletonAnimationWrapper") {
    type.base<BaseAnimationWrapper>();
    type.member("DisableWhenOffscreen", &SkeletonAnimationWrapper::DisableWhenOffscreen);
    type.member("EnablePrecisePauseAtTime", &SkeletonAnimationWrapper::EnablePrecisePauseAtTime);
    type.member("PrecisePauseTime", &SkeletonAnimationWrapper::PrecisePauseTime);
}

// The renderer must be on this very object, as it is used unchecked.
void SkeletonAnimationWrapper::SetupSortingLayer(Engine::SortingLayer layer, int32_t order) {
    const auto renderer = Owner().GetComponent<Engine::SkeletonRenderer>();
    renderer->SortingLayer = layer;
    renderer->SortingOrder = order;
}

void SkeletonAnimationWrapper::OnStart() {
    if (!EnablePrecisePauseAtTime) return;
    // First to the moment, then the pause, so that the skeleton stands still at that moment.
    RewindToTime(PrecisePauseTime);
    SetupPause(true);
}

void SkeletonAnimationWrapper::OnFrame() {
    const auto animation = Animation();
    if (!DisableWhenOffscreen || !animation) return;
    // One that somebody else has disabled stays so.
    const bool isSeen = IsSeen();
    // Leaving the view switches an enabled skeleton off and sets the flag; coming back finds the
    // flag, switches it on and clears it. One found disabled out of view leaves the flag unset, so
    // coming back changes nothing.
    if (isSeen ? !_wasDisabled : !animation->IsEnabled()) return;
    animation->SetEnabled(isSeen);
    _wasDisabled = !isSeen;
}

// The object's rectangle is taken once for all cameras. Without a camera nothing counts as seen.
bool SkeletonAnimationWrapper::IsSeen() const {
    const std::vector<Engine::Camera*> cameras = Engine::Camera::All();
    return std::any_of(cameras.begin(), cameras.end(),
                       [area = Owner().Transform.WorldRect()](const auto* camera) {
                           return camera->WorldRect().Overlaps(area);
                       });
}

}  // namespace Rerorod
