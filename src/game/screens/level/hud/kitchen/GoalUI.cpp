/*
 * Shows progress and goal as one coloured text, during a level and in the win window. With a money
 * target, game events queue the earned amounts, and each delivery event takes one amount out and
 * counts the text up by it. With other targets the progress event rewrites the text directly. The
 * queue and the delivered total must move together, or the number on screen no longer matches the
 * coins that landed.
 */
#include "game/screens/level/hud/kitchen/GoalUI.h"

#include "engine/motion/TransformTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/enums/LevelEnums.h"
#include "game/basics/motion/TweenHelper.h"
#include "game/common_ui/TextWrapper.h"
#include "game/core/state/GameState.h"
#include "game/events/KitchenEvents.h"
#include "game/events/LevelEvents.h"
#include "game/screens/level/KitchenRules.h"
#include "game/screens/level/LevelProcessManager.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(BaseGoalUI, "Rerorod.Kitchen.UI.BaseGoalUI") {
    type.base<Engine::Component>();
    type.member("CurrentAmountTextColor", &BaseGoalUI::CurrentAmountTextColor);
    type.member("GoalAmountTextColor", &BaseGoalUI::GoalAmountTextColor);
    type.member("TextWrapper", &BaseGoalUI::TextWrapper);
}

DESCRIBE(GoalUI, "Rerorod.Kitchen.UI.GoalUI") {
    type.base<BaseGoalUI>();
    type.member("CoinsAnimationDuration", &GoalUI::CoinsAnimationDuration);
    type.member("FireEvents", &GoalUI::FireEvents);
}

DESCRIBE(WinWindowGoalUI, "Rerorod.Kitchen.UI.WinWindowGoalUI") {
    type.base<BaseGoalUI>();
    type.member("MoveDirectionVector", &WinWindowGoalUI::MoveDirectionVector);
}

void BaseGoalUI::Validate() {
    if (!TextWrapper)
        TextWrapper = Owner().GetComponentInChildren<Rerorod::TextWrapper>(Engine::Inactive::Include);
}

void BaseGoalUI::SetGoal(int32_t goal) {
    _goal = goal;
    UpdateText();
}

void BaseGoalUI::UpdateText() {
    // The '#' is added here, so the colour fields hold the digits alone. The slash takes the
    // goal's colour.
    TextWrapper->SetupText(Runtime::Format("<color=#{0}>{1}</color><color=#{2}>/{3}</color>",
                                           CurrentAmountTextColor, CurrentProgress, GoalAmountTextColor,
                                           _goal));
}

void GoalUI::OnCreate() {
    QL::EventManager::Subscribe<VisitorAllItemsCompleted>(this, {this, &GoalUI::OnVisitorServed});
    QL::EventManager::Subscribe<ComboStepChanged>(this, {this, &GoalUI::OnComboStep});
    QL::EventManager::Subscribe<OrderCompleteOrderItem>(this, {this, &GoalUI::OnOrderItemCompleted});
    QL::EventManager::Subscribe<LevelTargetProgressChanged>(this, {this, &GoalUI::OnTargetProgress});
    QL::EventManager::Subscribe<CoinsDeliveryFinished>(this, {this, &GoalUI::OnCoinsDelivered});
}

static bool IsTargetMoney() {
    // Without a session or a target handler the target counts as money, so coins are still queued
    // then.
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    return !session || !session->LevelTargetHandler || session->LevelTargetHandler->CountsMoney();
}

void GoalUI::AddCoinsToQueue(int32_t coins) {
    // Each entry uses up one delivery, so a zero in the queue would make the amounts behind it
    // show one delivery late.
    if (coins > 0 && IsTargetMoney()) _queue.push_back(coins);
}

void GoalUI::OnVisitorServed(const VisitorAllItemsCompleted& event) {
    // Each heart counts as one coin: 3 hearts queue 3.
    AddCoinsToQueue(event.ActiveHearts);
}

void GoalUI::OnComboStep(const ComboStepChanged& event) {
    AddCoinsToQueue(event.Money);
}

void GoalUI::OnOrderItemCompleted(const OrderCompleteOrderItem& event) {
    if (!GameState::TryGetManager<LevelProcessManager>()) return;
    const auto [price, bonus] = LevelProcessManager::CalculateMoneyForFoods(event.Foods);
    AddCoinsToQueue(price + bonus);
}

void GoalUI::OnTargetProgress(const LevelTargetProgressChanged& event) {
    CurrentProgress = event.Progress;
    // With a money target the text waits for the coins to land.
    if (!IsTargetMoney()) UpdateText();
    if (FireEvents) QL::EventManager::Fire(KitchenProgressChanged{});
}

void GoalUI::OnCoinsDelivered(const CoinsDeliveryFinished&) {
    if (_queue.empty()) return;
    // The count starts from the last total, not from the number a running count has reached. With
    // 5 and 20 queued, the first delivery counts 0 to 5 and the second 5 to 25, even if it comes
    // early.
    const int32_t from = _deliveredMoney;
    _deliveredMoney += _queue.front();
    _queue.pop_front();
    const auto show = [this](int32_t progress) {
        CurrentProgress = progress;
        UpdateText();
    };
    TweenHelper::ResetSequence(_countUp);
    _countUp = Engine::TweenTo<int32_t>(
        this, [from] { return from; }, show, _deliveredMoney, CoinsAnimationDuration);
}

void WinWindowGoalUI::OnCreate() {
    _home = Owner().Transform.AnchoredPosition;
}

void WinWindowGoalUI::Setup() {
    const auto session = GameState::TryGetManager<LevelProcessManager>();
    if (const auto goal = session ? session->LevelTargetHandler : nullptr; goal && goal->CountsMoney()) {
        // Progress is set first because SetGoal writes the text.
        CurrentProgress = goal->CurLevelTargetProgress();
        SetGoal(goal->CurLevelTarget());
    }
    TweenHelper::ResetSequence(_slide);
    // Starting from the stored place, not the present one, lets Setup run again without drifting.
    // OnCreate has to store it before.
    Owner().Transform.AnchoredPosition = _home + MoveDirectionVector;
    _slide = Engine::MoveTo(Owner(), _home, TweenDuration, Engine::Space::Anchored);
}

}  // namespace Rerorod
