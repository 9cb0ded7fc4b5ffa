/*
 * Shows the extra reward for a level's difficulty grade and marks it while a tips multiplier
 * applies. Init fills the counters once, then subscribes to AllBoosterSelectionChanged. From then
 * on each event runs through OnSelectionChanged into ShowMarks, which touches the marks and not
 * the amounts. Deinit ends the subscription, so each Init that got a level has to be paired with
 * one.
 */
#include "game/screens/level/start/DifficultyRewardView.h"

#include "engine/objects/SceneObject.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/rewards/views/RewardCountView.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(DifficultyRewardView, "Rerorod.Windows.Common.DifficultyRewardView") {
    type.base<Engine::Component>();
    type.member("OnlyRewardView", &DifficultyRewardView::OnlyRewardView);
    type.member("Counters", &DifficultyRewardView::Counters);
    type.member("DoubleIncomeCounters", &DifficultyRewardView::DoubleIncomeCounters);
}

// Without a level the view is hidden and nothing is subscribed. The marks are set once by hand
// because the first event comes only with a later change.
void DifficultyRewardView::Init(const LevelInfo* levelInfo, bool isKestrimBoosterActive) {
    if (!levelInfo) {
        QL::Log::TraceError(RerorodLogTag::Behaviour,
                            "Can't init difficulty reward view - level info is null");
        return OnlyRewardView->SetActive(false);
    }
    const auto rewards =
        GameState::Instance().RewardsController->RewardInfoProvider.GetLevelDifficultyRewardItems(
            levelInfo->DifficultyGrade);
    OnlyRewardView->SetActive(!rewards.empty());
    if (!rewards.empty()) {
        // Every counter gets the same reward, the first in the list; further rewards are not
        // shown. The check above keeps front() from being called on an empty list.
        for (const auto& counter : Counters) counter->Setup(rewards.front());
    }
    ShowMarks(isKestrimBoosterActive);
    QL::EventManager::Subscribe<AllBoosterSelectionChanged>(
        this, {this, &DifficultyRewardView::OnSelectionChanged});
}

void DifficultyRewardView::Deinit() {
    QL::EventManager::Unsubscribe<AllBoosterSelectionChanged>(
        {this, &DifficultyRewardView::OnSelectionChanged});
}

void DifficultyRewardView::ShowMarks(bool isKestrimBoosterActive) {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    // Without a BoosterManager, or with the booster off, the multiplier falls back to 1, which
    // hides the marks. A multiplier of 2 shows them, and so would one below 1, since the test is
    // only for a difference from 1.
    const float multiplier =
        boosters && isKestrimBoosterActive ? boosters->PotentialTipsMultiplierFromRoyalCalmBooster() : 1;
    for (const Engine::Ref<Engine::SceneObject>& mark : DoubleIncomeCounters)
        mark->SetActive(!Runtime::Approximately(multiplier, 1));
}

void DifficultyRewardView::OnSelectionChanged(const AllBoosterSelectionChanged& event) {
    ShowMarks(event.IsSelected);
}

}  // namespace Rerorod
