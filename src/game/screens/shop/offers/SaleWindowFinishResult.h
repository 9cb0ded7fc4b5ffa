/*
 * Pairs the way a sale window closed with a fail reason, and starts as None and Unknown until a
 * close fills it in.
 */
#pragma once

#include "game/basics/enums/PurchaseEnums.h"

namespace Rerorod {

enum class SaleWindowCloseReason : int32_t {
    None,
    Failed,
    ClosedByCloseButton,
    BoughtAdSale,
    BoughtIapSale,
    BoughtHardSale,
    BoughtFreeSale
};

struct SaleWindowFinishResult {
    SaleWindowCloseReason Reason = SaleWindowCloseReason::None;
    PurchaseFailReason FailReason = PurchaseFailReason::Unknown;
};

}  // namespace Rerorod
