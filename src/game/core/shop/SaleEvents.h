#pragma once

#include <string>

namespace Rerorod {

struct SaleStarted {
    std::string SaleName;
    std::string GroupId;  // may be empty
};

/// A sale that waited for its trigger can be seen now.
struct SaleShown {
    std::string SaleName;
};

struct SaleEnded {
    std::string SaleName;
    std::string GroupId;  // "N/A" for none
    std::string Reason;   // "ended" when its time is up, else "removed"
};

struct DoublePurchaseStarted {};
struct DoublePurchaseEnded {};

}  // namespace Rerorod
