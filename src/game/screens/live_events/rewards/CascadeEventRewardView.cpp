#include "game/screens/live_events/rewards/CascadeEventRewardView.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/assets/ShopMultiBoosterSpriteSetup.h"
#include "game/common_ui/views/CurrencyText.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/screens/live_events/progress/CascadeEventBlockAnimator.h"
#include "game/screens/live_events/rewards/CascadeEventBoosterPreset.h"
#include "game/screens/live_events/rewards/CascadeEventMultiRewardView.h"
#include "game/screens/lives/LifeCounter.h"

namespace Rerorod {

DESCRIBE(CascadeEventRewardView, "Rerorod.Common.UI.CascadeEventRewardView") {
    type.base<Engine::Component>();
    type.member("energyBlock", &CascadeEventRewardView::energyBlock);
    type.member("SoftBlock", &CascadeEventRewardView::SoftBlock);
    type.member("SoftCounter", &CascadeEventRewardView::SoftCounter);
    type.member("CompleteBlock", &CascadeEventRewardView::CompleteBlock);
    type.member("SingleBoosterBlock", &CascadeEventRewardView::SingleBoosterBlock);
    type.member("MultiRewardView", &CascadeEventRewardView::MultiRewardView);
    type.member("BoosterSprites", &CascadeEventRewardView::BoosterSprites);
    type.member("CascadeEventBlockAnimator", &CascadeEventRewardView::CascadeEventBlockAnimator);
}

void CascadeEventRewardView::SetupReward(const RewardPackInfo* reward) {
    Owner().SetActive(reward != nullptr);
    if (!reward) return;
    HideAllBlocks();
    if (reward->Rewards.size() > 1) {
        MultiRewardView->Owner().SetActive(true);
        MultiRewardView->Init(*reward);
        return;
    }
    SoftBlock->SetActive(reward->SoftCurrencyCount() > 0);
    SoftCounter->SetText("{0}", reward->SoftCurrencyCount());
    for (const RewardItemInfo& booster : reward->Boosters()) {
        const Engine::Asset<Engine::Sprite> sprite = BoosterSprites->GetSingleBoostSprite(booster);
        SingleBoosterBlock->Owner().SetActive(sprite != nullptr);
        SingleBoosterBlock->Init(booster, sprite);
    }
    energyBlock->Init(reward->Rewards);
}

void CascadeEventRewardView::SetupCompletedReward() {
    Owner().SetActive(true);
    HideAllBlocks();
    InitCompleteBlock(true);
}

void CascadeEventRewardView::InitCompleteBlock(bool isComplete) {
    CompleteBlock->SetActive(isComplete);
}

void CascadeEventRewardView::HideAllBlocks() {
    MultiRewardView->Owner().SetActive(false);
    SingleBoosterBlock->Owner().SetActive(false);
    SoftBlock->SetActive(false);
    energyBlock->Owner().SetActive(false);
    InitCompleteBlock(false);
}

}  // namespace Rerorod
