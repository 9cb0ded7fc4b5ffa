#pragma once

#include <string>

#include "game/kitchen/tutorials/BaseRerorodTutorialHandler.h"

namespace Rerorod {

class DefaultFryingMechanic;
class RerorodPlaceGroup;

/// Scripts for machines on which the player moves the food by hand.

class BaseStoveTutorialHandler : public BaseRerorodTutorialHandler {
protected:
    using BaseRerorodTutorialHandler::BaseRerorodTutorialHandler;
    using Pan = Engine::Ref<BaseRerorodPlace>;

    /// When the player has put food on the pans, it is done at once, under this step. It then waits where it
    /// is.
    void FryAtOnce(int32_t step, const Engine::Ref<RerorodPlaceGroup>& pans,
                   std::function<void(const Pan&)> whenDone);
    /// Steps 0 to 3: from the provider to the pan, onto the plate, and to the customer with that order.
    void TeachMainDish(const Engine::Ref<DefaultFryingMechanic>& stove, const std::string& alias,
                       Rerorod::Cues::Action whenServed);
};

/// The first play of a restaurant: a main dish from any stove, and then a drink.
class BaseFirstPlayTutorialHandler : public BaseStoveTutorialHandler {
public:
    struct Lesson {
        std::string MainDishAlias;
        std::string DrinkAlias;
    };

protected:
    BaseFirstPlayTutorialHandler(std::string name, std::string restaurant, Lesson lesson)
        : BaseStoveTutorialHandler(std::move(name), std::move(restaurant)), _lesson(std::move(lesson)) {}

private:
    void InitTutorial() override;

    const Lesson _lesson;
};

class BurgerAndSodaTutorialHandler : public BaseFirstPlayTutorialHandler {
public:
    BurgerAndSodaTutorialHandler()
        : BaseFirstPlayTutorialHandler("BurgerFirstPlay", "BurgerPicnicParty",
                                       {"BurgerAlias00", "SodaAlias"}) {}
};

class PancakesFirstPlayTutorialHandler : public BaseFirstPlayTutorialHandler {
public:
    PancakesFirstPlayTutorialHandler()
        : BaseFirstPlayTutorialHandler("PancakesFirstPlay", "Pancakes",
                                       {"PancakesAlias00", "CoffeeAlias00"}) {}
};

/// The soda is left to the player.
class BurgerOnlyTutorialHandler : public BaseStoveTutorialHandler {
public:
    BurgerOnlyTutorialHandler() : BaseStoveTutorialHandler("BurgerOnly", "BurgerPicnicParty") {}

private:
    void InitTutorial() override;
};

class EggsTutorialHandler : public BaseStoveTutorialHandler {
public:
    EggsTutorialHandler() : BaseStoveTutorialHandler("Eggs", "GoodMorning") {}

private:
    void InitTutorial() override;
};

class PekingDuckTutorialHandler : public BaseStoveTutorialHandler {
public:
    PekingDuckTutorialHandler() : BaseStoveTutorialHandler("PekingDuck", "Beijing") {}

private:
    void InitTutorial() override;
    void FollowRoast(RerorodPlaceGroup& ovens);
};

/// After the first pizza the level goes on without a word, until another lies ready that somebody waits for.
class PizzaTutorialHandler : public BaseStoveTutorialHandler {
public:
    PizzaTutorialHandler() : BaseStoveTutorialHandler("Pizza", "Bellissimo") {}

private:
    void InitTutorial() override;
    void WaitForFirstDelivery(const Engine::Ref<RerorodPlaceGroup>& ovens);
    void TryStartDeliveryStep(RerorodPlaceGroup& ovens);
};

}  // namespace Rerorod
