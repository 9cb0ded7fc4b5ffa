/*
 * Shows a food through the views found under its object, and falls back from special kinds to
 * plainer ones. An order tries order views, then dish views, then food views; a dish starts at the
 * second step. ShowViews does the work for each kind, and its result tells the caller whether to
 * fall back. An error is logged when the last kind is missing too.
 */
#include "game/kitchen/model/FoodController.h"

#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/GraphicsOrderer.h"
#include "game/kitchen/views/ViewBases.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FoodController, "Rerorod.Kitchen.Food.FoodController") {
    type.base<Engine::Component>();
    type.member("Food", &FoodController::Food);
    type.member("Upgrade", &FoodController::Upgrade);
}

/// False when the food has no view of that kind.
template <class View, class Show>
static bool ShowViews(const FoodController& food, const GraphicsOrderer* orderer, const Show& show) {
    // Inactive children are included, so a view that is switched off can still be found and shown.
    const auto views = food.Owner().GetComponentsInChildren<View>(Engine::Inactive::Include);
    for (const Engine::Ref<View>& view : views) {
        if (!view) continue;
        show(*view);
        // Without an orderer the view keeps the sorting it has.
        if (orderer) view->SetupOrderInLayer(orderer->SortingLayer, orderer->StartIndex);
    }
    return !views.empty();
}

void FoodController::ShowFood(const GraphicsOrderer* orderer) {
    if (!ShowViews<IFoodViewBase>(*this, orderer, [&](IFoodViewBase& view) { view.ShowFood(*this); }))
        QL::Log::TraceError(RerorodLogTag::Foods, &Owner(), "Can't display food");
}

void FoodController::ShowDish(const FoodControllers& foods, const GraphicsOrderer* orderer) {
    // The fallback shows this food alone; the other foods of the dish are not passed on.
    if (!ShowViews<IDishViewBase>(*this, orderer, [&](IDishViewBase& view) { view.ShowDish(*this, foods); }))
        ShowFood(orderer);
}

void FoodController::ShowOrder(const FoodControllers& foods, const GraphicsOrderer* orderer) {
    const auto show = [&](IOrderViewBase& view) { view.ShowOrder(*this, foods); };
    // The order of the conditions is the order of preference: each attempt draws as it is
    // evaluated, and the next runs only if no view was found.
    if (!ShowViews<IOrderViewBase>(*this, orderer, show) && !ShowDishOrder(foods) && !ShowFoodOrder())
        QL::Log::TraceError(RerorodLogTag::Foods, &Owner(), "Can't display food in order");
}

bool FoodController::ShowDishOrder(const FoodControllers& foods) {
    return ShowViews<IDishViewBase>(*this, nullptr, [&](IDishViewBase& view) {
        view.ShowDishOrder(*this, foods, MaxWidthOrder, MaxHeightOrder);
    });
}

bool FoodController::ShowFoodOrder() {
    return ShowViews<IFoodViewBase>(*this, nullptr, [&](IFoodViewBase& view) {
        view.ShowFoodInOrder(*this, MaxWidthOrder, MaxHeightOrder);
    });
}

void FoodController::HideAll() {
    ShowViews<IViewBase>(*this, nullptr, [](IViewBase& view) { view.Hide(); });
    // Cleared along with the views, so a food that comes back from the pool does not start out as
    // a flying one.
    IsFlyingFood = false;
}

void FoodController::ReturnToPool() {
    PoolItemBase::ReturnToPool();
    HideAll();
}

FoodList ModelsOf(const FoodControllers& foods) {
    FoodList models;
    // Keeps order and duplicates, so an index means the same in both lists. The entries must not
    // be null.
    for (const Engine::Ref<FoodController>& food : foods) models.push_back(food->Food);
    return models;
}

}  // namespace Rerorod
