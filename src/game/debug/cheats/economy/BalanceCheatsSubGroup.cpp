/*
 * Sets the soft currency to a typed amount, or changes it by fixed steps, marking each change with
 * the same source.
 */
#include "game/debug/cheats/economy/BalanceCheatsSubGroup.h"

#include "game/basics/enums/RewardEnums.h"
#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

BalanceCheatsSubGroup::BalanceCheatsSubGroup() {
    constexpr int32_t steps[] = {100, 1000, 10'000};
    AddIntegerField(
        "set money", {0, MaxAmount},
        [](int32_t coins) {
            State().CurrencyController->SetCurrency(CurrencyType::Soft, coins, CurrencySource);
        },
        "0");
    // Two loops give six buttons, +100, +1000 and +10000 before their negatives. The step is
    // captured by value, since the loop variable is gone when a button is clicked.
    for (const int32_t step : steps)
        AddButton(Format("+{0}", step), [step] {
            State().CurrencyController->AddCurrency(CurrencyType::Soft, step, CurrencySource);
        });
    for (const int32_t step : steps)
        AddButton(Format("-{0}", step), [step] {
            State().CurrencyController->SpendCurrency(CurrencyType::Soft, step, CurrencySource);
        });
}

}  // namespace Rerorod
