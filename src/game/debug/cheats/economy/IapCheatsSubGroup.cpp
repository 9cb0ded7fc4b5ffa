/*
 * Shows the name of the current payment controller and the currency code, with a button that flips
 * the simulated RuStore country. Caption and click read the same flag, so the caption tells the
 * present state and not what a click will bring.
 */
#include "game/debug/cheats/economy/IapCheatsSubGroup.h"

#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

IapCheatsSubGroup::IapCheatsSubGroup() {
    AddLabel(
        [] { return "IapController: '" + State().PurchasesController->CurrentIapControllerName() + "'"; });
    AddLabel([] { return "CurrencyCode: '" + State().PurchasesController->GetIsoCurrencyCode() + "'"; });
    const auto isSimulated = PurchasesController::SimulateRuStoreCountry;
    AddButton([=] { return Format("Simulate RuStoreCountry: {0}", isSimulated() ? "Enabled" : "Disabled"); },
              [=] { State().PurchasesController->SetSimulateRuStoreCountry(!isSimulated()); });
}

}  // namespace Rerorod
