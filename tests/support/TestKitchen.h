#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "game/config/levels/GameLevelsConfig.h"
#include "game/kitchen/model/CombinationInfo.h"
#include "game/kitchen/model/DishBuildingInfo.h"
#include "support/QuietPlayer.h"

namespace Rerorod {
class FoodPlace;
class LevelProcessManager;
class LevelStarter;
class VisitorOrderController;
class VisitorsHolder;
class VisitorsManager;
}  // namespace Rerorod

/// A cooking level. As it stands: burgers and sodas, no limit, and no visitors but those whom the test seats.
struct KitchenPlan {
    using Names = std::vector<std::string>;

    /// Foods and machines each have an upgrade of their own name, with three equal steps.
    struct Food {
        std::string Name;
        int Price = 0;
        bool IsAddon = false;
        /// The shape of its picture, around the middle of 200 x 160.
        std::string Svg = R"(<circle r="50" fill="#57A639"/>)";
    };
    struct Machine {
        std::string Name;
        int Portions = 3;
        int CookSeconds = 2;
        int UnlockLevel = -1;
    };
    struct Dish {
        std::string Name;
        Names Foods;
    };

    KitchenPlan();
    /// The foods NameRaw and NameReady, the rule between them, and the dish Name.
    KitchenPlan& Cooks(const std::string& name);
    /// Each of them may go on top of the one before.
    KitchenPlan& Stacks(const Names& layers);

    std::vector<Food> Foods;
    std::vector<Machine> Machines;
    std::vector<Dish> Dishes;
    std::vector<Rerorod::StateModel> Rules;
    std::vector<Rerorod::DishBuildingModel> Recipes;
    bool CheckAddonsInOrder = false;
    /// More objects for the scene, in a free strip of 1500 x 400. They can use the templates
    /// TestKitchen/Plate, TestKitchen/Pan and TestKitchen/Provider, which are 240 wide.
    std::string Objects;
    /// When the managers are there, before any component's Init.
    std::function<void(Rerorod::LevelStarter&)> Prepare;

    /// The dishes of each visitor.
    std::vector<Names> Orders;
    std::vector<float> Spawns = {1};
    float Wait = 30;
    // 0: no such limit
    float Time = 0;
    int Visitors = 0;
    Rerorod::LevelTargetInfo Target{Rerorod::LevelTarget::dish, 1};
};

/// Foods by their names, parted by blanks.
Rerorod::FoodList Foods(const std::string& names);

/// A player in a kitchen, which is set up here as no flow of the game does. What can be tapped: "Cutlets",
/// "Stove/Cheese", "Pan1" to "Pan3", "Plate1" to "Plate3", and "Sodas" with "Cup1" to "Cup3" in it. The seats
/// are "Seat1" to "Seat4".
struct TestKitchen : QuietPlayer {
    explicit TestKitchen(KitchenPlan plan = {}, Launch launch = {},
                         Progress progress = Progress::AfterWins(2));
    ~TestKitchen();

    /// The component on the object whose path ends so, be it hidden.
    template <class T>
    static T& At(const std::string& path) {
        return *Object(path).GetComponent<T>();
    }
    static Engine::SceneObject& Object(const std::string& path);
    static Rerorod::FoodPlace& Place(const std::string& path);
    /// The names of the foods on a place, parted by blanks.
    static std::string On(const std::string& place);

    static Rerorod::LevelProcessManager& Session();
    static Rerorod::VisitorsManager& Visitors();
    static Rerorod::VisitorsHolder& Counter();
    /// From 1.
    static Rerorod::VisitorOrderController& Seat(int number);
    /// A visitor who is there at once.
    Rerorod::VisitorOrderController& SeatVisitor(int number, const KitchenPlan::Names& dishes,
                                                 bool isSpecial = false);

    const KitchenPlan Plan;

private:
    void CacheVisitors();

    Rerorod::VisitorsController* _shippedVisitors = nullptr;
    std::shared_ptr<Rerorod::VisitorsController> _visitors;
};
