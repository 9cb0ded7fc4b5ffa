/*
 * Sets up a row of booster buttons and answers which of them are selected. Init has to come first:
 * it collects the buttons, pairs them with BoosterTypes by position and marks the recommended
 * ones. The selection itself lives in the buttons, so the counts are worked out afresh on each
 * call, and the forcing and locking methods pass their orders on to the buttons.
 */
#include "game/screens/boosters/BoosterLayout.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/SelectableBoosterButton.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterLayout, "Rerorod.Behaviour.BoosterLayout") {
    type.base<Engine::Component>();
    type.member("BoosterTypes", &BoosterLayout::BoosterTypes);
}

bool BoosterLayout::CanShow() {
    return !GameState::Instance().DefsController->FeaturesInfo()->NewGameplay;
}

void BoosterLayout::Init(bool isLost) {
    Owner().SetActive(CanShow());
    // Cleared before the early return, so that a hidden row reports no buttons from an earlier
    // Init.
    BoosterButtons.clear();
    if (!CanShow()) return;
    // A window is set up before it is active.
    BoosterButtons = Owner().GetComponentsInChildren<SelectableBoosterButton>(Engine::Inactive::Include);
    // Asks for the button's own active state, as the window around it may still be inactive.
    // Removal comes before the pairing: of three buttons with the middle one off, the third takes
    // BoosterTypes[1].
    std::erase_if(BoosterButtons, [](const auto& button) { return !button->Owner().IsActive(); });

    const auto boosters = GameState::TryGetManager<BoosterManager>();
    RecommendedBoosters =
        boosters ? boosters->GetStartLevelWindowRecommendedBoosters(isLost) : std::vector<BoosterType>();
    // Stops at the shorter list; buttons beyond the types are kept but not set up.
    for (size_t i = 0; i < std::min(BoosterTypes.size(), BoosterButtons.size()); ++i)
        BoosterButtons[i]->Setup(BoosterTypes[i],
                                 std::ranges::count(RecommendedBoosters, BoosterTypes[i]) > 0);
}

std::vector<BoosterType> BoosterLayout::ActiveBoosters() const {
    std::vector<BoosterType> types;
    for (const auto& button : BoosterButtons) {
        if (button->Selected()) types.push_back(button->BoosterType);
    }
    return types;
}

int32_t BoosterLayout::SelectedBoostersCount() const {
    return static_cast<int32_t>(ActiveBoosters().size());
}

bool BoosterLayout::AllBoostersSelected() const {
    // Also true for a row without buttons, as 0 equals 0.
    return SelectedBoostersCount() == std::ssize(BoosterButtons);
}

bool BoosterLayout::AllUnlockedBoostersSelected() const {
    // The lock icon decides what counts as locked. With three buttons, one of them locked, two
    // selected are enough here but not for AllBoostersSelected.
    return SelectedBoostersCount() == std::ranges::count_if(BoosterButtons, [](const auto& button) {
               return !button->LockIcon->IsActive();
           });
}

void BoosterLayout::ForceSelectBooster(BoosterType type, bool lockAfter, bool isSelectedByAd) {
    for (const auto& button : BoosterButtons) {
        // Every button gets the call with the type, while the lock below is for the matching
        // button alone.
        button->ForceSelect(type, isSelectedByAd);
        if (lockAfter && button->BoosterType == type) button->TryLockBooster();
    }
}

void BoosterLayout::ForceSelectBoosters(const std::vector<BoosterType>& boosters, bool lockAfter,
                                        bool isSelectedByAd) {
    for (const BoosterType type : boosters) ForceSelectBooster(type, lockAfter, isSelectedByAd);
}

void BoosterLayout::TryPreSelectBoosters(const Runtime::OrderedSet<BoosterType>& preselectedBoosters) {
    for (const BoosterType type : preselectedBoosters) ForceSelectBooster(type, false, false);
}

void BoosterLayout::TryLockBoosters() {
    for (const auto& button : BoosterButtons) button->TryLockBooster();
}

}  // namespace Rerorod
