#pragma once

#include <string>
#include <vector>

#include "game/kitchen/tutorials/BaseRerorodTutorialHandler.h"

namespace Rerorod {

/// Scripts that teach what goes on top of a dish.

/// The machine cooks, and then the player taps each add-on: one step, and one more for each that is unlocked.
class BaseAutoRerorodAdditionTutorialHandler : public BaseRerorodTutorialHandler {
public:
    struct Lesson {
        std::string Machine;
        Names AddonsFoodProviderNames;
        std::string NeededDishOrderAlias;
    };

protected:
    BaseAutoRerorodAdditionTutorialHandler(std::string name, std::string restaurant, Lesson lesson)
        : BaseRerorodTutorialHandler(std::move(name), std::move(restaurant)), _lesson(std::move(lesson)) {}

private:
    void InitTutorial() override;
    void StartTutorial(const Engine::Ref<BaseRerorodPlace>& place);
    /// The step says which it is.
    void ShowNextAddon();

    const Lesson _lesson;
    std::vector<Engine::Ref<FoodProvider>> _addonProviders;
};

/// A dish waits on the first plate, and the player adds one thing to it.
class BaseDefaultFryingAdditionTutorialHandler : public BaseRerorodTutorialHandler {
public:
    struct Lesson {
        std::string Machine;
        Names ReadyFoodsOnPlace;
        std::string AddonFoodProviderName;
        std::string NeededDishOrderAlias;
        /// A second step has the player serve it.
        bool EnableGiveOrderStep = false;
    };

protected:
    BaseDefaultFryingAdditionTutorialHandler(std::string name, std::string restaurant, Lesson lesson)
        : BaseRerorodTutorialHandler(std::move(name), std::move(restaurant)), _lesson(std::move(lesson)) {}

private:
    void InitTutorial() override;
    void OnTapOnAddonProvider(const Engine::Ref<PlaceGroup>& plates, const Seat& seat);

    const Lesson _lesson;
};

class SushiTutorialHandler : public BaseAutoRerorodAdditionTutorialHandler {
public:
    SushiTutorialHandler()
        : BaseAutoRerorodAdditionTutorialHandler("Sushi", "Sushi",
                                                 {"RiceMachine", {"Salmon", "Avocado"}, "SushiAlias03"}) {}
};

class MeatSauceTutorialHandler : public BaseDefaultFryingAdditionTutorialHandler {
public:
    MeatSauceTutorialHandler()
        : BaseDefaultFryingAdditionTutorialHandler(
              "MeatSauce", "BuffetCar",
              {"FriedFiletMignonMachine", {"FriedFiletMignonReady"}, "Sauce", "FriedFiletMignonAlias04"}) {}
};

class BurgerCheeseTutorialHandler : public BaseDefaultFryingAdditionTutorialHandler {
public:
    BurgerCheeseTutorialHandler()
        : BaseDefaultFryingAdditionTutorialHandler(
              "BurgerCheese", "BurgerPicnicParty",
              {"BurgerCutletsMachine", {"BurgerCutletsReady"}, "Cheese", "BurgerAlias01"}) {}
};

class PancakesAddonTutorialHandler : public BaseDefaultFryingAdditionTutorialHandler {
public:
    PancakesAddonTutorialHandler()
        : BaseDefaultFryingAdditionTutorialHandler(
              "PancakesAddon", "Pancakes", {"PancakesPan", {"PancakesReady"}, "Cream", "PancakesAlias01"}) {}
};

/// Milk into a cup that fills by itself. Its one step does not wait for the visitor.
class MatchaMilkAdditionTutorialHandler : public BaseRerorodTutorialHandler {
public:
    MatchaMilkAdditionTutorialHandler() : BaseRerorodTutorialHandler("MatchaMilk", "HealthyDay") {}

private:
    void InitTutorial() override;
};

}  // namespace Rerorod
