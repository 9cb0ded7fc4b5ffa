/*
 * Changes the balances kept in the state. Adding, spending and setting meet in Store, which writes
 * the balance, asks for a save and then fires the event, so listeners already read the new value.
 */
#include "game/core/rewards/CurrencyController.h"

#include "game/core/rewards/CurrencyControllerState.h"
#include "game/core/state/GameState.h"
#include "game/events/ResourceEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Numbers.h"

namespace Rerorod {

CurrencyController::CurrencyController(GameState& owner) : StateController(owner) {}
CurrencyController::~CurrencyController() = default;

const Runtime::OrderedMap<CurrencyType, int32_t>& CurrencyController::Currencies() const {
    return _state->Currencies;
}

int32_t CurrencyController::GetCurrencyValue(CurrencyType type) const {
    return _state->Currencies.Get(type);
}

void CurrencyController::AddCurrency(CurrencyType type, int32_t value, const std::string& source) {
    if (type == CurrencyType::Unknown) return;
    // Stops at the limit of int32_t instead of wrapping round to a negative balance.
    Store(type, Runtime::SaturatingAdd(GetCurrencyValue(type), value), value, source);
}

void CurrencyController::SpendCurrency(CurrencyType type, int32_t value, const std::string& source) {
    if (type == CurrencyType::Unknown) return;
    // Spending 30 of 50 leaves 20; spending 50 of 30 leaves 0 rather than a debt of 20.
    Store(type, IsEnough(type, value) ? GetCurrencyValue(type) - value : 0, -value, source);
}

void CurrencyController::SetCurrency(CurrencyType type, int32_t value, const std::string& source) {
    Store(type, value, value, source);
}

void CurrencyController::Store(CurrencyType type, int32_t value, int32_t changeAmount,
                               const std::string& source) {
    _state->Currencies.Set(type, value);
    Owner.Save(true);
    QL::EventManager::Fire(CurrencyChanged{type, value, changeAmount, source});
}

bool CurrencyController::IsMigrated050() const {
    return _state->IsMigrated050;
}

void CurrencyController::ResetMigration050() {
    // Just clears the mark and saves; the balances stay as they are and no event is fired.
    _state->IsMigrated050 = false;
    Owner.Save(false);
}

}  // namespace Rerorod
