#include "game/kitchen/rules/LevelTypeHandlers.h"

#include <algorithm>
#include <utility>

#include "game/basics/RerorodLogTag.h"
#include "game/config/boosters/BalanceInfo.h"
#include "game/core/sound/SoundHelper.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/kitchen/visitors/VisitorOrderController.h"
#include "game/kitchen/visitors/VisitorsManager.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/EventManager.h"
#include "ql/core/Log.h"
#include "runtime/Format.h"

namespace Rerorod {

template <class LastChance>
static void OnLimitReached() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (!session) return;
    if (session->IsCompleteLevelTarget())
        session->StartCompleteLevel();
    else
        QL::EventManager::Fire(LastChance{});
}

void CombinedLevelTypeHandler::DeInit() {
    for (const auto& handler : _handlers) handler->DeInit();
}

void CombinedLevelTypeHandler::FrameUpdate() {
    for (const auto& handler : _handlers) handler->FrameUpdate();
}

void CombinedLevelTypeHandler::FireStatus() {
    for (const auto& handler : _handlers) handler->FireStatus();
}

bool CombinedLevelTypeHandler::IsLevelActive() const {
    return std::ranges::all_of(_handlers, &BaseLevelTypeHandler::IsLevelActive);
}

bool CombinedLevelTypeHandler::HasTimeLimit() const {
    return GetHandler<TimeLevelTypeHandler>() != nullptr;
}

void CombinedLevelTypeHandler::UpdateTimer(float seconds) {
    if (auto* clock = GetHandler<TimeLevelTypeHandler>()) clock->UpdateTimer(seconds);
}

void CombinedLevelTypeHandler::LoseByTarget() {
    LoseByTarget<BaseLevelTypeHandler>();
}

void CombinedLevelTypeHandler::LoseBy(BaseLevelTypeHandler* handler, const std::type_info& type) {
    if (handler) return handler->LoseByTarget();
    QL::Log::TraceErrorFormat(RerorodLogTag::Gameplay, "LoseByTarget: Can't get handler of type {0}",
                              Runtime::ShortTypeName(type));
}

TimeLevelTypeHandler::TimeLevelTypeHandler(float levelTime, float visitorsBlockTime)
    : _levelTimer(levelTime), _spawnVisitorsBlockTime(visitorsBlockTime) {
    FireTimerStatus();
}

void TimeLevelTypeHandler::DeInit() {
    _levelTimer.reset();
    StopClockSound();
}

void TimeLevelTypeHandler::UpdateTimer(float seconds) {
    _levelTimer.emplace(seconds);
    if (seconds > 0) _isLevelActive = true;
}

float TimeLevelTypeHandler::FireTimerStatus() {
    if (!_levelTimer) return 0;
    const float left = SecondsLeft();
    QL::EventManager::Fire(LevelTypeProgress{LevelType::Time, std::to_string(static_cast<int32_t>(left)),
                                             left < 11, left < 5, _levelTimer->Interval, left});
    return left;
}

void TimeLevelTypeHandler::FrameUpdate() {
    if (!_levelTimer) return;
    const float left = FireTimerStatus();
    const auto visitors = GameState::TryGetManager<VisitorsManager>();
    if (visitors && visitors->SpawnActive() && left < _spawnVisitorsBlockTime) visitors->StopSpawnVisitor();

    const bool isTicking = _isLevelActive && IsLevelBeingPlayed();
    if (isTicking && left > 0 && left <= StartClockSound)
        PlayClockSound();
    else
        StopClockSound();
    if (!isTicking || !_levelTimer->Tick(GameState::Instance().PauseController->CurDeltaTime())) return;

    _isLevelActive = false;
    UpdateTimer(0);
    FireStatus();
    OnLimitReached<LevelAttemptTimeLeft>();
}

static SoundId ClockSound() {
    return {"Clock", "Common"};
}

void TimeLevelTypeHandler::PlayClockSound() {
    if (!std::exchange(_clockSoundPlaying, true)) SoundHelper::PlayByIdInPool(ClockSound(), true);
}

void TimeLevelTypeHandler::StopClockSound() {
    if (std::exchange(_clockSoundPlaying, false)) SoundHelper::StopByIdInPool(ClockSound(), 0);
}

AdditionalTimeBoosterInfo TimeLevelTypeHandler::BoosterInfo() {
    return GameState::Instance().DefsController->BalanceInfo()->BoosterParams.AdditionalTimeBoosterInfo;
}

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
    if (event.VisitorOrderController->IsSpecial() || ++_visitorsSpawnedAndUnserved < _visitorsRemaining)
        return;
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
    OnLimitReached<LevelAttemptVisitorsLeft>();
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
