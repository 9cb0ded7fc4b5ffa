#pragma once

#include <string>

#include "engine/math/Color.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/TextWrapper.h"

namespace Rerorod {

struct BoosterAmountChanged;

/// How many of a booster the player has: "x3". It follows the amount for its whole life, also while hidden.
class BoosterAmountView : public TextWrapper {
public:
    BoosterType Type = BoosterType::None;

    void InitView(BoosterType boosterType);
    int32_t Amount() const { return _amount; }
    void SetAmount(int32_t amount);
    virtual std::string AmountToString(int32_t amount) const;

    void OnCreate() override;

private:
    void OnAmountChanged(const BoosterAmountChanged& event);

    int32_t _amount = 0;
    bool _isEndless = false;
};

/// The same in words: "You have: 3".
class FullBoosterAmountView : public BoosterAmountView {
public:
    /// Whether the number stands out in a colour of its own.
    bool UseAmountColor = false;
    Engine::Color AmountColor;
    Engine::Color TextColor;

    std::string AmountToString(int32_t amount) const override;
};

}  // namespace Rerorod
