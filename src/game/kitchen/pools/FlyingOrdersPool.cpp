/*
 * Supplies the places that carry dishes to their orders, built from a template item found among
 * the children. Init must run before an item is taken, since it gives the base pool that template
 * and the level starter that InitPoolItem passes on.
 */
#include "game/kitchen/pools/FlyingOrdersPool.h"

#include "engine/motion/ParticleSystem.h"
#include "game/kitchen/places/effects/FlyingToOrderPlace.h"
#include "game/screens/level/LevelStarter.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(FlyingPlacePoolItem, "Rerorod.Utils.Pool.PoolItems.FlyingPlacePoolItem") {
    type.base<Engine::Component>();
    type.member("FlyingPlace", &FlyingPlacePoolItem::FlyingPlace);
    type.member("Particles", &FlyingPlacePoolItem::Particles);
}

DESCRIBE(FlyingOrdersPool, "Rerorod.Utils.Pool.PoolTyped.FlyingOrdersPool") {
    type.base<Engine::Component>();
}

void FlyingOrdersPool::Init(LevelStarter& starter) {
    // Stored before Initialize, because InitPoolItem dereferences it for each item it sets up.
    _starter = &starter;
    Initialize(Owner().GetComponentInChildren<FlyingPlacePoolItem>(), &Owner(), "FlyingPlace", 12);
}

Engine::Ref<FlyingPlacePoolItem> FlyingOrdersPool::GetItem(const Engine::Ref<Engine::SceneObject>& parent) {
    const Engine::Ref<FlyingPlacePoolItem> item = Pool::GetItem(parent);
    // A reused item must not start out with particles still running from its last flight.
    if (item->Particles) item->Particles->Stop();
    return item;
}

void FlyingOrdersPool::InitPoolItem(FlyingPlacePoolItem& item) {
    // The food pool is taken from the place of PoolItem, so that place must have been given one
    // before this runs.
    item.FlyingPlace->FoodPool = PoolItem->FlyingPlace->FoodPool;
    item.FlyingPlace->PoolItem = &item;
    item.FlyingPlace->Init(*_starter);
}

}  // namespace Rerorod
