/*
 * Writes an amount, shortened or with its digits in groups, through the caller's format into the
 * text component of the same object.
 */
#include "game/common_ui/views/CurrencyText.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/basics/text/BigNumberParser.h"

namespace Rerorod {

DESCRIBE(CurrencyText, "Rerorod.Windows.Common.CurrencyText") {
    type.base<Engine::Component>();
    type.member("BigNumberText", &CurrencyText::BigNumberText);
    type.member("MinBigNumber", &CurrencyText::MinBigNumber);
}

/// "1 000 000"
static std::string GroupDigits(int32_t number) {
    std::string text = std::to_string(number);
    // The millions have to come first, as both places count from the end: "1234567" becomes "1
    // 234567", then "1 234 567". The other way round, the first space would shift the second.
    if (number >= 1'000'000) text.insert(text.size() - 6, " ");
    if (number >= 1'000) text.insert(text.size() - 3, " ");
    return text;
}

void CurrencyText::SetText(const std::string& textFormat, int32_t currencyAmount) {
    const std::string amount = BigNumberText
                                   ? BigNumberParser::ToBigNumberString(currencyAmount, MinBigNumber)
                                   : GroupDigits(currencyAmount);
    Owner().GetComponent<Engine::Text>()->Value = Runtime::Format(textFormat, amount);
}

}  // namespace Rerorod
