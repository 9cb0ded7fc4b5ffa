/*
 * Builds buttons that grant or end endless energy, and a field that sets the plain amount. The
 * plain amount is changed here only through SetNewEnergyAmount, which turns a target into a
 * difference for the EnergyController and then saves the state.
 */
#include "game/debug/cheats/economy/EnergyCheatsSubGroup.h"

#include "game/core/lives/EnergyController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;
using Runtime::TimeSpan;

EnergyCheatsSubGroup::EnergyCheatsSubGroup() {
    // Read once, so the field's caption and starting text keep the amount from when the group was
    // built.
    const int32_t lives = State().EnergyController->EnergyAmount();
    AddButton("Add Endless Energy +1m",
              [] { State().EnergyController->AddEndlessEnergy(TimeSpan::FromMinutes(1)); });
    AddButton("Add Endless Energy +1h",
              [] { State().EnergyController->AddEndlessEnergy(TimeSpan::FromHours(1)); });
    AddButton("Complete All Endless Energy", [] { State().EnergyController->CompleteEndlessEnergy(); });
    AddButton("Lose All Energy", [] { SetNewEnergyAmount(0); });
    AddIntegerField(Format("Set Energy Amount. Current {0}", lives), {0, 999}, SetNewEnergyAmount,
                    std::to_string(lives));
    AddLabel([] { return Format("Max energy {0}", State().EnergyController->MaxEnergy()); });
}

// The controller takes differences: with 5 lives, a target of 2 takes 3 away and a target of 8
// adds 3. An equal target goes to the else branch and adds 0.
void EnergyCheatsSubGroup::SetNewEnergyAmount(int32_t amount) {
    EnergyController& energy = *State().EnergyController;
    if (amount < energy.EnergyAmount())
        energy.DecreaseEnergyAmount(energy.EnergyAmount() - amount);
    else
        energy.AddEnergyAmount(amount - energy.EnergyAmount(), false, false);
    State().Save(false);
}

}  // namespace Rerorod
