#include "game/screens/boosters/SimpleBoosterButton.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/state/GameState.h"
#include "game/screens/boosters/BoosterManager.h"
#include "game/screens/boosters/BoosterView.h"
#include "game/screens/boosters/EndlessBoosterTimer.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SimpleBoosterButton, "Rerorod.Common.UI.SimpleBoosterButton") {
    type.base<BaseBoosterButton>();
    type.member("LockedImage", &SimpleBoosterButton::LockedImage);
    type.member("EndlessRoot", &SimpleBoosterButton::EndlessRoot);
}

void SimpleBoosterButton::Setup(Rerorod::BoosterType type) {
    BoosterView->SetupDefaultView(type);
    if (!GameState::TryGetManager<BoosterManager>()) return;
    BoosterType = type;
    if (IsTutorialShown()) StartPendingEndlessBooster();
    RemoveAllAndAddListener({this, &SimpleBoosterButton::OnButtonClick});
    FollowBooster();
}

void SimpleBoosterButton::UpdateView() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters) return;
    const bool isUnlocked = boosters->IsBoosterUnlocked(BoosterType);
    const bool isHad = boosters->HasBooster(BoosterType);
    const bool isTimed =
        boosters->IsEndlessBoosterActive(BoosterType) || boosters->IsEndlessBoosterPending(BoosterType);

    if (GameState::Instance().BoostersController->GetBoosterInfo(BoosterType))
        LockedImage->SetActive(!isUnlocked);
    EndlessRoot->SetActive(boosters->IsEndlessBooster(BoosterType) && isTimed);
    if (EndlessBoosterTimer && EndlessRoot->IsActive()) EndlessBoosterTimer->Setup(BoosterType);
    Button()->Interactable = isUnlocked;
    UpdateAmountView();
    Amount->SetActive(isUnlocked && isHad);
    PlusIcon->SetActive(isUnlocked && !isHad);
}

void SimpleBoosterButton::OnButtonClick() {
    if (GameState::Instance().BoostersController->IsBoosterUnlocked(BoosterType)) TryUseBooster();
}

void SimpleBoosterButton::TryUseBooster() {
    const auto boosters = GameState::TryGetManager<BoosterManager>();
    if (!boosters) return;
    if (boosters->HasBooster(BoosterType))
        boosters->TryUseBooster(BoosterType);
    else
        boosters->ShowBoosterWindow(BoosterType, false);
}

bool SimpleBoosterButton::HasLimit(const std::vector<LevelLimitType>* limits, LevelLimitType target) {
    return limits && std::ranges::count(*limits, target) > 0;
}

}  // namespace Rerorod
