/*
 * Announces to the whole kitchen what a place receives, loses, burns and throws away, and runs the
 * delayed trashing of its content. ThrowToTrash notes the content version and starts the effect,
 * whose NeedToTrashMoment leads to OnTrashMoment; that empties the place only if the version is
 * still the same. Without an effect the content goes at once.
 */
#include "game/kitchen/places/PlaceBase.h"

#include <algorithm>
#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/common_ui/views/HoleScreenView.h"
#include "game/events/KitchenEvents.h"
#include "game/kitchen/model/FoodModelUtils.h"
#include "game/kitchen/places/effects/PlaceEffects.h"
#include "game/kitchen/places/effects/TrashFoodEffect.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PlaceBase, "Rerorod.Kitchen.Place.PlaceBase") {
    type.base<PlaceCommonViewBase>();
    type.member("AdditionalIgnoredFoodsForTrash", &PlaceBase::AdditionalIgnoredFoodsForTrash);
    type.member("RoyalKnightEffect", &PlaceBase::RoyalKnightEffect);
    type.member("TrashFoodEffect", &PlaceBase::TrashFoodEffect);
}

void PlaceBase::Init(LevelStarter& starter) {
    PlaceCommonViewBase::Init(starter);
    if (!TrashFoodEffect) return;
    TrashFoodEffect->Owner().SetAsLastSibling();
    TrashFoodEffect->Init();
    TrashFoodEffect->NeedToTrashMoment.Subscribe(this, {this, &PlaceBase::OnTrashMoment});
}

bool PlaceBase::IsThrowableDish() const {
    const FoodList foods = FoodModels();
    auto count = std::ssize(foods);
    // Each ending takes off one at most, however many foods match it. Three foods of which one
    // ends in "Plate" count as 2 and can be thrown away; a plate with a single food counts as 1
    // and can't.
    for (const char* ending : {"Plate", "Buns", "PanReady"})
        count -=
            std::ranges::any_of(foods, [&](const FoodModel& food) { return food.Name.ends_with(ending); });
    // A listed food that also matches an ending above is taken off twice, which can push the count
    // below zero.
    for (const FoodModel& food : foods)
        count -= FoodModelUtils::FoodsContains(AdditionalIgnoredFoodsForTrash, food);
    if (count < 0) {
        QL::Log::TraceError(RerorodLogTag::Behaviour, "throwing calculations on Place " + Owner().Name +
                                                          " are incorrect. Items count is negative");
    }
    return count >= 2;
}

void PlaceBase::ThrowToTrash() {
    if (!TrashFoodEffect) return Trash();
    _versionToTrash = ContentVersion();
    TrashFoodEffect->Play();
}

void PlaceBase::OnTrashMoment() {
    // The exchange clears the noted version, so a second signal does nothing until ThrowToTrash
    // runs again. If 7 was noted and a food has arrived since, the version is 8 and the dish
    // stays.
    if (std::exchange(_versionToTrash, std::nullopt) == ContentVersion()) Trash();
}

void PlaceBase::Trash() {
    // Fires before the place is emptied, so listeners can still read what is being thrown away.
    QL::EventManager::Fire(KitchenTrashFood{this});
    FreePlace(true);
}

HoleScreenState PlaceBase::GetHoleScreenState() const {
    return {HoleAnchor::Center, {1, 1}, Owner().Transform.GetPosition()};
}

void PlaceBase::OnFoodAdd(const FoodList& foods) {
    // Needs a list that isn't empty, since at(0) throws otherwise; AddFoods makes sure of that.
    // The first food alone decides whether the batch counts as a plate.
    const bool isPlate = foods.at(0).Name.find("Plate") != std::string::npos;
    if (RoyalKnightEffect && !isPlate && !ContainsBurnt()) RoyalKnightEffect->Play();
    QL::EventManager::Fire(PlaceBasePlaceReceivedFood{foods, this});
    if (ContainsBurnt()) QL::EventManager::Fire(KitchenBurnFood{this});
}

void PlaceBase::OnFreePlace(const FoodList& foods) {
    // The place is already empty by now, so the event has to carry the foods that were removed.
    QL::EventManager::Fire(PlaceBasePlaceFreed{foods, this});
}

}  // namespace Rerorod
