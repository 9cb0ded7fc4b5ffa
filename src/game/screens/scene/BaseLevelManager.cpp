#include "game/screens/scene/BaseLevelManager.h"

#include "game/core/levels/BalanceController.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/LevelStartParams.h"
#include "game/core/state/GameState.h"
#include "game/events/LevelEvents.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

BaseLevelManager::BaseLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper, LevelId currentLevel)
    : WindowsHelper(std::move(windowsHelper)), CurrentLevelId(std::move(currentLevel)) {
    QL::EventManager::Subscribe<UpdateProgress>(this, {this, &BaseLevelManager::OnUpdateProgress});
}

BaseLevelManager::~BaseLevelManager() {
    BaseLevelManager::DeInit();
}

void BaseLevelManager::DeInit() {
    QL::EventManager::Unsubscribe<UpdateProgress>({this, &BaseLevelManager::OnUpdateProgress});
}

void BaseLevelManager::OnUpdateProgress(const UpdateProgress& event) {
    CurrentLevelId = event.NextLevel;
}

std::shared_ptr<const LevelInfo> BaseLevelManager::GetLevelInfoById(const LevelId& levelId) const {
    return GameState::Instance().BalanceController->GetLevelInfoById(levelId);
}

std::shared_ptr<const Rerorod::KitchenBalance> BaseLevelManager::KitchenBalance() const {
    return GameState::Instance().KitchenController->TryGetKitchenConfig(CurrentLevelId);
}

bool BaseLevelManager::CanStartLevel(const LevelId& level) const {
    return GameState::Instance().LevelController->CanStartLevel(level);
}

void BaseLevelManager::StartLevel(const LevelStartParams& parameters) {
    GameState::Instance().LevelController->StartLevel(parameters);
}

void BaseLevelManager::ReplayLevel(const std::vector<BoosterType>& activeBoosters,
                                   const std::vector<BoosterType>& recommendedBoosters) {
    StartLevel({CurrentLevelId, activeBoosters, recommendedBoosters, true});
}

void BaseLevelManager::ExitLevel() {
    GameState::Instance().LevelController->ReturnFromLevel();
}

void BaseLevelManager::OnLevelFailed() {
    WindowsHelper->ShowWindowOnLevelFail();
}

void BaseLevelManager::ShowStartLevelWindowWithRecommendation(BoosterType booster) {
    WindowsHelper->TryShowStartLevelWindowWithRecommendation(booster);
}

}  // namespace Rerorod
