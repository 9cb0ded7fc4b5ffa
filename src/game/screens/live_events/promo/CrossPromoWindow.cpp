#include "game/screens/live_events/promo/CrossPromoWindow.h"

#include <algorithm>

#include "engine/ui/Image.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/AdRecords.h"
#include "game/core/live_events/CrossPromoController.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/contents/CrossPromoBoostersView.h"

namespace Rerorod {

DESCRIBE(CrossPromoWindow, "Rerorod.Windows.CrossPromoWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("PromoImage", &CrossPromoWindow::PromoImage);
    type.member("StartPromoButton", &CrossPromoWindow::StartPromoButton);
    type.member("BigTemplate", &CrossPromoWindow::BigTemplate);
    type.member("SmallTemplate", &CrossPromoWindow::SmallTemplate);
}

void CrossPromoWindow::Init(const std::string& source) {
    const QL::PublicPromoInfo promo = GameState::Instance().CrossPromoController->CurrentPromo();
    _promoId = promo.PromoId;
    _promoProject = promo.PromoProject;
    PromoImage->Sprite = promo.GetSprite("window");
    PromoImage->SetEnabled(PromoImage->Sprite != nullptr);
    StartPromoButton->RemoveAllAndAddListener({this, &CrossPromoWindow::StartPromo});
    ShowReward();
    GameAnalytics::Facade().LogEvent(CrossPromoWindowsOpened(source, _promoId, _promoProject));
}

void CrossPromoWindow::ShowReward() {
    const std::vector<RewardItemInfo> reward =
        GameState::Instance().CrossPromoController->GetCurrentPromoReward();
    const auto has = [&](RewardItemType type) {
        return std::ranges::count(reward, type, &RewardItemInfo::Type) > 0;
    };
    const bool isBig = has(RewardItemType::Currency) &&
                       (has(RewardItemType::Booster) || has(RewardItemType::EndlessBooster));
    BigTemplate->Owner().SetActive(isBig);
    SmallTemplate->Owner().SetActive(!isBig && !reward.empty());
    (isBig ? BigTemplate : SmallTemplate)->Init(reward);
}

void CrossPromoWindow::StartPromo() {
    GameState::Instance().CrossPromoController->ApplyPromo();
    Controller()->Hide();
    GameAnalytics::Facade().LogEvent(PromoWindowButtonClickedEvent(_promoProject, _promoId));
}

void CrossPromoWindow::DeInit() {
    StartPromoButton->RemoveAllListeners();
}

}  // namespace Rerorod
