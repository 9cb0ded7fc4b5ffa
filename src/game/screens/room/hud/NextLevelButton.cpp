/*
 * Shows the play button for the current level and decides where a tap leads. Init labels a regular
 * and a prestige button and ties both to OnPlayButton, while UpdateView shows the one that fits
 * the level, with its difficulty. A tap passes several checks in turn, and only when lives and a
 * level are there does PlayLevelFlowManager get the chosen boosters.
 */
#include "game/screens/room/hud/NextLevelButton.h"

#include <memory>

#include "engine/objects/SceneObject.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/ids/LevelId.h"
#include "game/basics/text/RomanNumber.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/difficulty/DifficultyGradeViewsGroup.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/InternetWatcher.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/screens/boosters/BoosterLayout.h"
#include "game/screens/level/PlayLevelFlowManager.h"
#include "game/screens/level/PlayedLevel.h"
#include "game/screens/room/MetaWindowsHelper.h"
#include "game/screens/room/WindowHelperHolder.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(NextLevelButton, "Rerorod.Room.UI.NextLevelButton") {
    type.base<FlyingRewardTarget>();
    type.member("DifficultyGradeViewsGroup", &NextLevelButton::DifficultyGradeViewsGroup);
    type.member("NormalButton", &NextLevelButton::NormalButton);
    type.member("RegularButtonText", &NextLevelButton::RegularButtonText);
    type.member("PrestigeButton", &NextLevelButton::PrestigeButton);
    type.member("PrestigeButtonText", &NextLevelButton::PrestigeButtonText);
    type.member("PrestigeText", &NextLevelButton::PrestigeText);
    type.member("BoosterLayout", &NextLevelButton::BoosterLayout);
}

static bool HasLevelToPlay() {
    const GameState& state = GameState::Instance();
    // During a prestige run the answer is yes without asking BalanceController for the level.
    return state.ProgressController->IsPrestigeRunning() ||
           state.BalanceController->HasLevel(state.ProgressController->CurrentLevelId());
}

/// Whoever has won more levels than there are has not solved all, as long as others may come.
static bool AreLevelsMissing() {
    const GameState& state = GameState::Instance();
    const LevelId level = state.ProgressController->CurrentLevelId();
    const int32_t count = state.BalanceController->GetLevelsCount(level.LevelType);
    // No levels at all counts as missing. With 50 levels, index 51 is missing only if the list is
    // outdated; index 50 is not past the end, so it is not counted as missing here.
    return count == 0 ||
           (level.LevelIndex > count && state.BalanceController->AreLevelsOutdated(level.LevelType));
}

void NextLevelButton::Init() {
    FlyingRewardTarget::Init();
    const ProgressController& progress = *GameState::Instance().ProgressController;
    BoosterLayout->Init(false);
    UpdateView(progress.CurrentLevelId());
    NormalButton->RemoveAllAndAddListener({this, &NextLevelButton::OnPlayButton});
    PrestigeButton->RemoveAllAndAddListener({this, &NextLevelButton::OnPlayButton});
    // Texts are set for both buttons, whichever is visible, and only here: UpdateView changes
    // visibility and difficulty but no labels.
    RegularButtonText->SetTextFormat(ButtonTextId, progress.DayCount());
    PrestigeText->SetTextFormat(PrestigeTextId, ToRoman(progress.PrestigeController->PrestigeRoundIndex()));
    // The index is raised by one for display, so index 0 reads as level 1.
    PrestigeButtonText->SetTextFormat(ButtonTextId,
                                      progress.PrestigeController->CurrentPrestigeLevelIndex() + 1);
}

void NextLevelButton::UpdateView(const LevelId& levelId) {
    // Each button asks for its own kind of level, so a level that is neither regular nor prestige
    // hides both.
    NormalButton->Owner().SetActive(levelId.IsRegular());
    PrestigeButton->Owner().SetActive(levelId.IsPrestige());
    // What was set up for an earlier level is taken down before the new difficulty goes in.
    DifficultyGradeViewsGroup->DeInit();
    DifficultyGradeViewsGroup->Setup(PlayedLevel::Of(levelId).Difficulty());
}

static void ReportMissingLevels() {
    // With a connection, waiting is all that helps, so a message is enough. Without one, the
    // window gets a callback that leads back to the start.
    if (InternetWatcher::IsInternetAvailable())
        return SystemDialogs::TryShowLoadingErrorWindow("The next levels are yet to come from the CDN");
    SystemDialogs::ShowNoInternetConnectionErrorWindow(
        [] { OrvantaContext::Instance().LoadingService->GoToStart(); });
}

void NextLevelButton::OnPlayButton() {
    const std::shared_ptr<MetaWindowsHelper> windows = WindowHelperHolder::RoomHelper();
    // RoomHelper gives null when no holder is there, and the tap is then ignored.
    if (!windows) return;
    // Lives are checked first, so a player without them sees the lives window even when no level
    // is left. Missing levels are checked before the end of content, because in both cases there
    // is nothing to play and only AreLevelsMissing tells them apart.
    if (!GameState::Instance().EnergyController->CanStartLevel())
        windows->TryShowEnergyWindow();
    else if (!HasLevelToPlay() && AreLevelsMissing())
        ReportMissingLevels();
    else if (!HasLevelToPlay())
        windows->TryShowEndOfContentWindow();
    else if (const auto flow = GameState::TryGetManager<PlayLevelFlowManager>())
        flow->TryPlayCurrentLevel(BoosterLayout->ActiveBoosters(), BoosterLayout->RecommendedBoosters, false)
            .Forget();
}

}  // namespace Rerorod
