/*
 * Keeps a list of the enabled cameras and converts between the world and pixels. OnEnable and
 * OnDisable maintain the list, from which All and Main answer. PixelRect is the base of the
 * geometry: Aspect, WorldRect and View derive from it, so a new window size, target or viewport
 * counts at the next call.
 */
#include "engine/ui/Camera.h"

#include <algorithm>

#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(Camera, "Engine.Camera") {
    type.base<Component>();
    type.member("IsMain", &Camera::IsMain);
    type.member("OrthographicSize", &Camera::OrthographicSize);
    type.member("Viewport", &Camera::Viewport);
    type.member("Depth", &Camera::Depth);
    type.member("ClearColor", &Camera::ClearColor);
    type.member("VisibleLayers", &Camera::VisibleLayers);
}

namespace {
// In the order in which they were enabled. These are plain pointers, so a camera has to leave the
// list in OnDisable before it dies.
std::vector<Camera*> running;
}

Vector2 ScreenSize() {
    if (const GraphicsDevice* device = GraphicsDevice::Current()) return device->Size();
    const Screen& screen = Device::Shared().Profile.Screen;
    return {static_cast<float>(screen.Width), static_cast<float>(screen.Height)};
}

void Camera::OnEnable() {
    running.push_back(this);
}

void Camera::OnDisable() {
    std::erase(running, this);
}

std::vector<Camera*> Camera::All() {
    // Sorts a copy, so that the list keeps its order of enabling; the stable sort then lets
    // cameras of equal depth draw in that order.
    std::vector<Camera*> cameras = running;
    std::stable_sort(cameras.begin(), cameras.end(),
                     [](const Camera* a, const Camera* b) { return a->Depth < b->Depth; });
    return cameras;
}

Ref<Camera> Camera::Main() {
    // Of several main cameras the one enabled first wins.
    const auto found =
        std::find_if(running.begin(), running.end(), [](const Camera* c) { return c->IsMain; });
    return found == running.end() ? nullptr : *found;
}

Rect Camera::PixelRect() const {
    const Vector2 size = Target ? Target->Size() : ScreenSize();
    return {Viewport.X * size.X, Viewport.Y * size.Y, Viewport.Width * size.X, Viewport.Height * size.Y};
}

float Camera::Aspect() const {
    const Rect pixels = PixelRect();
    // A viewport without height counts as square, which avoids a division by zero.
    return pixels.Height > 0 ? pixels.Width / pixels.Height : 1;
}

Rect Camera::WorldRect() const {
    const Vector2 center = Owner().Transform.GetPosition();
    // A size of 5 on 1000 x 2000 pixels has the aspect 0.5, so it shows 5 x 10 units of the world.
    const Vector2 half{OrthographicSize * Aspect(), OrthographicSize};
    return {center.X - half.X, center.Y - half.Y, 2 * half.X, 2 * half.Y};
}

bool Camera::Sees(const SceneObject& object) const {
    return !VisibleLayers ||
           std::find(VisibleLayers->begin(), VisibleLayers->end(), object.Layer) != VisibleLayers->end();
}

Matrix Camera::View() const {
    const Rect pixels = PixelRect();
    // Pixels per unit: a viewport 1000 pixels high with a size of 5 gives 100. The move below then
    // puts the camera's own position on the middle of the viewport. A size of 0 or less draws
    // everything together on that middle.
    const float scale = OrthographicSize > 0 ? pixels.Height / (2 * OrthographicSize) : 0;
    const Vector2 place = pixels.Center() - Vector2(Owner().Transform.GetPosition()) * scale;
    return {scale, 0, 0, scale, place.X, place.Y};
}

}  // namespace Engine
