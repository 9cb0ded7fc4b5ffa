#pragma once

#include "game/kitchen/mechanics/LevelMechanic.h"
#include "game/kitchen/places/BaseRerorodPlace.h"

namespace Rerorod {

/// One pan that cooks an ingredient for other machines. A tap fills it; another one, when that is done,
/// stocks the provider with as many portions as fit.
class AddingCanBurnMechanic : public LevelMechanic {
public:
    FoodModel RawFoodName;
    Engine::Ref<BaseRerorodPlace> RerorodPlace;
    Engine::Ref<Rerorod::FoodProvider> FoodProvider;
    int32_t MaxCapacity = 3;

private:
    void Wire() override;
    void OnPlaceTap(FoodPlace* place);
};

}  // namespace Rerorod
