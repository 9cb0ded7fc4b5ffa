/*
 * Narrows the camera's viewport on screens wider than MaxAspectRatio and announces the change if
 * asked to. SetCamera runs on enabling and again each frame, but does its work only when the
 * screen size differs from the stored one.
 */
#include "game/common_ui/camera/AspectUtility.h"

#include <algorithm>
#include <utility>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Camera.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

DESCRIBE(AspectUtility, "Rerorod.Utils.AspectUtility") {
    type.base<Engine::Component>();
    type.member("MaxAspectRatio", &AspectUtility::MaxAspectRatio);
    type.member("FireEvent", &AspectUtility::FireEvent);
}

void AspectUtility::OnFrame() {
    // A frame late: by then, those who came with the same scene listen.
    if (std::exchange(_cameraHasChanged, false) && FireEvent) QL::EventManager::Fire(CameraHasChanged{});
    SetCamera();
}

void AspectUtility::SetCamera() {
    const Engine::Vector2 size = Engine::ScreenSize();
    const Engine::Ref<Engine::Camera> camera = Owner().GetComponent<Engine::Camera>();
    // The size is stored only past this point, so a camera that appears later is still set up. A
    // width of zero would break the division below.
    if (!camera || size == _screenSize || size.X <= 0) return;
    _screenSize = size;
    // A share of the screen's width, at most 1. At 2400 by 1000 and a ratio of 2.29 it is about
    // 0.954, with bars of about 0.023 at each side; 1920 by 1080 stays at 1.
    const float width = std::min(MaxAspectRatio * size.Y / size.X, 1.f);
    camera->Viewport = {(1 - width) / 2, 0, width, 1};
    _cameraHasChanged = true;
}

}  // namespace Rerorod
