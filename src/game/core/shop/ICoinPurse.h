#pragma once

#include <cstdint>
#include <string>

namespace Rerorod {

/// Who pays offers that cost coins: the currency manager of the running scene.
class ICoinPurse {
public:
    virtual ~ICoinPurse() = default;

    /// False when there are too few; nothing is spent then.
    virtual bool TrySpendCoins(int32_t count, const std::string& sink) = 0;
};

}  // namespace Rerorod
