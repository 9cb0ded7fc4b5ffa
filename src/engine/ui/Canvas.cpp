/*
 * Finds the canvas that rules an object, fits screen canvases to what they cover and converts
 * points for whoever handles input. Size and scale come from the root canvas, whichever canvas is
 * asked: RenderingSize gives the pixels, ScaleFactor the pixels per unit, and FitToScreen turns
 * both into a transform.
 */
#include "engine/ui/Canvas.h"

#include <algorithm>
#include <cmath>

#include "engine/device/Device.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Camera.h"
#include "runtime/Describe.h"

namespace Engine {

DESCRIBE_ENUM(CanvasSpace, "Engine.CanvasSpace", Screen, World)

DESCRIBE(Canvas, "Engine.Canvas") {
    type.base<Component>();
    type.member("Space", &Canvas::Space);
    type.member("WorldCamera", &Canvas::WorldCamera);
    type.member("PlaneDistance", &Canvas::PlaneDistance);
    type.member("ReferenceResolution", &Canvas::ReferenceResolution);
    type.member("MatchWidthOrHeight", &Canvas::MatchWidthOrHeight);
    type.member("OverrideSorting", &Canvas::OverrideSorting);
    type.member("SortingLayer", &Canvas::SortingLayer);
    type.member("SortingOrder", &Canvas::SortingOrder);
}

static constexpr float PhoneWidth = 1536, DesktopWidth = 2156, StandardHeight = 3326;

Vector2 Canvas::StandardResolution() {
    return {Device::Shared().Profile.IsMobile() ? PhoneWidth : DesktopWidth, StandardHeight};
}

Ref<Canvas> Canvas::Of(const SceneObject& object) {
    return object.GetComponentInParent<Canvas>();
}

// Each step searches from the parent of the canvas found last, since a search from its own object
// would find the same canvas again.
Canvas& Canvas::Root() const {
    const Canvas* root = this;
    while (const Ref<SceneObject> parent = root->Owner().Parent()) {
        const Ref<Canvas> outer = Of(*parent);
        if (!outer) break;
        root = outer.Get();
    }
    return const_cast<Canvas&>(*root);
}

Vector2 Canvas::RenderingSize() const {
    const Canvas& root = Root();
    const Vector2 size = root.WorldCamera ? root.WorldCamera->PixelRect().Size() : ScreenSize();
    // At least one pixel each way, because FitToScreen divides by the height and a minimized
    // window may have none.
    return {std::max(size.X, 1.f), std::max(size.Y, 1.f)};
}

float Canvas::ScaleFactor() const {
    const Canvas& root = Root();
    const Vector2 reference = root.ReferenceResolution;
    if (reference.X <= 0 || reference.Y <= 0) return 1;
    // Between the two, what counts is how many times larger the screen is: half of each makes neither win.
    const Vector2 pixels = RenderingSize();
    // On 1000 x 3326 pixels, with a reference of 2156 x 3326 and a match of 1, this gives 1. The
    // limit below gives 1000 / 1535, about 0.65, and wins: the canvas becomes 1535 units wide
    // instead of 1000.
    const float scale = std::pow(pixels.X / reference.X, 1 - root.MatchWidthOrHeight) *
                        std::pow(pixels.Y / reference.Y, root.MatchWidthOrHeight);
    // The game's screens need a phone's width, give or take a unit, however narrow the window.
    return reference.Y == StandardHeight ? std::min(scale, pixels.X / (PhoneWidth - 1)) : scale;
}

void Canvas::FitToScreen() {
    // Canvases of the world and those inside another canvas keep the transform they were given.
    if (Space != CanvasSpace::Screen || !IsRoot()) return;
    const Vector2 pixels = RenderingSize();
    // Without a camera the canvas lives in a world whose units are pixels.
    const Rect area = WorldCamera ? WorldCamera->WorldRect() : Rect{0, 0, pixels.X, pixels.Y};
    const float pixelsPerUnit = ScaleFactor();
    Transform& transform = Owner().Transform;
    // The position set below is the middle of the area, so the pivot has to be the middle too.
    transform.Pivot = {0.5f, 0.5f};
    transform.SetSize(pixels / pixelsPerUnit);
    transform.SetPosition({area.Center(), transform.GetPosition().Z});
    // World units per pixel times pixels per widget unit. A camera that shows 10 units on 3326
    // pixels gives about 0.003 at a factor of 1, and 3326 units of widgets then fill those 10.
    // Without a camera the first part is 1.
    const float scale = area.Height / pixels.Y * pixelsPerUnit;
    transform.LocalScale = {scale, scale, 1};
}

/// The camera through which the object is seen; none for what lies over all cameras, and is measured in
/// pixels.
static const Camera* ViewerOf(const SceneObject& object) {
    const Ref<Canvas> canvas = Canvas::Of(object);
    if (canvas && canvas->Root().Space == CanvasSpace::Screen) return canvas->Root().WorldCamera.Get();
    // Objects on a world canvas or on none. Without a main camera this is null as well, and the
    // callers return the point unchanged.
    return Camera::Main().Get();
}

Vector2 ScreenToWorld(const SceneObject& object, Vector2 pixel) {
    const Camera* camera = ViewerOf(object);
    return camera ? camera->ScreenToWorld(pixel) : pixel;
}

Vector2 WorldToScreen(const SceneObject& object, Vector2 world) {
    const Camera* camera = ViewerOf(object);
    return camera ? camera->WorldToScreen(world) : world;
}

}  // namespace Engine
