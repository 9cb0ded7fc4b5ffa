#include "game/screens/live_events/rewards/CascadeEventMultiRewardView.h"

#include "game/common_ui/ButtonWrapper.h"
#include "game/common_ui/ImageWrapper.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/screens/lives/LifeCounter.h"
#include "game/screens/shop/contents/TooltipBoosterView.h"

namespace Rerorod {

DESCRIBE(CascadeEventMultiRewardView, "Rerorod.Common.UI.CascadeEventMultiRewardView") {
    type.base<Engine::Component>();
    type.member("BoosterViews", &CascadeEventMultiRewardView::BoosterViews);
    type.member("EnergyBlock", &CascadeEventMultiRewardView::EnergyBlock);
    type.member("SoftBlock", &CascadeEventMultiRewardView::SoftBlock);
    type.member("CurrencyText", &CascadeEventMultiRewardView::CurrencyText);
    type.member("ButtonWrapper", &CascadeEventMultiRewardView::ButtonWrapper);
    type.member("ButtonImageWrapper", &CascadeEventMultiRewardView::ButtonImageWrapper);
    type.member("OpenSprite", &CascadeEventMultiRewardView::OpenSprite);
    type.member("ClosedSprite", &CascadeEventMultiRewardView::ClosedSprite);
    type.member("RewardsBlock", &CascadeEventMultiRewardView::RewardsBlock);
    type.member("BoosterSprites", &CascadeEventMultiRewardView::BoosterSprites);
}

void CascadeEventMultiRewardView::Init(const RewardPackInfo& reward) {
    const std::vector<RewardItemInfo> boosters = reward.Boosters();
    for (size_t i = 0; i < BoosterViews.size(); ++i) {
        const auto sprite = i < boosters.size() ? BoosterSprites->GetSingleBoostSprite(boosters[i]) : nullptr;
        BoosterViews[i]->Owner().SetActive(sprite != nullptr);
        if (!sprite) continue;
        if (boosters[i].Type == RewardItemType::EndlessBooster)
            BoosterViews[i]->InitDuration(boosters[i].Duration, sprite);
        else
            BoosterViews[i]->Init(boosters[i].Value, sprite);
    }
    EnergyBlock->Init(reward.Rewards);
    SoftBlock->SetActive(reward.SoftCurrencyCount() > 0);
    CurrencyText->SetText("{0}", reward.SoftCurrencyCount());
    ButtonWrapper->RemoveAllAndAddListener({this, &CascadeEventMultiRewardView::Toggle});
    Unfold(false);
}

void CascadeEventMultiRewardView::Toggle() {
    Unfold(!RewardsBlock->IsActive());
}

void CascadeEventMultiRewardView::Unfold(bool isUnfolded) {
    RewardsBlock->SetActive(isUnfolded);
    ButtonImageWrapper->SetupSprite(isUnfolded ? OpenSprite : ClosedSprite);
}

}  // namespace Rerorod
