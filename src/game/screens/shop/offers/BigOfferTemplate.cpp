#include "game/screens/shop/offers/BigOfferTemplate.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BigOfferTemplate, "Rerorod.Windows.Common.BigOfferTemplate") {
    type.base<OfferTemplateBase>();
    type.member("CoinsBlock", &BigOfferTemplate::CoinsBlock);
    type.member("Coins", &BigOfferTemplate::Coins);
    type.member("CurrencyText", &BigOfferTemplate::CurrencyText);
    type.member("BoostersBlock", &BigOfferTemplate::BoostersBlock);
}

void BigOfferTemplate::SetupBlocks(const RewardPackInfo& reward) {
    ShowOfferCoins(reward, *CoinsBlock, *CurrencyText);
    BoostersBlock->SetActive(!reward.Boosters().empty());
}

}  // namespace Rerorod
