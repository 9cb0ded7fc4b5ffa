/*
 * Unlocks, adds and removes boosters, including endless ones that run for a time. The list of
 * types is read once at construction, and one selected type is shared by the choice and the two
 * fields below it: picking a name changes what both fields act on.
 */
#include "game/debug/cheats/economy/BoostersCheatsSubGroup.h"

#include <algorithm>

#include "game/basics/enums/BoosterCategory.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::TimeSpan;

// Boosters of the PostLevel category cannot run for a time, so both endless cheats below leave
// them out.
static bool CanBeEndless(BoosterType type) {
    return BoosterTypeExtensions::GetBoosterCategory(type) != BoosterCategory::PostLevel;
}

BoostersCheatsSubGroup::BoostersCheatsSubGroup()
    : _boosterTypes(State().BoostersController->GetBoosterTypes()) {
    // 365 * 24 * 60 = 525600, the longest time the field for endless boosters takes.
    constexpr int32_t minutesOfYear = 365 * 24 * 60;
    AddButton("Unlock All Boosters", [] { State().BoostersController->Cheat_UnlockAllBoosters(); });
    // Without types there is nothing to select, so the choice and the fields that rely on it are
    // left out. The other buttons need no selection and stay.
    if (!_boosterTypes.empty()) {
        AddBoosterChoice();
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
    // Needs a list that is not empty, as size() - 1 would wrap around at zero. With three types
    // the last index is 2, so a larger FirstSelectedItem is brought down to 2.
    _selectedBoosterType = _boosterTypes.at(std::min(FirstSelectedItem, _boosterTypes.size() - 1));
    std::vector<std::string> names;
    for (const BoosterType type : _boosterTypes) names.push_back(Runtime::ToText(type));
    AddChoice(names, Runtime::ToText(_selectedBoosterType), ColumnsNumber,
              [this](const std::string& name) { OnBoosterSelected(name); });
}

// Turns the text made by ToText back into a type, so the two conversions have to agree on the
// names.
void BoostersCheatsSubGroup::OnBoosterSelected(const std::string& name) {
    _selectedBoosterType = BoosterTypeExtensions::GetBoosterTypeByName(name);
}

// With a PostLevel booster selected, the click does nothing.
void BoostersCheatsSubGroup::AddEndlessBooster(int32_t minutes) const {
    if (CanBeEndless(_selectedBoosterType))
        State().BoostersController->AddEndlessBooster(_selectedBoosterType, TimeSpan::FromMinutes(minutes),
                                                      true);
}

// Goes through all listed types, not just the selected one, because the selection may have changed
// since an endless booster was added.
void BoostersCheatsSubGroup::DisableEndlessBoosters() const {
    for (const BoosterType type : _boosterTypes) {
        if (CanBeEndless(type)) State().BoostersController->CompleteEndlessBooster(type);
    }
}

}  // namespace Rerorod
