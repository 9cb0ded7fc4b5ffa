/*
 * Builds one text report over the active sales of the PurchasesController and hands the function
 * that makes it to a label. LogAllSalesState writes a block for each sale and asks GetSaleStatus
 * for the block's last line.
 */
#include "game/debug/cheats/economy/SalesCheatsSubGroup.h"

#include "game/config/shop/PurchaseInfo.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "runtime/Format.h"

namespace Rerorod {

using Runtime::Format;

SalesCheatsSubGroup::SalesCheatsSubGroup() {
    AddLabel(LogAllSalesState);
}

std::string SalesCheatsSubGroup::LogAllSalesState() {
    std::string report = "Active sales status\n";
    for (const SaleState& sale : State().PurchasesController->ActiveSalesStates()) {
        report += Format("Name: {0}\nActivation time: {1} Show time: {2}\nStatus: {3}\n", sale.Name,
                         sale.StartDate, sale.SaleShownDate, GetSaleStatus(sale));
    }
    return report;
}

std::string SalesCheatsSubGroup::GetSaleStatus(const SaleState& sale) {
    const PurchasesController& purchases = *State().PurchasesController;
    // MinValue marks a sale that has not been shown yet. Any other date means it is on view, so
    // the time left is told and no trigger is looked up.
    if (sale.SaleShownDate != Runtime::DateTime::MinValue())
        return Format("visible. Left time: {0}", purchases.GetLeftSaleTime(sale.Name).PrettyAuto());
    // There may be no info under the sale's name; None is then printed as the trigger.
    const auto info = purchases.GetSaleInfo(sale.Name);
    return Format("waiting for show trigger {0}", info ? info->ShowTrigger : SaleShowTrigger::None);
}

}  // namespace Rerorod
