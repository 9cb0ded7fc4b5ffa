/*
 * Answers the session's questions about a kitchen's targets, visitors and income by passing them
 * on to the handlers that a kitchen puts into the public fields. Each handler may be missing, as
 * in a level of words, so every access checks its pointer first; numbers then read as zero and
 * calls do nothing. The per-frame update and the teardown of these handlers go through here too.
 */
#include "game/config/kitchen/UpgradesInfo.h"
#include "game/core/state/GameState.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/LevelProcessManager.h"
#include "game/screens/level/income/KitchenIncomeHandlers.h"
#include "game/screens/room/upgrades/UpgradeManager.h"

namespace Rerorod {

int32_t LevelProcessManager::CurLevelTarget() const {
    return LevelTargetHandler ? LevelTargetHandler->CurLevelTarget() : 0;
}

int32_t LevelProcessManager::CurLevelTargetProgress() const {
    return LevelTargetHandler ? LevelTargetHandler->CurLevelTargetProgress() : 0;
}

int32_t LevelProcessManager::ServedVisitorsCount() const {
    return ServedVisitorsHandler ? ServedVisitorsHandler->ServedVisitors : 0;
}

int32_t LevelProcessManager::LeftVisitorsCount() const {
    return ServedVisitorsHandler ? ServedVisitorsHandler->LostVisitors : 0;
}

int32_t LevelProcessManager::TotalHearts() const {
    return ServedVisitorsHandler ? ServedVisitorsHandler->TotalHearts : 0;
}

int32_t LevelProcessManager::TotalComboMoney() const {
    return SoftCurrencyHandler ? SoftCurrencyHandler->TotalComboMoney : 0;
}

int32_t LevelProcessManager::TotalTips() const {
    return SoftCurrencyHandler ? SoftCurrencyHandler->TotalTips : 0;
}

int32_t LevelProcessManager::FoodIncome() const {
    return SoftCurrencyHandler ? SoftCurrencyHandler->FoodMoney : 0;
}

int32_t LevelProcessManager::BoosterMoney() const {
    return SoftCurrencyHandler ? SoftCurrencyHandler->BoosterMoney : 0;
}

int32_t LevelProcessManager::ComboScore() const {
    return ComboScoreHandler ? ComboScoreHandler->Score : 0;
}

bool LevelProcessManager::IsCompleteLevelTarget() const {
    return LevelTargetHandler && LevelTargetHandler->IsCompleteLevelTarget();
}

// Adds up the prices of the foods' current upgrade steps. A food that stands in the list twice
// counts twice, and one without a step adds nothing: steps priced 5 and 8 and a third food without
// one give {13, 0}. Without an UpgradeManager the sum is 0.
std::pair<int32_t, int32_t> LevelProcessManager::CalculateMoneyForFoods(const std::vector<FoodModel>& foods) {
    const auto upgrades = GameState::TryGetManager<UpgradeManager>();
    int32_t money = 0;
    for (const FoodModel& food : foods) {
        if (const auto step = upgrades ? upgrades->GetCurrentUpgradeLevelInfo(food) : nullptr)
            money += step->FoodPrice;
    }
    return {money, 0};
}

// A pause merely skips the frame update, so the other calls to the handler, such as FireStatus or
// UpdateTimer, still reach it meanwhile.
void LevelProcessManager::UpdateLimits() {
    if (CurLevelTypeHandler && !_areLimitsPaused) CurLevelTypeHandler->FrameUpdate();
}

// The pointers stay set here, so the counters can still be asked for afterwards.
void LevelProcessManager::DeInitKitchenHandlers() {
    if (CurLevelTypeHandler) CurLevelTypeHandler->DeInit();
    if (LevelTargetHandler) LevelTargetHandler->DeInit();
    if (SoftCurrencyHandler) SoftCurrencyHandler->DeInit();
    if (ServedVisitorsHandler) ServedVisitorsHandler->DeInit();
    if (ComboScoreHandler) ComboScoreHandler->DeInit();
}

void LevelProcessManager::UpdateTypeProgress() {
    if (CurLevelTypeHandler) CurLevelTypeHandler->FireStatus();
}

void LevelProcessManager::CheatLoseByTarget() {
    if (CurLevelTypeHandler) CurLevelTypeHandler->LoseByTarget();
}

void LevelProcessManager::CheatSetupLevelTime(float seconds) {
    if (CurLevelTypeHandler) CurLevelTypeHandler->UpdateTimer(seconds);
}

}  // namespace Rerorod
