/*
 * Draws the texts of a sale's video button in the sale's window. The base class calls ShowState
 * with the number of videos left, after it has updated the progress bar.
 */
#include "game/screens/shop/buttons/SaleAdButton.h"

#include "engine/objects/SceneObject.h"
#include "game/config/shop/PurchaseInfo.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SaleAdButton, "Rerorod.Windows.Common.SaleAdButton") {
    type.base<BaseSaleAdButton>();
    type.member("MoreThanOneAdTextRoot", &SaleAdButton::MoreThanOneAdTextRoot);
    type.member("MoreThanOneAdText", &SaleAdButton::MoreThanOneAdText);
    type.member("OneAdRemainingRoot", &SaleAdButton::OneAdRemainingRoot);
    type.member("OneAdRemainingText", &SaleAdButton::OneAdRemainingText);
}

void SaleAdButton::ShowState(const PurchaseInfo& sale, int32_t remaining) {
    // Exactly one of the two roots is active: 2 remaining shows the first, while 1, 0 or less
    // shows the second.
    MoreThanOneAdTextRoot->SetActive(remaining > 1);
    OneAdRemainingRoot->SetActive(remaining <= 1);
    const bool isMultiplied = sale.AdRewardMultiplier > 1;
    // Both texts are set whichever root is active. A multiplier of 2 picks the text that mentions
    // it, and 1 picks the plain one.
    MoreThanOneAdText->SetTextFormat(
        isMultiplied ? MoreThanOneAdTextWithMultiplier : MoreThenOneAdRemainingLocaleId,
        sale.AdRewardMultiplier);
    OneAdRemainingText->SetTextFormat(isMultiplied ? OneAdWithMultiplierTextId : OneAdRemainingLocaleId,
                                      sale.AdRewardMultiplier);
}

}  // namespace Rerorod
