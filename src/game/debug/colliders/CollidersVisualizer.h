#pragma once

#include <vector>

#include "engine/objects/Ref.h"

namespace Engine {
class Collider;
}

namespace Rerorod {

struct BeforeSnapshot;
class ColliderView;
struct SceneLoadCompleted;

/// Shows where the things of the world catch taps. While it is on it follows the game from scene to scene,
/// and hides before a snapshot is taken. Its views stay with their colliders, to be used again.
class CollidersVisualizer {
public:
    CollidersVisualizer() = default;
    CollidersVisualizer(const CollidersVisualizer&) = delete;
    ~CollidersVisualizer() { Deinit(); }

    void ToggleCollidersVisibility();
    void SetupColliderViews();
    /// The active ones of all open scenes.
    static std::vector<Engine::Ref<Engine::Collider>> GetColliders();
    void GetOrCreateColliderViews(const std::vector<Engine::Ref<Engine::Collider>>& colliders);
    void SetColliderViewsActive(bool active);
    void Deinit();

private:
    void OnBeforeKitchenSnapshot(const BeforeSnapshot&) { SetColliderViewsActive(false); }
    void OnSceneLoadCompleted(const SceneLoadCompleted&) { SetupColliderViews(); }

    bool _isCollidersActive = false;
    std::vector<Engine::Ref<ColliderView>> _colliderViews;
};

}  // namespace Rerorod
