#pragma once

#include <functional>
#include <memory>

#include "game/config/rewards/RewardItemInfo.h"

/// What a cooking level earns. Each of these listens from its making until DeInit or its end, and only adds
/// up.
namespace Rerorod {

struct ComboStepChanged;
struct OrderCompleteOrderItem;
struct VisitorItemCompleted;
struct VisitorLikeReceived;
struct VisitorTimerFinished;

class KitchenIncomeHandler {
public:
    /// Without one the level is always active.
    using LevelActiveCheck = std::function<bool()>;

    KitchenIncomeHandler(const KitchenIncomeHandler&) = delete;
    bool IsLevelActive() const { return !_isLevelActive || _isLevelActive(); }

protected:
    explicit KitchenIncomeHandler(LevelActiveCheck isLevelActive)
        : _isLevelActive(std::move(isLevelActive)) {}
    ~KitchenIncomeHandler() = default;

private:
    const LevelActiveCheck _isLevelActive;
};

class ComboScoreHandler : public KitchenIncomeHandler {
public:
    explicit ComboScoreHandler(LevelActiveCheck isLevelActive = {});
    ~ComboScoreHandler() { DeInit(); }

    int32_t Score = 0;

    /// Only raises it.
    void DebugSetupComboScore(int32_t comboScore) { Score = std::max(Score, comboScore); }
    void DeInit();

private:
    void OnComboStep(const ComboStepChanged& step);
};

class ServedDishHandler : public KitchenIncomeHandler {
public:
    explicit ServedDishHandler(LevelActiveCheck isLevelActive = {});
    ~ServedDishHandler() { DeInit(); }

    int32_t ServedDishes = 0;

    void DeInit();

private:
    void OnOrderItem(const OrderCompleteOrderItem&);
};

class ServedVisitorsHandler : public KitchenIncomeHandler {
public:
    explicit ServedVisitorsHandler(LevelActiveCheck isLevelActive = {});
    ~ServedVisitorsHandler() { DeInit(); }

    int32_t ServedVisitors = 0;
    int32_t LostVisitors = 0;
    int32_t TotalHearts = 0;  // that visitors had left when their last dish came

    /// Only raises them.
    void DebugSetupTotalHearts(int32_t totalHearts) { TotalHearts = std::max(TotalHearts, totalHearts); }
    void DeInit();

private:
    void OnItemCompleted(const VisitorItemCompleted& item);
    void OnTimerFinished(const VisitorTimerFinished&) { ++LostVisitors; }
};

class SoftCurrencyHandler : public KitchenIncomeHandler {
public:
    explicit SoftCurrencyHandler(LevelActiveCheck isLevelActive = {});
    ~SoftCurrencyHandler() { DeInit(); }

    /// Its value is the sum of the four below.
    const std::shared_ptr<RewardItemInfo> SoftCurrencyReward = std::make_shared<RewardItemInfo>();
    int32_t FoodMoney = 0;
    int32_t BoosterMoney = 0;
    int32_t TotalComboMoney = 0;
    int32_t TotalTips = 0;

    void DeInit();

private:
    void OnComboStep(const ComboStepChanged& step);
    void OnOrderItem(const OrderCompleteOrderItem& dish);
    void OnLike(const VisitorLikeReceived&) { Earn(TotalTips, 1); }
    void Earn(int32_t& source, int32_t money);
};

}  // namespace Rerorod
