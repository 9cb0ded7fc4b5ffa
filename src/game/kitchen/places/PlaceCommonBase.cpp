/*
 * Holds the foods of a place, decides what may join them and keeps their view in step.
 * ReceiveFoods gets food objects through GetFoods and passes them to AddFoods, which stores and
 * shows them one by one and then calls OnFoodAdd once. FreePlace goes the other way: views are
 * hidden, objects returned, the list cleared and OnFreePlace called. Both paths raise the content
 * version, by which a derived class can tell that something has changed. The view class picks
 * between a single food and a dish, and between a custom view and the food's own.
 */
#include "game/kitchen/places/PlaceCommonBase.h"

#include <algorithm>

#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/GraphicsOrderer.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/state/GameState.h"
#include "game/kitchen/model/CurrentKitchen.h"
#include "game/kitchen/model/DishBuildingInfo.h"
#include "game/kitchen/places/effects/CustomPlaceView.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelStarter.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PlaceCommonBase, "Rerorod.Kitchen.Place.PlaceCommonBase") {
    type.base<FoodPoolGetterBase>();
    type.member("ShowView", &PlaceCommonBase::ShowView);
}

DESCRIBE(PlaceCommonViewBase, "Rerorod.Kitchen.Place.PlaceCommonViewBase") {
    type.base<PlaceCommonBase>();
    type.member("CustomView", &PlaceCommonViewBase::CustomView);
    type.member("ShowShakeAnimation", &PlaceCommonViewBase::ShowShakeAnimation);
}

void PlaceCommonBase::Init(LevelStarter& starter) {
    // A copy of a place has the child of its original.
    PlaceForFoods = Owner().Find("FoodControllers");
    if (!PlaceForFoods) PlaceForFoods = Engine::SceneObject::Create("FoodControllers", &Owner());
    PlaceForFoods->SetActive(ShowView);
    _dishBuildingInfo = starter.DishBuildingInfo;
}

bool PlaceCommonBase::FollowsRecipe(const FoodList& foodsToAdd) const {
    // Until Init has supplied the building info, nothing passes. The recipe check sees the present
    // foods and the new ones separately.
    return !IsEmpty() && _placeInfo.AbleToCombine(foodsToAdd) && _dishBuildingInfo &&
           _dishBuildingInfo->IsAbleToAdd(_placeInfo.FoodModels(), foodsToAdd);
}

bool PlaceCommonBase::CanCombine(const FoodList& foods) const {
    return !foods.empty() && FollowsRecipe(foods) &&
           (!IsImprovedDishLogicEnabled() || IsPartOfAnyOrder(foods));
}

bool PlaceCommonBase::CanCombine(const FoodModel& food) const {
    return !food.IsEmpty() && FollowsRecipe({food}) && IsPartOfAnyOrder({food});
}

bool PlaceCommonBase::IsPartOfAnyOrder(const FoodList& foodsToAdd) const {
    const auto isAddon = [level = CurrentKitchenLevelId()](const FoodModel& food) {
        return GameState::Instance().KitchenController->IsAddonFood(level, food.Name);
    };
    // One add-on among the new foods is enough to have the orders asked, and then about the whole
    // dish: with a bun on the place and an add-on sauce to add, the question is about bun and
    // sauce together. Without a VisitorsManager the answer is no.
    if (std::ranges::none_of(foodsToAdd, isAddon)) return true;

    FoodList dish = _placeInfo.FoodModels();
    dish.insert(dish.end(), foodsToAdd.begin(), foodsToAdd.end());
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    return visitors && visitors->VisitorsHolder->CanAddNewFoodSet(dish);
}

void PlaceCommonBase::ReceiveFoods(const FoodList& foods, bool isFlyingFood) {
    const FoodControllers controllers = GetFoods(foods, PlaceForFoods);
    // The flag is set before AddFoods, because the foods are shown there.
    for (const Engine::Ref<FoodController>& food : controllers) food->IsFlyingFood = isFlyingFood;
    AddFoods(controllers);
}

