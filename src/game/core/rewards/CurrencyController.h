#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/StateController.h"

namespace Rerorod {

struct CurrencyControllerState;

class CurrencyController : public StateController<CurrencyControllerState> {
public:
    explicit CurrencyController(GameState& owner);
    ~CurrencyController() override;

    int32_t GetCurrencyValue(CurrencyType type) const;
};

}  // namespace Rerorod
