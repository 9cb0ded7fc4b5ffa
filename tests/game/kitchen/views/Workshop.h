#pragma once

#include <doctest/doctest.h>

#include <cmath>

#include "../../state/TestGame.h"
#include "engine/assets/Assets.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Console.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/SpriteRenderer.h"
#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "game/core/levels/KitchenConfigProvider.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/rewards/UpgradesController.h"
#include "game/events/SceneEvents.h"
#include "game/kitchen/model/CombinationInfo.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/pools/FoodPoolsHolder.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/LevelStarter.h"
#include "game/screens/room/upgrades/UpgradeManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

using doctest::Approx;
using Engine::Ref;
using Engine::SceneObject;
using Engine::Vector3;

/// A few pieces of a kitchen without visitors. The machine "Stove" takes 4 seconds, "Flash" none at all, and
/// both make "TeaReady" of "TeaRaw". Every sprite is 330 x 70, but for "tall". In the XML, RIG stands for a
/// skeleton with its wrapper, and PAN for a place that cooks.
struct Workshop : TestGame {
    static constexpr double Frame = 0.02;

    Workshop() {
        Engine::Resources::Shared().Add("Configs/Balance/KitchenConfig_Diner.xml", R"(
            <root><kitchen name="Diner">
                <upgrades>
                    <upgrade name="stove"><level unlock_level="0" cook_time="4s" overcook_time="2s" portions="3"/></upgrade>
                    <upgrade name="flash"><level unlock_level="0" portions="3"/></upgrade>
                    <upgrade name="paint"><level unlock_level="0"/><level/><level/></upgrade>
                </upgrades>
                <machines>
                    <machine name="Stove" upgrade="stove" plate_upgrade="stove"/>
                    <machine name="Flash" upgrade="flash" plate_upgrade="flash"/>
                </machines>
            </kitchen></root>)");
        State().KitchenController->SetProvider(LevelHandlerType::Regular,
                                               std::make_shared<NormalKitchenConfigProvider>());
        State().ManagerResolver.AddManager(
            std::make_shared<UpgradeManager>(LevelId{{"Diner"}, 0, LevelHandlerType::Regular}), nullptr);
        State().ManagerResolver.AddManager(
            std::make_shared<LevelProcessManager>(&_starter->CallbackHandler, nullptr, *_starter), nullptr);
        const auto rules = std::make_shared<CombinationInfo>();
        rules->InitByObjects({{.Before = {FoodModel("TeaRaw")}, .After = {FoodModel("TeaReady")}}});
        _starter->CombinationInfo = rules;
        Engine::Assets::Get().AddSource(this, ReadAsset);
    }
    ~Workshop() {
        CHECK(Log.Take() == Texts{});
        CHECK(Log.Console.Lines.empty());
        State().ManagerResolver.ClearAllManagers();
    }

    /// Before the pieces are built.
    static void PaintLevel(int32_t level) {
        for (int32_t i = 0; i < level; ++i) State().UpgradesController->LevelUpUpgrade("paint", "Diner");
    }
    /// Makes the children of Root, and starts them as a level does.
    void Build(const std::string& xml) {
        _xml = Runtime::ReplaceAll(Runtime::ReplaceAll(xml, "PAN", "<FoodPlace/><DefaultRerorodPlace/>"),
                                   "RIG", R"(<SkeletonRenderer Data="rig"/><SkeletonAnimationWrapper/>)");
        Root = _library.Build("Pieces");
        const auto pool = SceneObject::Create("Pool")->AddComponent<FoodPoolsHolder>();
        pool->InitByObjects(
            _library.Model("Foods")->GetComponentsInChildren<FoodController>(Engine::Inactive::Include),
            [](const std::string&) { return 0; });
        for (const auto& place : Root->GetComponentsInChildren<FoodPlace>()) place->FoodPool = pool;
        for (const auto& piece : LevelStarter::Components()) piece->Init(*_starter);
        for (const auto& piece : LevelStarter::Components()) piece->PostInit(*_starter);
    }
    void Run(double seconds) {
        for (long frames = std::lround(seconds / Frame); frames > 0; --frames) {
            World.Step(Frame);
            _starter->CallbackHandler.Update();
        }
    }
    void Cook(const std::string& pan, const std::string& machine = "Stove") {
        Get<BaseRerorodPlace>(pan).Setup(MachineModel(machine));
        Get<FoodPlace>(pan).ReceiveFood(FoodModel("TeaRaw"));
    }
    Texts TakeErrors() {
        Log.Console.Lines.clear();
        return Log.Take();
    }
    static void Pause(bool isPaused) { QL::EventManager::Fire(OnPauseChanged{isPaused}); }

    template <class T>
    T& Get(const std::string& path = ".") const {
        return *Root->Find(path)->GetComponent<T>();
    }
    Engine::Transform& At(const std::string& path) const { return Root->Find(path)->Transform; }
    bool IsShown(const std::string& path) const {
        return Root->Find(path) && Root->Find(path)->IsActiveInHierarchy();
    }
    /// The sprite's name; empty while it is hidden.
    std::string Picture(const std::string& path) const {
        return IsShown(path) ? Get<Engine::SpriteRenderer>(path).Sprite->Name : "";
    }
    Engine::Skeleton& Rig(const std::string& path) const {
        return Get<Engine::SkeletonGraphic>(path).Skeleton();
    }
    /// "long 1.5": the animation, and how far it has come.
    std::string Playing(const std::string& path) const {
        const Engine::Skeleton::Entry& entry = *Rig(path).Current();
        return Runtime::Format("{0} {1:0.0}", entry.Name(), std::min(entry.Time(), entry.Length()));
    }

    Ref<SceneObject> Root;

private:
    static std::optional<std::string> ReadAsset(const std::string& name) {
        if (name != "rig")
            return Runtime::Format(
                R"(<svg xmlns="http://www.w3.org/2000/svg" width="330" height="{0}"><rect width="9" height="9"/></svg>)",
                name == "tall" ? 560 : 70);
        return R"(<skeleton>
                      <bone name="body"/>
                      <skin name="red"/><skin name="green"/><skin name="blue"/>
                      <animation name="in" length="1"/><animation name="work" length="1"/><animation name="out" length="1"/>
                      <animation name="long" length="2"/>
                  </skeleton>)";
    }

    const std::shared_ptr<LevelStarter> _starter = std::make_shared<LevelStarter>();
    std::string _xml;
    Engine::TemplateLibrary _library{[this](const std::string& name) -> std::optional<std::string> {
        if (name == "Pieces") return "<object>" + _xml + "</object>";
        return R"(<object><object name="Raw"><FoodController Food="TeaRaw" Upgrade="paint"/><EmptyFoodView/></object>
                          <object name="Ready"><FoodController Food="TeaReady" Upgrade="paint"/><EmptyFoodView/></object>
                          <object name="Burnt"><FoodController Food="TeaBurnt" Upgrade="paint"/><EmptyFoodView/></object></object>)";
    }};
};
