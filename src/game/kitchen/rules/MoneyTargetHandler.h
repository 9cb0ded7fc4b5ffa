#pragma once

#include <cstdint>

#include "game/kitchen/rules/BaseLevelTargetHandler.h"

namespace Rerorod {

struct ComboStepChanged;
struct OrderCompleteOrderItem;
struct VisitorLikeReceived;

/// A level's target that counts what dishes and combos pay, and a coin for each heart.
class MoneyTargetHandler final : public BaseLevelTargetHandler {
public:
    explicit MoneyTargetHandler(int32_t target, LevelActiveCheck activeCheck = {});
    ~MoneyTargetHandler() override { DeInit(); }
    bool CountsMoney() const override { return true; }
    void DeInit() override;

private:
    void OnDish(const OrderCompleteOrderItem& dish);
    void OnComboStep(const ComboStepChanged& step);
    void OnLike(const VisitorLikeReceived&) { AddProgress(1); }
};

}  // namespace Rerorod
