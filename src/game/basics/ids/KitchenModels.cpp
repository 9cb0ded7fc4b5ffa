/*
 * Registers the food, machine and upgrade names as value types, and works out from a food's name
 * how far it is cooked and what it is called when ready.
 */
#include "game/basics/ids/KitchenModels.h"

#include "runtime/Describe.h"
#include "runtime/Text.h"

namespace Rerorod {

static const Runtime::ValueRegistration<FoodModel> foodModel("Rerorod.Kitchen.Models.FoodModel");
static const Runtime::ValueRegistration<MachineModel> machineModel("Rerorod.Kitchen.Models.MachineModel");
static const Runtime::ValueRegistration<UpgradeModel> upgradeModel("Rerorod.Kitchen.Models.UpgradeModel");

RerorodState FoodModel::State() const {
    const auto says = [this](const char* word) { return Name.find(word) != std::string::npos; };
    // Ready is looked for first, so it wins when a name holds several of the words. The search
    // heeds case and finds the word anywhere in the name.
    if (says("Ready")) return RerorodState::Ready;
    if (says("Burnt")) return RerorodState::Burnt;
    return says("Raw") ? RerorodState::Raw : RerorodState::Ready;
}

std::string FoodModel::GetReadyFoodName() const {
    if (State() == RerorodState::Ready) return Name;
    // Only raw and burnt foods get here: "CutletRaw" and "CutletBurnt" both become "CutletReady".
    return Runtime::ReplaceAll(Name, State() == RerorodState::Raw ? "Raw" : "Burnt", "Ready");
}

}  // namespace Rerorod
