/*
 * Keeps one view per pair of reward type and name, and recycles views between lists of rewards.
 * Both Init methods first move the active views to the unused ones, then AddOrUpdateReward takes
 * them back or copies ItemView. A view in ActiveItems must have been given its reward before the
 * next lookup, which reads its RewardItemInfo.
 */
#include "game/screens/rewards/views/RewardItemViewsHolder.h"

#include <utility>

#include "engine/objects/SceneObject.h"
#include "game/basics/SceneComponentExtensions.h"
#include "game/config/rewards/RewardItem.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/localization/LocaleText.h"
#include "game/core/state/GameState.h"
#include "game/screens/rewards/views/BaseRewardItemView.h"
#include "game/screens/rewards/views/RewardItemView.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(RewardItemViewsHolder, "Rerorod.Common.UI.RewardItemViewsHolder") {
    type.base<Engine::Component>();
    type.member("ItemView", &RewardItemViewsHolder::ItemView);
}

DESCRIBE(RewardItemTitleView, "Rerorod.Common.UI.RewardItemTitleView") {
    type.base<Engine::Component>();
}

DESCRIBE(RewardPreviewRaw, "Rerorod.Common.UI.RewardPreviewRaw") {
    type.base<Engine::Component>();
    type.member("RewardItems", &RewardPreviewRaw::RewardItems);
}

void RewardItemViewsHolder::Init(const std::vector<std::shared_ptr<RewardItem>>& items) {
    ResetHolderItems();
    for (const std::shared_ptr<RewardItem>& item : items) {
        // Only time below the threshold may be left out; a NoAds reward at or above it is shown
        // even when endless NoAds is active.
        const bool isTimeWithoutAds =
            item->RewardItemType() == RewardItemType::NoAds &&
            item->Duration().Span.TotalDays() < AdvertisementController::EndlessNoAdsThresholdDays;
        if (isTimeWithoutAds && GameState::Instance().AdvertisementController->IsEndlessNoAdsActive())
            continue;
        AddOrUpdateReward(item->ItemInfo);
    }
}

void RewardItemViewsHolder::Init(const RewardItem& item) {
    ResetHolderItems();
    AddOrUpdateReward(item.ItemInfo);
}

void RewardItemViewsHolder::ResetHolderItems() {
    // ActiveItems is already empty when the first view is hidden. The views are kept, not
    // destroyed, for GetOrCreateItemView to find.
    for (const Engine::Ref<BaseRewardItemView>& view : std::exchange(ActiveItems, {})) {
        view->Hide();
        _inactiveItems.push_back(view);
    }
}

// Amounts are not added up: the same type and name with 100 and then 50 leaves one view showing
// 50. Null info, or info that converts to no item, changes nothing.
void RewardItemViewsHolder::AddOrUpdateReward(const std::shared_ptr<RewardItemInfo>& info) {
    const std::shared_ptr<RewardItem> item = info ? ConvertRewardInfoToRewardItem(info) : nullptr;
    if (!item) return;
    Engine::Ref<BaseRewardItemView> view = GetCurrentRewardView(info->Type, info->Name);
    // A recycled view still carries its former reward until Init below replaces it.
    if (!view) view = ActiveItems.emplace_back(GetOrCreateItemView(ItemView));
    view->Init(*item);
}

Engine::Ref<BaseRewardItemView> RewardItemViewsHolder::GetCurrentRewardView(
    RewardItemType type, const std::string& rewardName) const {
    for (const Engine::Ref<BaseRewardItemView>& view : ActiveItems) {
        if (view->RewardItemInfo->Type == type && view->RewardItemInfo->Name == rewardName) return view;
    }
    return nullptr;
}

void RewardItemTitleView::Setup(const std::string& localeId) {
    const Engine::Ref<LocaleText> text = Owner().GetComponent<LocaleText>();
    // An object without a LocaleText is left alone.
    if (!text) return;
    text->Id = localeId;
    text->UpdateText();
}

// The row only grows: with 2 views, a count of 5 adds 3, while a count of 1 leaves both. New
// copies are not given a reward here, and hiding a surplus is up to the caller.
void RewardPreviewRaw::Init(int32_t count, const Engine::Ref<RewardItemView>& sample) {
    while (std::ssize(RewardItems) < count) RewardItems.push_back(CreateInstance(sample, &Owner()));
}

}  // namespace Rerorod
