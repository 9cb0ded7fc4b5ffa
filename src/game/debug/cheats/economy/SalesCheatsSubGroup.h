#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

struct SaleState;

/// Tells which sales run, and what those wait for that cannot be seen yet.
class SalesCheatsSubGroup final : public CheatsGroup {
public:
    SalesCheatsSubGroup();

private:
    static std::string LogAllSalesState();
    static std::string GetSaleStatus(const SaleState& sale);
};

}  // namespace Rerorod