void PlaceCommonBase::AddFoods(const FoodControllers& foods) {
    // Single events are held back so that the batch is reported once: three foods raise the
    // version by 3 and refresh the view three times, but call OnFoodAdd once with all three. An
    // empty batch calls nothing, and PlaceBase relies on that when it reads the first food.
    for (const Engine::Ref<FoodController>& food : foods) AddFood(food, false);
    if (!foods.empty()) OnFoodAdd(ModelsOf(foods));
}

void PlaceCommonBase::AddFood(const Engine::Ref<FoodController>& food, bool fireEvent) {
    _placeInfo.FoodsItem->Foods.push_back(food);
    // Counts even when the place is hidden, as the version follows the content and not the view.
    ++_contentVersion;
    if (ShowView) ShowFoods(Foods());
    if (fireEvent) OnFoodAdd({food->Food});
}

void PlaceCommonBase::FreePlace(bool callEvent) {
    // Custom views are hidden while the list still says which foods they belong to.
    OnReturnToPool(Foods());
    // Copied before the list is cleared, as OnFreePlace needs the names of what was here.
    const FoodList models = _placeInfo.FoodModels();
    ReturnToPool(Foods());
    _placeInfo.FoodsItem->Clear();
    ++_contentVersion;
    // Comes last, so whoever reacts finds an empty place and may fill it again. With callEvent
    // false the place empties without a word, though the version still rises.
    if (callEvent) OnFreePlace(models);
}

void PlaceCommonViewBase::Init(LevelStarter& starter) {
    // The base must run first: it finds or creates PlaceForFoods, which becomes the custom view's
    // parent below.
    PlaceCommonBase::Init(starter);
    _graphicsOrderer = Owner().GetComponent<GraphicsOrderer>();
    if (CustomView) CustomView->Owner().SetParent(PlaceForFoods);
}

void PlaceCommonViewBase::ShowFoods(const FoodControllers& foods) {
    // The whole content decides, not what was just added: the second food turns the view from a
    // single food into a dish. An empty list shows nothing.
    if (foods.size() > 1)
        ShowDish(foods);
    else if (!foods.empty())
        ShowFood(foods);
}

void PlaceCommonViewBase::ShowFood(const FoodControllers& foods) {
    if (const Engine::Ref<FoodController> custom = FindCustomFoodController(*foods.at(0)))
        custom->ShowFood(nullptr);
    else
        foods[0]->ShowFood(_graphicsOrderer.Get());
    ShakeAnimStart();
}

void PlaceCommonViewBase::ShowDish(const FoodControllers& foods) {
    for (const Engine::Ref<FoodController>& food : foods) {
        // Chosen for each food separately, so one dish can mix custom views with foods that show
        // themselves. Every one of them is given the full list; only the latter get the orderer.
        if (const Engine::Ref<FoodController> custom = FindCustomFoodController(*food))
            custom->ShowDish(foods, nullptr);
        else
            food->ShowDish(foods, _graphicsOrderer.Get());
    }
    ShakeAnimStart();
}

Engine::Ref<FoodController> PlaceCommonViewBase::FindCustomFoodController(const FoodController& food) const {
    return CustomView ? CustomView->FindCustomView(food) : nullptr;
}

void PlaceCommonViewBase::ShakeAnimStart() {
    // Foods placed before initialisation has finished appear without the jump.
    if (ShowShakeAnimation && InitFinished)
        AnimationKitchenUtils::PlayShakeAnim(_shakeSequence, *PlaceForFoods);
}

void PlaceCommonViewBase::OnReturnToPool(const FoodControllers& foods) {
    if (!CustomView) return;
    for (const Engine::Ref<FoodController>& food : foods) CustomView->Hide(*food);
}

}  // namespace Rerorod
