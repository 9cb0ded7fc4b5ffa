/*
 * Draws a collider as a filled shape with a line around it. The first Init makes the renderer, and
 * a new collider then leads to InitView, which the two classes fill in differently. The fill
 * builds a mesh from the collider's shape and passes a copy to the outline on a child object,
 * which traces its vertices, so the fill must be built first.
 */
#include "game/debug/colliders/ColliderView.h"

#include "engine/input/Collider.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/MeshRenderer.h"
#include "engine/ui/Stroke.h"
#include "game/common_ui/MeshGenerationUtility.h"
#include "ql/log/Log.h"
#include "ql/log/LogTag.h"

namespace Rerorod {

Engine::Material ColliderView::DebugMaterialFromColor(Engine::Color color) {
    Engine::Material material;
    material.SetColor("_Color", color);
    return material;
}

void ColliderView::Init(const Engine::Ref<Engine::Collider>& collider) {
    if (!MeshRenderer) {
        MeshRenderer = Owner().AddComponent<Engine::MeshRenderer>();
        MeshRenderer->SortingLayer = "UI/Front";
        // One below the outline's 0, within the same layer.
        MeshRenderer->SortingOrder = -1;
        Owner().Layer = collider->Owner().Layer;
    }
    if (collider == InternalCollider) return;
    InternalCollider = collider;
    InitView();
}

void ColliderView::InitView() {
    if (!_outlineView)
        _outlineView =
            Engine::SceneObject::Create("[OutlineView]", &Owner())->AddComponent<ColliderOutlineView>();
    Owner().Transform.SetLocalPosition(InternalCollider->Offset);
    MeshRenderer->Mesh = CreateFillMesh();
    MeshRenderer->Material = DebugMaterialFromColor(Color);
    _outlineView->Init(InternalCollider, MeshRenderer->Mesh);
}

Engine::Mesh ColliderView::CreateFillMesh() const {
    const Engine::Collider& collider = *InternalCollider;
    if (const auto* box = dynamic_cast<const Engine::BoxCollider*>(&collider))
        return MeshGenerationUtility::RectangleMesh(box->Size);
    if (const auto* capsule = dynamic_cast<const Engine::CapsuleCollider*>(&collider)) {
        // The longer side sets the direction: 80 by 40 is horizontal, while 40 by 40 counts as
        // vertical.
        const bool isLying = capsule->Size.X > capsule->Size.Y;
        return MeshGenerationUtility::CapsuleMesh(
            capsule->Size, isLying ? CapsuleDirection::Horizontal : CapsuleDirection::Vertical);
    }
    if (const auto* polygon = dynamic_cast<const Engine::PolygonCollider*>(&collider))
        return MeshGenerationUtility::PolygonMesh(polygon->Points);
    QL::Log::TraceErrorFormat(QL::LogTag::Utils, this, "ColliderView: Mesh type {0} is not supported",
                              Runtime::ShortTypeName(typeid(collider)));
    // With an empty mesh there is no fill, and the outline finds no vertices and stops as well.
    return {};
}

void ColliderOutlineView::Init(const Engine::Ref<Engine::Collider>& collider, Engine::Mesh fillMesh) {
    // Stored before the base's Init, which may call InitView at once, and that reads it.
    _mesh = std::move(fillMesh);
    ColliderView::Init(collider);
}

void ColliderOutlineView::InitView() {
    std::vector<Engine::StrokePoint> line;
    for (const Engine::Vertex& vertex : _mesh.Vertices)
        line.push_back({vertex.Position, Width, Engine::Color::White()});
    // The last CapsuleCenters vertices are not on the rim; if kept, they would pull the line
    // through the inside.
    if (dynamic_cast<const Engine::CapsuleCollider*>(&*InternalCollider))
        line.resize(line.size() - MeshGenerationUtility::CapsuleCenters);

    MeshRenderer->SortingOrder = 0;
    MeshRenderer->Material = DebugMaterialFromColor(Color);
    MeshRenderer->Mesh.Clear();
    if (line.empty()) return;
    // The first point comes again to close the line: a, b, c becomes a, b, c, a.
    line.push_back(line.front());
    Engine::AddStroke(MeshRenderer->Mesh, line, 1);
}

}  // namespace Rerorod
