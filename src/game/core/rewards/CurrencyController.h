#pragma once

#include <string>

#include "game/basics/enums/RewardEnums.h"
#include "game/core/state/StateController.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

struct CurrencyControllerState;

/// The player's wallet: coins and trophies. Every change is saved at once, and then announced with
/// CurrencyChanged. Whether the player can afford something is for the caller to ask first.
class CurrencyController : public StateController<CurrencyControllerState> {
public:
    explicit CurrencyController(GameState& owner);
    ~CurrencyController() override;

    const Runtime::OrderedMap<CurrencyType, int32_t>& Currencies() const;
    int32_t GetCurrencyValue(CurrencyType type) const;
    bool IsEnough(CurrencyType type, int32_t value) const { return GetCurrencyValue(type) >= value; }

    void AddCurrency(CurrencyType type, int32_t value, const std::string& source);
    /// Takes no more than there is.
    void SpendCurrency(CurrencyType type, int32_t value, const std::string& source);
    void SetCurrency(CurrencyType type, int32_t value, const std::string& source);

    bool IsMigrated050() const;
    void ResetMigration050();

private:
    void Store(CurrencyType type, int32_t value, int32_t changeAmount, const std::string& source);
};

}  // namespace Rerorod
