/*
 * Fills the debug menu's rows for coins, lives, boosters, the payment channel and sales. The rows
 * call the controllers found through State() at the moment they are used, so they hold no copy of
 * the balances. The booster rows share one piece of state, the selected type, which the choice
 * writes and the two amount fields read. Setting the number of lives ends with a save; the other
 * cheats here do not ask for one themselves.
 */
#include "game/debug/cheats/EconomyCheats.h"

#include <algorithm>

#include "game/basics/enums/BoosterCategory.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;
using Runtime::TimeSpan;

BalanceCheatsSubGroup::BalanceCheatsSubGroup() {
    constexpr int32_t steps[] = {100, 1000, 10'000};
    // This puts the balance at the typed number, while the buttons below change it by a step
    // through adding and spending.
    AddIntegerField(
        "set money", {0, MaxAmount},
        [](int32_t coins) {
            State().CurrencyController->SetCurrency(CurrencyType::Soft, coins, CurrencySource);
        },
        "0");
    // The additions come first, +100, +1000 and +10000, and the second loop takes the same steps
    // away. Each button copies its step, as the loop variable is gone when it is pressed.
    for (const int32_t step : steps)
        AddButton(Format("+{0}", step), [step] {
            State().CurrencyController->AddCurrency(CurrencyType::Soft, step, CurrencySource);
        });
    for (const int32_t step : steps)
        AddButton(Format("-{0}", step), [step] {
            State().CurrencyController->SpendCurrency(CurrencyType::Soft, step, CurrencySource);
        });
}

EnergyCheatsSubGroup::EnergyCheatsSubGroup() {
    // Read once for the field's title and starting text, so both keep this number after the lives
    // change. The label for the maximum asks anew.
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

// The controller adds and takes away, so the wanted number is turned into a difference. With 5
// lives, 2 takes away 3, 8 adds 3, and 5 adds 0.
void EnergyCheatsSubGroup::SetNewEnergyAmount(int32_t amount) {
    EnergyController& energy = *State().EnergyController;
    if (amount < energy.EnergyAmount())
        energy.DecreaseEnergyAmount(energy.EnergyAmount() - amount);
    else
        energy.AddEnergyAmount(amount - energy.EnergyAmount(), false, false);
    State().Save(false);
}

// Granting and ending endless boosters both ask this, so the two cover the same types.
static bool CanBeEndless(BoosterType type) {
    return BoosterTypeExtensions::GetBoosterCategory(type) != BoosterCategory::PostLevel;
}

// The list is read once and stays fixed; the choice, its default and the loop that ends endless
// boosters work from it.
BoostersCheatsSubGroup::BoostersCheatsSubGroup()
    : _boosterTypes(State().BoostersController->GetBoosterTypes()) {
    // 525,600 minutes, the most that one entry can grant.
    constexpr int32_t minutesOfYear = 365 * 24 * 60;
    AddButton("Unlock All Boosters", [] { State().BoostersController->Cheat_UnlockAllBoosters(); });
    // AddBoosterChoice needs at least one type. On an empty list size() - 1 would wrap round to a
    // huge number, min would give 1, and at(1) would throw.
    if (!_boosterTypes.empty()) {
        AddBoosterChoice();
        // The lambda holds the group and not a type, so the amount goes to whichever booster is
        // selected when it is entered.
        AddIntegerField("Add Booster (amount)", {0, MaxAmount}, [this](int32_t amount) {
            State().BoostersController->AddBoosters(_selectedBoosterType, amount, "cheat");
        });
        AddIntegerField("Add Endless Booster (minutes)", {1, minutesOfYear},
                        [this](int32_t minutes) { AddEndlessBooster(minutes); });
    }
    AddButton("Loose All Boosters", [] { State().BoostersController->LooseAllBoosters(); });
    AddButton("Disable Endless Boosters", [this] { DisableEndlessBoosters(); });
}

void BoostersCheatsSubGroup::AddBoosterChoice() {
    // The second type is preselected, or the first if there is no other: with five types the index
    // is min(1, 4) = 1, with one type it is min(1, 0) = 0. It is set before the choice is added,
    // so the marked name and the fields agree from the start.
    _selectedBoosterType = _boosterTypes.at(std::min(FirstSelectedItem, _boosterTypes.size() - 1));
    std::vector<std::string> names;
    for (const BoosterType type : _boosterTypes) names.push_back(Runtime::ToText(type));
    AddChoice(names, Runtime::ToText(_selectedBoosterType), ColumnsNumber,
              [this](const std::string& name) { OnBoosterSelected(name); });
}

void BoostersCheatsSubGroup::OnBoosterSelected(const std::string& name) {
    // The names come from Runtime::ToText, so this lookup has to understand the same spelling.
    _selectedBoosterType = BoosterTypeExtensions::GetBoosterTypeByName(name);
}

// For a PostLevel booster the entry has no effect.
void BoostersCheatsSubGroup::AddEndlessBooster(int32_t minutes) const {
    if (CanBeEndless(_selectedBoosterType))
        State().BoostersController->AddEndlessBooster(_selectedBoosterType, TimeSpan::FromMinutes(minutes),
                                                      true);
}

void BoostersCheatsSubGroup::DisableEndlessBoosters() const {
    // Goes through the whole list, whatever is selected.
    for (const BoosterType type : _boosterTypes) {
        if (CanBeEndless(type)) State().BoostersController->CompleteEndlessBooster(type);
    }
}

IapCheatsSubGroup::IapCheatsSubGroup() {
    AddLabel(
        [] { return "IapController: '" + State().PurchasesController->CurrentIapControllerName() + "'"; });
    AddLabel([] { return "CurrencyCode: '" + State().PurchasesController->GetIsoCurrencyCode() + "'"; });
    // This holds the function and not its answer, so the title and the press each ask again, and
    // the press sets the opposite of the current state.
    const auto isSimulated = PurchasesController::SimulateRuStoreCountry;
    AddButton([=] { return Format("Simulate RuStoreCountry: {0}", isSimulated() ? "Enabled" : "Disabled"); },
              [=] { State().PurchasesController->SetSimulateRuStoreCountry(!isSimulated()); });
}

SalesCheatsSubGroup::SalesCheatsSubGroup() {
    AddLabel(LogAllSalesState);
}

// Gives a heading and then one block for each active sale; without sales the heading stands alone.
std::string SalesCheatsSubGroup::LogAllSalesState() {
    std::string report = "Active sales status\n";
    for (const SaleState& sale : State().PurchasesController->ActiveSalesStates()) {
        report += Format("Name: {0}\nActivation time: {1} Show time: {2}\nStatus: {3}\n", sale.Name,
                         sale.StartDate, sale.SaleShownDate, GetSaleStatus(sale));
    }
    return report;
}

std::string SalesCheatsSubGroup::GetSaleStatus(const SaleState& sale) {
    const PurchasesController& purchases = *State().PurchasesController;
    // MinValue marks a sale that has not been shown yet. Any other date makes it visible, with its
    // remaining time.
    if (sale.SaleShownDate != Runtime::DateTime::MinValue())
        return Format("visible. Left time: {0}", purchases.GetLeftSaleTime(sale.Name).PrettyAuto());
    // The sale's info may be missing, and the trigger is then reported as None.
    const auto info = purchases.GetSaleInfo(sale.Name);
    return Format("waiting for show trigger {0}", info ? info->ShowTrigger : SaleShowTrigger::None);
}

}  // namespace Rerorod
