#include "game/kitchen/rules/VisitorsLevelTypeHandler.h"

#include <algorithm>
#include <utility>

#include "game/config/boosters/BalanceInfo.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/visitors/VisitorOrderController.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Format.h"

namespace Rerorod {

AdditionalVisitorsBoosterInfo VisitorsLevelTypeHandler::BoosterInfo() {
    return GameState::Instance().DefsController->BalanceInfo()->BoosterParams.AdditionalVisitorsBoosterInfo;
}

VisitorsLevelTypeHandler::VisitorsLevelTypeHandler(int32_t visitorsAmount)
    : _initAmount(visitorsAmount), _visitorsRemaining(visitorsAmount) {
    QL::EventManager::Subscribe<BoosterAdditionalVisitors>(
        this, {this, &VisitorsLevelTypeHandler::OnAdditionalVisitors});
    QL::EventManager::Subscribe<VisitorSpawned>(this, {this, &VisitorsLevelTypeHandler::OnVisitorSpawned});
    QL::EventManager::Subscribe<OrderCompleted>(this, {this, &VisitorsLevelTypeHandler::OnOrderCompleted});
    VisitorsLevelTypeHandler::FireStatus();
}

void VisitorsLevelTypeHandler::DeInit() {
    QL::EventManager::Unsubscribe<BoosterAdditionalVisitors>(
        {this, &VisitorsLevelTypeHandler::OnAdditionalVisitors});
    QL::EventManager::Unsubscribe<VisitorSpawned>({this, &VisitorsLevelTypeHandler::OnVisitorSpawned});
    QL::EventManager::Unsubscribe<OrderCompleted>({this, &VisitorsLevelTypeHandler::OnOrderCompleted});
    QL::EventManager::Unsubscribe<VisitorLastVisitorLeft>(
        {this, &VisitorsLevelTypeHandler::OnLastVisitorLeft});
}

std::string VisitorsLevelTypeHandler::FormTextForVisitorView() const {
    return Runtime::Format("<color=#695ce2>{0}</color>", _visitorsRemaining);
}

void VisitorsLevelTypeHandler::FireStatus() {
    const int32_t left = _visitorsRemaining = std::max(_visitorsRemaining, 0);
    QL::EventManager::Fire(LevelTypeProgress{LevelType::Visitors, FormTextForVisitorView(), left < 4,
                                             left < 1, static_cast<float>(_initAmount),
                                             static_cast<float>(left)});
}

void VisitorsLevelTypeHandler::OnVisitorSpawned(const VisitorSpawned& event) {
    if (event.VisitorOrderController->IsSpecial()) return;
    ++_visitorsSpawnedAndUnserved;
    GoOn();
}

/// With the last visitor the door closes, and the level lasts until all have left.
void VisitorsLevelTypeHandler::GoOn() {
    if (_visitorsSpawnedAndUnserved < _visitorsRemaining) return;
    QL::EventManager::Subscribe<VisitorLastVisitorLeft>(this,
                                                        {this, &VisitorsLevelTypeHandler::OnLastVisitorLeft});
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) visitors->StopSpawnVisitor();
}

void VisitorsLevelTypeHandler::OnOrderCompleted(const OrderCompleted& event) {
    if (event.VisitorOrderController->IsSpecial()) return;
    --_visitorsSpawnedAndUnserved;
    --_visitorsRemaining;
    FireStatus();
}

void VisitorsLevelTypeHandler::OnLastVisitorLeft(const VisitorLastVisitorLeft&) {
    QL::EventManager::Unsubscribe<VisitorLastVisitorLeft>(
        {this, &VisitorsLevelTypeHandler::OnLastVisitorLeft});
    if (SettleAtLimit()) QL::EventManager::Fire(LevelAttemptVisitorsLeft{});
}

void VisitorsLevelTypeHandler::LoseByTarget() {
    _visitorsRemaining = 0;
    if (const auto visitors = GameState::TryGetManager<VisitorsManager>()) {
        visitors->StopSpawnVisitor();
        visitors->FinishVisitors();
    }
    OnLastVisitorLeft({});
}

void VisitorsLevelTypeHandler::OnAdditionalVisitors(const BoosterAdditionalVisitors&) {
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    if (!visitors) return;
    // They are counted as they come, so the number must be there before them.
    const int32_t before =
        std::exchange(_visitorsRemaining, VisitorsManager::GetNeededVisitorsAmountForBooster(BoosterDishes));
    if (visitors->TryGenerateRandomVisitors(BoosterDishes))
        FireStatus();
    else
        _visitorsRemaining = before;
}

}  // namespace Rerorod
