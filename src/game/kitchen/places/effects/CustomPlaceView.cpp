/*
 * Finds and hides foods that already stand below a place, matching them by their Food. A single
 * view collects its controllers in Init, so lookups before that return null. The group collects
 * none of its own: it passes Init, PostInit and Hide on to its views, and asks them in order for a
 * match.
 */
#include "game/kitchen/places/effects/CustomPlaceView.h"

#include "game/kitchen/model/CurrentKitchen.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(CustomPlaceView, "Rerorod.Kitchen.Place.Replacers.CustomPlaceView") {
    type.base<BaseLevelComponent>();
}

DESCRIBE(CustomPlaceViewGroup, "Rerorod.Kitchen.Place.Replacers.CustomPlaceViewGroup") {
    type.base<CustomPlaceView>();
    type.member("CustomPlaceViews", &CustomPlaceViewGroup::CustomPlaceViews);
}

void CustomPlaceView::Init(LevelStarter&) {
    _foodControllers = Owner().GetComponentsInChildren<FoodController>();
    for (const Engine::Ref<FoodController>& food : _foodControllers)
        food->GetUpgradeLevel = [](const std::string& upgrade) { return CurrentUpgradeLevel(upgrade, -1); };
}

Engine::Ref<FoodController> CustomPlaceView::FindCustomView(const FoodController& food) {
    for (const Engine::Ref<FoodController>& prepared : _foodControllers) {
        if (prepared && prepared->Food == food.Food) return prepared;
    }
    return nullptr;
}

void CustomPlaceView::Hide(const FoodController& food) {
    if (const Engine::Ref<FoodController> prepared = FindCustomView(food)) prepared->HideAll();
}

void CustomPlaceViewGroup::Init(LevelStarter& starter) {
    for (const Engine::Ref<CustomPlaceView>& view : CustomPlaceViews) view->Init(starter);
}

void CustomPlaceViewGroup::PostInit(LevelStarter& starter) {
    for (const Engine::Ref<CustomPlaceView>& view : CustomPlaceViews) view->PostInit(starter);
}

Engine::Ref<FoodController> CustomPlaceViewGroup::FindCustomView(const FoodController& food) {
    // Runs before the search so that no null view is called. The list itself shrinks, so
    // FindCustomView must not be called while something iterates over CustomPlaceViews.
    std::erase_if(CustomPlaceViews, [](const Engine::Ref<CustomPlaceView>& view) {
        return !view || !view->ActiveInHierarchy();
    });
    for (const Engine::Ref<CustomPlaceView>& view : CustomPlaceViews) {
        if (const Engine::Ref<FoodController> prepared = view->FindCustomView(food)) return prepared;
    }
    return nullptr;
}

void CustomPlaceViewGroup::Hide(const FoodController& food) {
    // Asks all views, not just the first with a match, so the same food is hidden in each.
    for (const Engine::Ref<CustomPlaceView>& view : CustomPlaceViews) view->Hide(food);
}

}  // namespace Rerorod
