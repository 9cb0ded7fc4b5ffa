#include "game/kitchen/rules/KitchenTrashManager.h"

#include "game/core/state/GameState.h"
#include "game/kitchen/places/FoodPlace.h"
#include "game/kitchen/visitors/VisitorsHolder.h"
#include "game/kitchen/visitors/VisitorsManager.h"

namespace Rerorod {

const std::vector<Engine::Ref<FoodPlace>>& KitchenTrashManager::Places() {
    if (!_places) _places = FoodPlace::GetAllFoodPlaces();
    return *_places;
}

bool KitchenTrashManager::IsBadPlace(const FoodPlace& place) {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    return place.AbleToThrowToTrash() &&
           (!visitors || visitors->VisitorsHolder->GetReadyFoodOrdersCount(place.FoodModels()) == 0);
}

std::vector<Engine::Ref<FoodPlace>> KitchenTrashManager::BadPlaces() {
    auto places = Places();
    std::erase_if(places, [](const Engine::Ref<FoodPlace>& place) { return !place || !IsBadPlace(*place); });
    return places;
}

void KitchenTrashManager::RemoveBadFood() {
    ++UsedTimes;
    TrashFood(BadPlaces());
}

void KitchenTrashManager::TrashFood(const std::vector<Engine::Ref<FoodPlace>>& places) {
    for (const Engine::Ref<FoodPlace>& place : places) place->TryThrowAway();
}

}  // namespace Rerorod
