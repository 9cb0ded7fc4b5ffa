#pragma once

#include <deque>
#include <string>

#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

struct CoinsDeliveryFinished;
struct ComboStepChanged;
struct LevelTargetProgressChanged;
struct OrderCompleteOrderItem;
class TextWrapper;
struct VisitorAllItemsCompleted;

/// Writes "120/300", each number in a colour of its own.
class BaseGoalUI : public Engine::Component {
public:
    /// Six hex digits each.
    std::string CurrentAmountTextColor;
    std::string GoalAmountTextColor;
    Engine::Ref<Rerorod::TextWrapper> TextWrapper;

    int32_t Goal() const { return _goal; }
    void SetGoal(int32_t goal);
    /// Seen when the text is written next.
    int32_t CurrentProgress = 0;

    void Validate() override;

protected:
    void UpdateText();

private:
    int32_t _goal = 0;
};

/// How far a kitchen level's target is reached. Where that is an amount of coins, what is earned waits in a
/// queue, and is counted up when its coins have flown in; dishes and likes count at once.
class GoalUI : public BaseGoalUI {
public:
    float CoinsAnimationDuration = 0;
    /// Whether it announces the target's progress as KitchenProgressChanged.
    bool FireEvents = true;

    void AddCoinsToQueue(int32_t coins);
    void OnCreate() override;

private:
    void OnVisitorServed(const VisitorAllItemsCompleted& event);
    void OnComboStep(const ComboStepChanged& event);
    void OnOrderItemCompleted(const OrderCompleteOrderItem& event);
    void OnTargetProgress(const LevelTargetProgressChanged& event);
    void OnCoinsDelivered(const CoinsDeliveryFinished& event);

    std::deque<int32_t> _queue;
    int32_t _deliveredMoney = 0;
    Engine::Tween _countUp;
};

/// The same numbers at the end of the level, sliding into the win window.
class WinWindowGoalUI : public BaseGoalUI {
public:
    static constexpr float TweenDuration = 0.5f;  // seconds

    /// From its place to where it comes from.
    Engine::Vector2 MoveDirectionVector;

    void Setup();
    void OnCreate() override;

private:
    Engine::Vector2 _home;
    Engine::Tween _slide;
};

}  // namespace Rerorod
