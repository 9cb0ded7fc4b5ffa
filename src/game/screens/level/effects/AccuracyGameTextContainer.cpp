/*
 * Turns the number of a wheel's sector into text and shows it in one of four views. The visual
 * type picks the format: a percentage, an amount of coins, or the plain multiplier. The percentage
 * text comes from one helper, which the separate percent view uses as well, so both write the same
 * value alike.
 */
#include "game/screens/level/effects/AccuracyGameTextContainer.h"

#include <cmath>

#include "engine/objects/SceneObject.h"
#include "game/basics/text/BigNumberParser.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(AccuracyGameTextView, "Rerorod.Windows.Kitchen.AccuracyGameTextView") {
    type.base<Engine::Component>();
    type.member("MultiplierText", &AccuracyGameTextView::MultiplierText);
}

DESCRIBE(AccuracyGamePercentView, "Rerorod.Windows.Kitchen.AccuracyGamePercentView") {
    type.base<Engine::Component>();
    type.member("MultiplierText", &AccuracyGamePercentView::MultiplierText);
}

DESCRIBE(AccuracyGameTextContainer, "Rerorod.Windows.Kitchen.AccuracyGameTextContainer") {
    type.base<Engine::Component>();
    type.member("CoinNumberView", &AccuracyGameTextContainer::CoinNumberView);
    type.member("MultiplierWholeNumberView", &AccuracyGameTextContainer::MultiplierWholeNumberView);
    type.member("MultiplierPointNumberView", &AccuracyGameTextContainer::MultiplierPointNumberView);
    type.member("PercentView", &AccuracyGameTextContainer::PercentView);
}

namespace {

/// Rounded up, but not for the error in a number such as 1.1.
std::string AddedPercentText(float multiplier) {
    // As a float, 1.1 is slightly more than 1.1, so the product is about 10.000002, which would
    // round up to 11. Rounding to three decimals first gives 10, while a true fraction still goes
    // up: 1.125 makes 12.5 and is written "+13%".
    const double percent = Runtime::RoundHalfEven((multiplier - 1.0) * 100, 3);
    return Runtime::Format("+{0}%", Runtime::TruncateToInt32(std::ceil(percent)));
}

}  // namespace

void AccuracyGamePercentView::SetValue(float multiplier) {
    MultiplierText->Value = AddedPercentText(multiplier);
}

void AccuracyGameTextContainer::SetValue(float value, AccuracyGameVisualType visualType,
                                         bool areAllMultipliersWhole) {
    if (visualType == AccuracyGameVisualType::Percent) {
        ShowOnly(PercentView, AddedPercentText(value));
    } else if (visualType == AccuracyGameVisualType::Coin) {
        // Halves go to the even neighbour, so 2.5 becomes 2 coins and 3.5 becomes 4.
        const int32_t coins = Runtime::TruncateToInt32(Runtime::RoundHalfEven(value));
        ShowOnly(CoinNumberView, "+" + BigNumberParser::ToBigNumberString(coins, 1000));
    } else {
        // The choice depends on the whole wheel and not on this sector: a 2 beside a 1.5 uses the
        // point view too, so that all sectors of a wheel look alike.
        ShowOnly(areAllMultipliersWhole ? MultiplierWholeNumberView : MultiplierPointNumberView,
                 Runtime::NumberText(value));
    }
}

void AccuracyGameTextContainer::ShowOnly(const Engine::Ref<AccuracyGameTextView>& shown,
                                         const std::string& text) {
    // Views are reused between calls, so the other three are switched off each time. The shown one
    // has to be among the four, or all of them would end up hidden.
    for (const auto& view :
         {CoinNumberView, MultiplierWholeNumberView, MultiplierPointNumberView, PercentView})
        view->Owner().SetActive(view == shown);
    shown->SetValue(text);
}

}  // namespace Rerorod
