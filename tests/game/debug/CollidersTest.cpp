/*
 * Puts colliders into a bare world, switches the debug overlay on and looks at the views that it
 * hangs under their objects. The first case measures the meshes of those views; the second sends
 * events by way of the event manager and counts the outlines that are on show.
 */
#include <doctest/doctest.h>

#include <algorithm>

#include "engine/input/Collider.h"
#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/ui/MeshRenderer.h"
#include "game/debug/colliders/ColliderView.h"
#include "game/debug/colliders/CollidersVisualizer.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

using namespace Rerorod;

namespace {

// The path starts at the given object, and a child with a renderer must exist there, since neither
// lookup is checked.
const Engine::Mesh& MeshAt(const Engine::SceneObject& object, const char* path) {
    return object.Find(path)->GetComponent<Engine::MeshRenderer>()->Mesh;
}

}  // namespace

TEST_CASE("the overlay covers each collider, and draws a line around it") {
    Engine::World world;
    const Engine::ConsoleRecorder console;
    const auto box = Engine::SceneObject::Create("Box")->AddComponent<Engine::BoxCollider>();
    box->Size = {2, 1};
    box->Offset = {0.5f, 0};
    const auto capsule = Engine::SceneObject::Create("Capsule")->AddComponent<Engine::CapsuleCollider>();
    capsule->Size = {100, 300};
    const auto circle = Engine::SceneObject::Create("Circle")->AddComponent<Engine::CircleCollider>();
    CollidersVisualizer().ToggleCollidersVisibility();

    // The offset goes into the view's position and not into its mesh, so the corner lies at half
    // the size: {2, 1} gives {1, 0.5}.
    CHECK(box->Owner().Find("[ColliderView]")->Transform.GetLocalPosition() == Engine::Vector3{0.5f, 0});
    CHECK(MeshAt(box->Owner(), "[ColliderView]").Vertices.at(2).Position == Engine::Vector2{1, 0.5f});

    const Engine::Mesh& outline = MeshAt(capsule->Owner(), "[ColliderView]/[OutlineView]");
    const auto isAlongEdge = [](const Engine::Vertex& vertex) {
        // A capsule of 100 by 300 has a radius of 50, and its spine runs from -100 to 100, which
        // is 300 / 2 - 50.
        const Engine::Vector2 spine{0, std::clamp(vertex.Position.Y, -100.0f, 100.0f)};
        return std::abs((vertex.Position - spine).Length() - 50) < ColliderOutlineView::Width;
    };
    // The check of all vertices would also pass for a mesh without any.
    CHECK_FALSE(outline.IsEmpty());
    CHECK(std::ranges::all_of(outline.Vertices, isAlongEdge));

    CHECK(console.Contains("ColliderView: Mesh type CircleCollider is not supported"));
    CHECK(MeshAt(circle->Owner(), "[ColliderView]").IsEmpty());
}

TEST_CASE("the overlay hides for a snapshot, follows scene loads while it is on, and keeps its views") {
    Engine::World world;
    const auto pan = Engine::SceneObject::Create("Pan");
    pan->AddComponent<Engine::BoxCollider>();
    pan->AddComponent<Engine::PolygonCollider>()->Points = {{0, 0}, {1, 0}, {0, 1}};
    const auto shown = [&] { return world.FindComponents<ColliderOutlineView>().size(); };
    CollidersVisualizer overlay;

    overlay.ToggleCollidersVisibility();
    CHECK(shown() == 2);
    QL::EventManager::Fire(BeforeSnapshot{});
    CHECK(shown() == 0);
    QL::EventManager::Fire(SceneLoadCompleted{});
    CHECK(shown() == 2);

    overlay.ToggleCollidersVisibility();
    QL::EventManager::Fire(SceneLoadCompleted{});
    CHECK(shown() == 0);
    // Two colliders were shown, hidden and shown again, and there are still two children: hidden
    // views are used again.
    CHECK(pan->ChildCount() == 2);
}
