/*
 * Tests what surrounds the saved state, with small records and managers made for it: a controller
 * that loads, saves and resets one record, the JSON form of a record, records kept per restaurant,
 * and managers that are looked up by class. The records count their saves and the managers their
 * ends, so a plain number tells whether a hook ran and how often. The DESCRIBE blocks give the
 * serializer the names by which it writes the records and builds them again.
 */
#include <doctest/doctest.h>

#include "engine/objects/World.h"
#include "game/core/state/GameState.h"
#include "game/core/state/RestaurantDependentState.h"
#include "game/core/state/StateController.h"
#include "ql/json/ObjectJsonSerializer.h"
#include "runtime/Describe.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

namespace {

struct Jar : BaseState {
    int32_t Coins = 0;
    // Leaves a trace of each save: loaded with 5 coins, the record holds 6 after one Save().
    void PreSave() override { ++Coins; }
};
struct VersionedJar : Jar {
    // Answers 1 whatever was read, so that the JSON test can tell this version from the one in the
    // text.
    int32_t CfgVer() const override { return 1; }
};
DESCRIBE(Jar, "Test.Jar") {
    type.base<BaseState>();
    type.member("Coins", &Jar::Coins);
}
DESCRIBE(VersionedJar, "Test.VersionedJar") {
    type.base<Jar>();
}

struct JarController : StateController<Jar> {
    using StateController::StateController;
};

}  // namespace

TEST_CASE("A controller saves the record that it works on") {
    GameState owner;
    const auto controller = std::make_shared<JarController>(owner);
    CHECK(controller->DebugName() == "JarController");
    CHECK(controller->HasSerializableState(false));
    CHECK(!controller->HasSerializableState(true));
    CHECK(controller->LocalSave() == nullptr);

    const auto loaded = std::make_shared<Jar>();
    loaded->Coins = 5;
    loaded->SetCfgVer(3);
    controller->Load(loaded);
    CHECK(controller->GetStateFormatVersion(false) == 3);
    // The loaded object itself comes back, not a copy, so the coin added on saving shows in
    // `loaded`.
    CHECK(controller->Save() == loaded);
    CHECK(loaded->Coins == 6);

    // Looking means saving, which adds a coin: a new record reads 1, not 0.
    const auto coins = [&] { return dynamic_cast<const Jar&>(*controller->Save()).Coins; };
    // A plain BaseState is no Jar, so the controller goes on with a new record.
    controller->Load(std::make_shared<BaseState>());
    CHECK(coins() == 1);
    controller->Load(loaded);
    // `loaded` holds 6 coins by now, so without the reset the next save would give 7.
    controller->Reset();
    CHECK(coins() == 1);
}

TEST_CASE("A saved record names its class and ends with its version") {
    const QL::ObjectJsonSerializer json;
    const auto written = [&](std::shared_ptr<BaseState> state) { return json.ToJson(state); };
    // The word after the comma in $type does not hinder reading and is not kept: writing puts its
    // own there.
    const std::shared_ptr<BaseState> purse =
        json.ToObject<std::shared_ptr<BaseState>>(R"({"$type":"Test.Jar, Any","Coins":2,"cfg_ver":4})");
    CHECK(written(purse) == R"({"$type":"Test.Jar, Orvanta","Coins":2,"cfg_ver":4})");
    const auto versioned = json.ToObject<std::shared_ptr<BaseState>>(
        R"({"$type":"Test.VersionedJar, Any","Coins":2,"cfg_ver":0})");
    // 0 was read but 1 is written, since the override decides. Jar has none and keeps the 4 that
    // it was given.
    CHECK(written(versioned) == R"({"$type":"Test.VersionedJar, Orvanta","Coins":2,"cfg_ver":1})");
}

TEST_CASE("Records per restaurant are made when first asked for") {
    LogRecorder log;
    RestaurantDependentState<Jar> state;
    Jar* purse = state.GetOrCreateState("Rido");
    REQUIRE(purse);
    state.GetOrCreateState("Words");
    CHECK(state.GetOrCreateState("Rido") == purse);
    state.TryRemoveState("Rido");
    CHECK(!state.HasState("Rido"));
    CHECK(log.Take().empty());

    CHECK(state.GetOrCreateState("") == nullptr);
    state.TryRemoveState("");
    // "Rido" was removed and the empty name made no record, so "Words" is the one left.
    CHECK(state.RestaurantStatesByName.Count() == 1);
    CHECK(log.Take() == Texts{"Error: Trying to add empty restaurant to State!",
                              "Error: Trying to remove empty restaurant from State!"});
}

namespace {

struct IClosable {
    virtual ~IClosable() = default;
};
// Holds a reference to the count, which therefore has to outlive the manager.
struct TestManager : BaseManager {
    explicit TestManager(int& ends) : Ends(ends) {}
    void DeInit() override { ++Ends; }
    int& Ends;
};
struct LevelManager : TestManager {
    using TestManager::TestManager;
};
struct WindowManager : TestManager, IClosable {
    using TestManager::TestManager;
};

}  // namespace

TEST_CASE("Managers are found by class until their scene ends") {
    Engine::World world;
    const auto scene = Engine::SceneObject::Create("scene");
    const auto other = Engine::SceneObject::Create("other");
    int ends = 0;
    ManagerResolver managers;
    managers.AddManager(std::make_shared<LevelManager>(ends), scene.Get());
    managers.AddManager(std::make_shared<WindowManager>(ends), other.Get());
    const auto level = managers.TryGetManager<LevelManager>();
    // Both managers are TestManagers, and the one added first is found.
    CHECK(managers.TryGetManager<TestManager>() == level);
    CHECK(managers.TryGetManager<IClosable>() == managers.TryGetManager<WindowManager>());

    // doctest runs the test case from its top for each SUBCASE, so each begins with both managers
    // in place and no ends counted.
    SUBCASE("a new one replaces the one of its class") {
        const auto next = std::make_shared<LevelManager>(ends);
        managers.AddManager(next, scene.Get());
        CHECK(ends == 1);
        CHECK(managers.TryGetManager<LevelManager>() == next);
    }
    SUBCASE("one is taken out by what it offers") {
        CHECK(managers.IsManagerOwnedBy(typeid(WindowManager), other.Get()));
        managers.RemoveManager<IClosable>();
        CHECK(ends == 1);
        CHECK_FALSE(managers.IsManagerOwnedBy(typeid(WindowManager), other.Get()));
    }
    SUBCASE("a scene takes only its own managers along") {
        // No scene owns nothing here: the call must not take managers that belong to a scene.
        managers.UnregSceneScopedManagers(nullptr);
        CHECK(ends == 0);
        managers.UnregSceneScopedManagers(scene.Get());
        CHECK(ends == 1);
        CHECK(!managers.TryGetManager<LevelManager>());
        CHECK(managers.TryGetManager<TestManager>() == managers.TryGetManager<WindowManager>());
    }
    SUBCASE("other scopes outlast the scene, not the game state") {
        level->Scope = ManagerScope::Global;
        managers.UnregSceneScopedManagers(scene.Get());
        CHECK(managers.TryGetManager<LevelManager>() == level);
        // Asks neither for scope nor for scene, so both managers end, the global one too.
        managers.ClearAllManagers();
        CHECK(ends == 2);
        CHECK(!managers.TryGetManager<TestManager>());
    }
    // The resolver above is a local one, and what it holds must not show in the lookup of
    // GameState.
    CHECK(!GameState::TryGetManager<TestManager>());
}
