/*
 * Turns a signed percentage into a badge: the sign picks the object and the text, and the text
 * gets the number without its sign.
 */
#include "game/screens/shop/contents/SaleWindowBadgeView.h"

#include <cstdlib>

#include "engine/objects/SceneObject.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SaleWindowBadgeView, "Rerorod.Windows.Common.SaleWindowBadgeView") {
    type.base<Engine::Component>();
    type.member("BadgeViewObject", &SaleWindowBadgeView::BadgeViewObject);
    type.member("NegativeSaleBadge", &SaleWindowBadgeView::NegativeSaleBadge);
    type.member("PositiveSaleBadge", &SaleWindowBadgeView::PositiveSaleBadge);
    type.member("SaleBadgeText", &SaleWindowBadgeView::SaleBadgeText);
}

void SaleWindowBadgeView::Init(int32_t discount) {
    BadgeViewObject->SetActive(discount != 0);
    NegativeSaleBadge->SetActive(discount < 0);
    PositiveSaleBadge->SetActive(discount > 0);
    // A discount of -40 gives 40 with the negative text. Zero takes the negative text too, but the
    // badge is hidden then. Widening to 64 bits keeps std::abs defined for the lowest int32_t,
    // whose positive does not fit into 32 bits.
    SaleBadgeText->SetTextFormat(discount > 0 ? SalePositiveBadgeId : SaleNegativeBadgeId,
                                 std::abs(int64_t{discount}));
}

}  // namespace Rerorod
