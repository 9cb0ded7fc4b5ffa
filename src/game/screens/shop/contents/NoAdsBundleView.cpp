/*
 * Shows how long a pack keeps the ads away, as a time or as a text or sign for ever. Both Init
 * overloads end in the one that takes rewards: it finds the no-ads item, sets its own visibility,
 * and writes the text only if it is visible. Whether the ads are already gone for good, and the
 * translation, come from GameState.
 */
#include "game/screens/shop/contents/NoAdsBundleView.h"

#include "engine/assets/Assets.h"
#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/config/rewards/RewardPackInfo.h"
#include "game/config/rewards/RewardsListExtensions.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/localization/TimeDeltaExtensions.h"
#include "game/core/state/GameState.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(NoAdsBundleView, "Rerorod.Common.UI.Shop.NoAdsBundleView") {
    type.base<Engine::Component>();
    type.member("Icon", &NoAdsBundleView::Icon);
    type.member("TimeText", &NoAdsBundleView::TimeText);
    type.member("EndlessTimeText", &NoAdsBundleView::EndlessTimeText);
    type.member("UseInfiniteSymbol", &NoAdsBundleView::UseInfiniteSymbol);
}

void NoAdsBundleView::Init(const std::vector<RewardItemInfo>& rewards) {
    const GameState& state = GameState::Instance();
    const RewardItemInfo* noAds = GetRewardItem(rewards, RewardItemType::NoAds);
    Owner().SetActive(noAds && noAds->Value != 0 && !state.AdvertisementController->IsEndlessNoAdsActive());
    // Also guards noAds: past this point it is not null, since a null one has just switched the
    // owner off.
    if (!Owner().IsActive()) return;

    // The limit of 7,200,000 minutes is 5000 days; exactly that much is still written as a time.
    const bool isForever = noAds->Value > MaxMinutes;
    // With both texts present, one stands in for the other. Without EndlessTimeText, TimeText
    // serves both cases and its visibility is not touched.
    if (EndlessTimeText) {
        EndlessTimeText->Owner().SetActive(isForever);
        TimeText->Owner().SetActive(!isForever);
    }
    if (isForever)
        TimeText->Value = UseInfiniteSymbol ? "∞" : state.LocaleController->Translate(ForeverNoAdsId);
    else
        TimeText->Value =
            TimeDeltaExtensions::GetTimeString(QL::TimeDelta(Runtime::TimeSpan::FromMinutes(noAds->Value)), 2,
                                               TimePrecision::Minutes, TimePrecision::Days);
}

void NoAdsBundleView::Init(const RewardPackInfo& pack, const std::string& outlineMaterial) {
    // An empty name keeps the icon's present material and does not reset it.
    if (!outlineMaterial.empty()) Icon->Material = Engine::Assets::Get().Material(outlineMaterial);
    Init(pack.Rewards);
}

}  // namespace Rerorod
