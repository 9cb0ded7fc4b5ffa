/*
 * Lays a view over each collider found in the world and shows or hides them all together. Toggling
 * and a finished scene load run the same pass: hide the old views, find the colliders, fetch or
 * make a view for each, then set them by the current flag. The events are listened to only while
 * the flag is on.
 */
#include "game/debug/colliders/CollidersVisualizer.h"

#include "engine/input/Collider.h"
#include "engine/objects/World.h"
#include "game/debug/colliders/ColliderView.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

// Looks among the children of the collider's object. That object can carry several colliders, so a
// view is taken only if it shows this one or none; otherwise a new child is made.
static Engine::Ref<ColliderView> ViewFor(const Engine::Ref<Engine::Collider>& collider) {
    for (const auto& child : collider->Owner().Children()) {
        const auto view = child->GetComponent<ColliderView>();
        if (!view) continue;
        const auto& shown = view->InternalColliderPublicReadOnly();
        if (!shown || shown == collider) return view;
    }
    return Engine::SceneObject::Create("[ColliderView]", &collider->Owner())->AddComponent<ColliderView>();
}

void CollidersVisualizer::ToggleCollidersVisibility() {
    _isCollidersActive = !_isCollidersActive;
    if (_isCollidersActive) {
        QL::EventManager::Subscribe<BeforeSnapshot>(this,
                                                    {this, &CollidersVisualizer::OnBeforeKitchenSnapshot});
        QL::EventManager::Subscribe<SceneLoadCompleted>(this,
                                                        {this, &CollidersVisualizer::OnSceneLoadCompleted});
    } else {
        Deinit();
    }
    SetupColliderViews();
}

void CollidersVisualizer::SetupColliderViews() {
    SetColliderViewsActive(false);  // those whose colliders are inactive now would come back with them
    GetOrCreateColliderViews(GetColliders());
    // A snapshot hides the views but leaves the flag alone, so the next pass shows them again.
    SetColliderViewsActive(_isCollidersActive);
}

std::vector<Engine::Ref<Engine::Collider>> CollidersVisualizer::GetColliders() {
    return Engine::World::Get().FindComponents<Engine::Collider>();
}

void CollidersVisualizer::GetOrCreateColliderViews(
    const std::vector<Engine::Ref<Engine::Collider>>& colliders) {
    _colliderViews.clear();
    for (const auto& collider : colliders) {
        _colliderViews.push_back(ViewFor(collider));
        _colliderViews.back()->Init(collider);
    }
}

void CollidersVisualizer::SetColliderViewsActive(bool active) {
    for (const auto& view : _colliderViews) {
        // A view may have gone with its scene since the list was made.
        if (view) view->Owner().SetActive(active);
    }
}

// The destructor calls this too, so that no event reaches a visualizer that is gone.
void CollidersVisualizer::Deinit() {
    QL::EventManager::Unsubscribe<BeforeSnapshot>({this, &CollidersVisualizer::OnBeforeKitchenSnapshot});
    QL::EventManager::Unsubscribe<SceneLoadCompleted>({this, &CollidersVisualizer::OnSceneLoadCompleted});
}

}  // namespace Rerorod
