/*
 * Checks how Scenes loads and unloads over several frames. Load returns a Task at once; in later
 * Steps the Build function fills the scene's root, listeners are told, the new objects start, and
 * only then is the task complete. Starter counts the starts, and Listener notes that count at the
 * moment it is told, which proves the order.
 */
#include <doctest/doctest.h>

#include "engine/objects/Console.h"
#include "engine/scenes/Scenes.h"

using namespace Engine;

namespace {

struct Starter : Component {
    void OnStart() override { ++Started; }
    static inline int Started = 0;
};

}  // namespace

TEST_CASE("scenes load over frames, start before the load ends, and replace each other") {
    World world;
    Scenes& scenes = Scenes::Get();
    scenes.Build = [](const std::string& name, SceneObject& root) {
        // The exception must end up in the task's result and not leave world.Run.
        if (name == "Broken") throw Runtime::KeyNotFoundException("no such scene");
        SceneObject::Create(name + " object", Ref<SceneObject>(&root))->AddComponent<Starter>();
    };
    struct Listener {
        void OnLoaded(Scene& scene, SceneMode) {
            Seen.push_back(scene.Name);
            StartedBefore = Starter::Started;
        }
        std::vector<std::string> Seen;
        int StartedBefore = -1;
    } listener;
    scenes.OnLoaded({&listener, &Listener::OnLoaded});
    // The counter is static, so it is set back before the first load.
    Starter::Started = 0;

    const Task<Scene*> first = scenes.Load("Start");
    CHECK(world.Scenes().empty());
    world.Step();
    CHECK_FALSE(first.IsCompleted());
    world.Step();
    REQUIRE(first.IsCompleted());
    CHECK(Starter::Started == 1);
    CHECK(listener.StartedBefore == 0);

    // Single closes what was open, so one scene is left.
    const Task<Scene*> second = scenes.Load("Level", SceneMode::Single);
    world.Run(0.1);
    CHECK(second.IsCompleted());
    CHECK(world.Scenes().size() == 1);
    CHECK(world.FindScene("Level"));
    CHECK(listener.Seen == std::vector<std::string>{"Start", "Level"});

    const Task<Scene*> broken = scenes.Load("Broken");
    const Task<> unloading = scenes.Unload("Level");
    world.Run(0.1);
    CHECK(broken.Result().IsRejected());
    CHECK(broken.Result().Error()->Message() == "no such scene");
    CHECK(unloading.IsCompleted());
    CHECK(world.Scenes().empty());
}
