/*
 * Draws a mesh that others fill, with its colour multiplied into the painter's tint, so a change
 * of colour never touches the vertices.
 */
#include "engine/ui/MeshRenderer.h"

#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(MeshRenderer, "Engine.MeshRenderer") {
    type.base<Graphic>();
    type.member("SortingLayer", &MeshRenderer::SortingLayer);
    type.member("SortingOrder", &MeshRenderer::SortingOrder);
}

void MeshRenderer::Paint(const Painter& painter) {
    // A copy, as the painter that was handed in is const.
    Painter tinted = painter;
    tinted.Tint = painter.Tint * Color;
    tinted.Draw(Mesh, Texture, Material);
}

}  // namespace Engine
