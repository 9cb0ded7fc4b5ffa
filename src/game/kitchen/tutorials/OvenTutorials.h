#pragma once

#include "game/kitchen/tutorials/BaseRerorodTutorialHandler.h"

namespace Rerorod {

class AutoCuttingMechanic;
class AutoRerorodMechanic;

/// Scripts for machines that do their work by themselves, once they are started.

class BaseOvenTutorialHandler : public BaseRerorodTutorialHandler {
protected:
    using BaseRerorodTutorialHandler::BaseRerorodTutorialHandler;

    /// Step 1 while a batch cooks, step 2 when it is done, and the end when it has moved on.
    void FollowBatch(AutoRerorodMechanic& oven, const Engine::Ref<Engine::Component>& target);
    /// So that nobody has to wait long for a first dish.
    void Hurry(const Engine::Ref<BaseRerorodPlace>& place);
    /// To make room for the batch.
    static void FreeFirstReadyPlace(const AutoRerorodMechanic& oven, bool callEvent);
};

class GyozaTutorialHandler : public BaseOvenTutorialHandler {
public:
    GyozaTutorialHandler() : BaseOvenTutorialHandler("Gyoza", "Sushi") {}

private:
    void InitTutorial() override;
};

class PavlovaTutorialHandler : public BaseOvenTutorialHandler {
public:
    PavlovaTutorialHandler() : BaseOvenTutorialHandler("Pavlova", "BuffetCar") {}

private:
    void InitTutorial() override;
};

class MuffinsTutorialHandler : public BaseOvenTutorialHandler {
public:
    MuffinsTutorialHandler() : BaseOvenTutorialHandler("Muffins", "GoodMorning") {}

private:
    void InitTutorial() override;
};

class FrenchFriesTutorialHandler : public BaseOvenTutorialHandler {
public:
    FrenchFriesTutorialHandler() : BaseOvenTutorialHandler("FrenchFries", "BurgerPicnicParty") {}

private:
    void InitTutorial() override;
};

/// A cut, a word about where the meat goes, and a second cut.
class KebabTutorialHandler : public BaseRerorodTutorialHandler {
public:
    KebabTutorialHandler() : BaseRerorodTutorialHandler("Kebab", "Shawarma") {}

    void OnTutorialScreenTap() override;

private:
    void InitTutorial() override;

    Engine::Ref<AutoCuttingMechanic> _kebabMechanic;
};

}  // namespace Rerorod
