#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Rerorod {

/// Writes an amount of money into the text on its object: "1 250", or "12.5K" where there is little room.
class CurrencyText : public Engine::Component {
public:
    /// Shortens amounts from MinBigNumber on.
    bool BigNumberText = false;
    int32_t MinBigNumber = 10'000;

    /// The format's {0} stands for the amount: "x{0}".
    void SetText(const std::string& textFormat, int32_t currencyAmount);
};

}  // namespace Rerorod
