#include "game/screens/level/LevelManager.h"

#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/KitchenController.h"
#include "game/core/levels/LevelParamsManager.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/PlayedLevel.h"

namespace Rerorod {

PlayedLevelManager::PlayedLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper,
                                       const LevelId& currentLevel)
    : BaseLevelManager(std::move(windowsHelper), currentLevel) {
    GameState::Instance().BoostersController->UpdateUnlocks();
}

void PlayedLevelManager::OnUpdateProgress(const UpdateProgress& event) {
    PreviousLevelId = CurrentLevelId;
    BaseLevelManager::OnUpdateProgress(event);
}

LevelManager::LevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper, const LevelId& currentLevel)
    : PlayedLevelManager(std::move(windowsHelper), currentLevel) {
    Name = "LevelManager";
}

int32_t LevelManager::VisitorsAmount() const {
    const auto overrides = GameState::TryGetManager<LevelParamsManager>();
    if (overrides && overrides->Orders) return static_cast<int32_t>(overrides->Orders->size());
    const auto level = CurrentLevelInfo();
    return level ? static_cast<int32_t>(level->Orders.size()) : 0;
}

bool LevelManager::TipsEnabledByLevel() const {
    const auto level = CurrentLevelInfo();
    return level && level->IsTipsEnabled();
}

bool LevelManager::IsImprovedDishLogicEnabled() const {
    return GameState::Instance().KitchenController->IsNeedToCheckAddonsInOrder(CurrentLevelId);
}

CrosswordsLevelManager::CrosswordsLevelManager(std::shared_ptr<CommonWindowsHelper> windowsHelper,
                                               const LevelId& currentLevel)
    : PlayedLevelManager(std::move(windowsHelper), currentLevel) {
    Name = "CrosswordsLevelManager";
}

std::shared_ptr<const CrosswordsLevelInfo> CrosswordsLevelManager::GetLevelInfoById(
    const LevelId& levelId) const {
    return GameState::Instance().BalanceController->GetCrosswordsLevelInfoById(levelId);
}

DifficultyGrade CurrentLevelDifficulty() {
    const auto manager = GameState::TryGetManager<BaseLevelManager>();
    return manager ? PlayedLevel::Of(manager->CurrentLevelId).Difficulty() : DifficultyGrade::Normal;
}

}  // namespace Rerorod
