#pragma once

#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/ui/Sorting.h"

namespace Engine {

class Camera;
class Graphic;

enum class CanvasSpace : int32_t {
    Screen,  // covers what its camera shows, or the whole screen
    World,   // stays where it is put, like any object of the world
};

/// Holds widgets and draws them in the order of the tree, later ones in front. The outermost canvas of a
/// screen places and scales itself, so that the reference resolution fits, and does so again whenever the
/// screen changes. A canvas inside another one is a part of it, until it is given a place of its own in the
/// order of drawing.
class Canvas : public Component, public Sortable {
public:
    // Of the outermost canvas
    CanvasSpace Space = CanvasSpace::Screen;
    /// Shows the canvas; without one it lies over everything that cameras show.
    Ref<Camera> WorldCamera;
    /// Kept for those who store it: nothing lies nearer or farther here.
    float PlaneDistance = 100;
    /// The size in which its widgets are laid out; 0 counts in pixels.
    Vector2 ReferenceResolution = StandardResolution();
    /// 0 keeps the reference width, 1 the height; what lies between is a mixture.
    float MatchWidthOrHeight = 1;

    // Of a canvas inside another one: whether its SortingLayer and SortingOrder count.
    bool OverrideSorting = false;

    /// 1536 x 3326 on phones, 2156 x 3326 on desktops.
    static Vector2 StandardResolution();
    /// The nearest canvas on the object or above it.
    static Ref<Canvas> Of(const SceneObject& object);
    /// The outermost canvas; itself when there is none above.
    Canvas& Root() const;
    bool IsRoot() const { return &Root() == this; }

    /// The pixels that the canvas covers.
    Vector2 RenderingSize() const;
    /// Pixels for each unit of its widgets.
    float ScaleFactor() const;
    /// Places and scales the canvas at once. Otherwise it happens when it is enabled, and in every frame
    /// before the layout.
    void FitToScreen();

    void OnEnable() override { FitToScreen(); }
    void OnLateFrame() override { FitToScreen(); }
};

/// Between a pixel of the screen and a point of the world, as seen by whatever shows the object: the camera
/// of its canvas, or the main camera. For Transform::ToLocal and ToWorld.
Vector2 ScreenToWorld(const SceneObject& object, Vector2 pixel);
Vector2 WorldToScreen(const SceneObject& object, Vector2 world);

/// The graphics that catch a tap at this pixel, the front one first.
std::vector<Ref<Graphic>> GraphicsAt(Vector2 pixel);

}  // namespace Engine
