#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/objects/World.h"
#include "engine/tasks/Promise.h"
#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/places/BaseRerorodPlace.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/places/FoodProvider.h"
#include "game/kitchen/tutorials/Cues.h"
#include "game/kitchen/visitors/VisitorOrderController.h"
#include "game/screens/tutorial/BaseTutorialHandler.h"

namespace Rerorod {

struct SceneInitializedPost;

struct RerorodTutorialVisitorInfo {
    Engine::Ref<VisitorOrderController> OrderController;
    /// The dishes of the order.
    std::vector<std::string> Aliases;
};

struct TutorialSpawnFoodInfo {
    std::vector<std::string> Foods;
    Engine::Ref<Rerorod::FoodPlace> FoodPlace;
    bool FreeAfterTutorialCompleted = true;
};

/// The base of the scripts that teach a kitchen. A script begins when a kitchen's scene is ready: it finds
/// its machine, brings in visitors with the orders that it needs, and then starts a step with each thing that
/// the player does. Whenever it ends, the level is given back as it was: running, at its usual pace, and
/// without the script's foods. No scene has any of them by itself; see TutorialsManager::AddTutorialHandler.
class BaseRerorodTutorialHandler : public BaseTutorialHandler {
public:
    using Names = std::vector<std::string>;
    using Seat = Engine::Ref<VisitorOrderController>;
    using RerorodPlaces = std::vector<Engine::Ref<BaseRerorodPlace>>;

    BaseRerorodTutorialHandler(std::string tutorialName, std::string restaurant)
        : _tutorialName(std::move(tutorialName)), _restaurant(std::move(restaurant)) {}

    std::string TutorialName() const override { return _tutorialName; }
    std::string Restaurant() const override { return _restaurant; }
    using BaseTutorialHandler::Init;

protected:
    // Paces of cooking
    static constexpr float Brisk = 3;
    static constexpr float AtOnce = 999;
    static constexpr float Frozen = 0.0001f;

    /// No other tutorial runs. A script that misses a piece of its kitchen just returns.
    virtual void InitTutorial() = 0;
    /// For what the base does not know of; also called before the first step.
    virtual void DeInitTutorial() {}

    // The pieces of the kitchen. Each is empty when there is none.
    template <class T>
    static std::vector<Engine::Ref<T>> FindComponents() {
        auto all = Engine::World::Get().FindComponents<T>();
        std::erase_if(all, [](const auto& component) { return !component->IsRunning(); });
        return all;
    }
    template <class T>
    static Engine::Ref<T> FindComponent() {
        return First(FindComponents<T>());
    }
    /// Without a name, any of that kind.
    template <class T>
    static Engine::Ref<T> FindUnlockedMechanic(const std::string& machineName = {}) {
        for (const Engine::Ref<T>& mechanic : FindComponents<T>()) {
            if (mechanic->IsMachineUnlocked() &&
                (machineName.empty() || mechanic->MachineName.Name == machineName))
                return mechanic;
        }
        return nullptr;
    }
    /// From left to right.
    static std::vector<Seat> FindVisitorOrderControllers();
    static Seat LeftmostSeat(size_t ofAtLeast = 1);
    static Engine::Ref<FoodProvider> FindUnlockedFoodProvider(
        const std::vector<FoodProviderDescription>& descriptions, const std::string& foodName);
    static bool IsFoodProviderUnlocked(const Engine::Ref<FoodProvider>& provider);
    template <class T>
    static Engine::Ref<T> First(const std::vector<Engine::Ref<T>>& all) {
        return all.empty() ? nullptr : all.front();
    }

    // Steps
    /// Points at those of the components that exist.
    template <class... T>
    bool Step(int32_t index, const T&... components) {
        Targets targets;
        ((components ? targets.push_back(&components->Owner()) : void()), ...);
        return TryStartStep(index, targets);
    }
    /// Counts only on the last step.
    template <class T>
    void CompleteOn(QL::EventBus<T>& bus) {
        Cues.On(bus, [this] { TryCompleteTutorial(); });
    }

    // Visitors
    /// They appear when those who are here have gone, and do not lose patience.
    Engine::Promise<> SpawnVisitors(const std::vector<RerorodTutorialVisitorInfo>& visitors);
    /// One visitor with one dish, and what the script does then.
    void WithVisitor(const Seat& seat, const std::string& alias, Rerorod::Cues::Action then);
    /// At the seats from the left. Throws when there are more orders than seats.
    Engine::Promise<> CreateCustomers(const std::vector<Names>& orders);
    /// Visitors with one dish each.
    Engine::Promise<> CreateCustomers(const Names& orders);
    Seat GetCustomerWithOrder(const std::string& order) const;
    static Engine::Promise<> FinishVisitors();
    static bool SpawnSpecialVisitor(const Seat& seat, const Names& aliases);
    /// Leaves all customers that share of their patience, standing still; or none, when one has not arrived.
    void SetVisitorsTimer(float leftTimeNormalized);
    static void PauseVisitorsTimers();
    static void ResumeVisitorsTimers();

    // The level
    static void PauseUpdateLevelHandler();
    static void PauseLevel();
    /// Goes on with the level, unless that is over.
    void ContinueLevel();

    // Cooking
    /// Of the steps that are under way there.
    void SetPace(const RerorodPlaces& places, float multiplier);
    /// Where they stand.
    void PauseAllRerorodTimers();
    /// Holds the places' timers at their beginning.
    void PauseRerorodTimers(const RerorodPlaces& places);
    void ResumeRerorodTimers();

    // Foods. They can only be added to what lies on a place already.
    static bool TrySpawnFood(const std::string& foodName, FoodPlace& place);
    /// All or none: after a failure the places are empty.
    bool TrySpawnFoods(const std::vector<TutorialSpawnFoodInfo>& foodInfos);
    void FreeFoodPlaces(bool isTutorialCompleted);

    Rerorod::Cues Cues;
    /// The visitors of the last CreateCustomers.
    std::vector<RerorodTutorialVisitorInfo> SpawnedVisitors;

private:
    void Init() override;
    void DeInit() override;
    void OnKitchenOpen(const SceneInitializedPost& event);
    void OnFoodPlaceFreed(FoodPlace* place);
    /// False when the place has no timer, or it is remembered already.
    bool RememberAsPaused(const BaseRerorodPlace& place);

    const std::string _tutorialName;
    const std::string _restaurant;
    std::vector<std::shared_ptr<CallbackTimer>> _pausedRerorodTimers;
    std::vector<std::shared_ptr<CallbackTimer>> _pacedTimers;
    std::vector<TutorialSpawnFoodInfo> _spawnedFoodInfos;
};

}  // namespace Rerorod
