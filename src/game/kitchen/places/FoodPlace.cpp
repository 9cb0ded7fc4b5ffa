/*
 * Lets a place with food answer the player and the orders. Taps and requests to throw away go out
 * as events while the component runs. Combining asks the inherited rules first and only then adds
 * the foods. Serving hands the dish and the place itself to OrderController, and OnOrderComplete
 * sends the dish flying and empties the place.
 */
#include "game/kitchen/places/FoodPlace.h"

#include "game/core/sound/SoundHelper.h"
#include "game/kitchen/places/TapListener.h"
#include "game/kitchen/places/effects/FlyingToOrderPlace.h"
#include "game/kitchen/pools/FlyingOrdersPool.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FoodPlace, "Rerorod.Kitchen.Place.FoodPlace") {
    type.base<PlaceBase>();
    type.member("TapListener", &FoodPlace::TapListener);
    type.member("KingsFeatVfx", &FoodPlace::KingsFeatVfx);
    type.member("CombineSound", &FoodPlace::CombineSound);
}

std::vector<Engine::Ref<FoodPlace>> FoodPlace::GetAllFoodPlaces() {
    auto places = Engine::World::Get().FindComponents<FoodPlace>();
    std::erase_if(places, [](const Engine::Ref<FoodPlace>& ref) {
        const FoodPlace& place = *ref;
        // typeid looks at the dynamic type, so places of derived classes are dropped along with
        // those that don't run.
        return !place.IsRunning() || typeid(place) != typeid(FoodPlace);
    });
    return places;
}

void FoodPlace::Init(LevelStarter& starter) {
    PlaceBase::Init(starter);
    if (TapListener) TapListener->OnTap.Subscribe(this, {this, &FoodPlace::OnTapped});
    if (KingsFeatVfx) KingsFeatVfx->SetActive(false);
}

bool FoodPlace::TryCombine(const FoodModel& food) {
    if (!CanCombine(food)) return false;
    Combine({food});
    return true;
}

bool FoodPlace::TryCombine(const FoodList& foods) {
    if (!CanCombine(foods)) return false;
    Combine(foods);
    return true;
}

void FoodPlace::Combine(const FoodList& foods) {
    ReceiveFoods(foods);
    if (CombineSound.IsValid()) SoundHelper::PlaySound(CombineSound);
}

bool FoodPlace::TryServe() {
    return !IsEmpty() && OrderController->TryCompleteOrderItem(*Info().FoodsItem, this);
}

void FoodPlace::TryThrowAway() {
    if (IsRunning()) OnTryToThrowAway.Fire(this);
}

void FoodPlace::OnTapped(const Engine::PointerEvent&) {
    if (IsRunning()) OnTap.Fire(this);
}

void FoodPlace::OnOrderComplete(Engine::SceneObject& completedOrder) {
    const Engine::Vector3 scale = Owner().Transform.LocalScale;
    // The flight must start before FreePlace, after which FoodModels() is empty. The last argument
    // is roughly the mean of the three scales: 1, 1 and 1 give 0.99.
    FlyingOrdersPool->GetItem(&Owner())->FlyingPlace->FlyToOrderPlace(FoodModels(), completedOrder,
                                                                      0.33f * (scale.X + scale.Y + scale.Z));
    FreePlace(true);
}

void FoodPlace::OnFoodAdd(const FoodList& foods) {
    // PlaceBase goes first, so the kitchen-wide event fires before this place's own subscribers
    // hear of the food.
    PlaceBase::OnFoodAdd(foods);
    OnFoodPlaced.Fire(this);
}

void FoodPlace::OnFreePlace(const FoodList& foods) {
    PlaceBase::OnFreePlace(foods);
    OnPlaceFreed.Fire(this);
}

}  // namespace Rerorod
