#pragma once

#include "engine/graphics/Material.h"
#include "engine/graphics/Mesh.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {
class Collider;
class MeshRenderer;
}  // namespace Engine

namespace Rerorod {

class ColliderOutlineView;

/// Paints a collider's area in transparent green. It sits on a child of the collider's object, and so moves,
/// turns and grows with it.
class ColliderView : public Engine::Component {
public:
    static constexpr Engine::Color Color{0, 1, 0, 0.2f};

    static Engine::Material DebugMaterialFromColor(Engine::Color color);

    /// Nothing changes when that one is shown already.
    void Init(const Engine::Ref<Engine::Collider>& collider);
    const Engine::Ref<Engine::Collider>& InternalColliderPublicReadOnly() const { return InternalCollider; }

protected:
    virtual void InitView();

    Engine::Ref<Engine::Collider> InternalCollider;
    Engine::Ref<Engine::MeshRenderer> MeshRenderer;

private:
    Engine::Mesh CreateFillMesh() const;

    Engine::Ref<ColliderOutlineView> _outlineView;
};

/// The line around that area.
class ColliderOutlineView final : public ColliderView {
public:
    static constexpr Engine::Color Color{0, 0.8f, 0, 1};
    static constexpr float Width = 8;

    void Init(const Engine::Ref<Engine::Collider>& collider, Engine::Mesh fillMesh);

private:
    void InitView() override;

    Engine::Mesh _mesh;
};

}  // namespace Rerorod
