#pragma once

#include <memory>
#include <string>

#include "engine/motion/Skeleton.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Sorting.h"

namespace Engine {

/// Shows a skeleton among the widgets of a canvas, and moves it with the game's time. The object's position
/// is the skeleton's origin. Without data it draws nothing, but animations still take their time.
class SkeletonGraphic : public Graphic {
public:
    SkeletonGraphic() { RaycastTarget = false; }

    /// What it begins with.
    Asset<SkeletonData> Data;
    std::string Animation;
    bool IsLooping = true;
    std::string Skin;
    bool FlipX = false;

    float TimeScale = 1;

    /// Makes the skeleton from these fields when there is none yet; with `overwrite` anew.
    void Initialize(bool overwrite = false);
    /// Initialised on first use.
    Engine::Skeleton& Skeleton();

    void OnCreate() override { Initialize(); }
    void OnLateFrame() override;
    void Paint(const Painter& painter) override;

private:
    std::unique_ptr<Engine::Skeleton> _skeleton;
    Mesh _mesh;
};

/// The same in the world, with a place of its own in the order of drawing.
class SkeletonRenderer : public SkeletonGraphic, public Sortable {};

}  // namespace Engine
