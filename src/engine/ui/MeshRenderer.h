#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Sorting.h"

namespace Engine {

/// Any triangles, in the world. Its colour multiplies theirs.
class MeshRenderer final : public Graphic, public Sortable {
public:
    MeshRenderer() { RaycastTarget = false; }

    Engine::Mesh Mesh;
    std::shared_ptr<Engine::Texture> Texture;

    void Paint(const Painter& painter) override;
};

}  // namespace Engine
