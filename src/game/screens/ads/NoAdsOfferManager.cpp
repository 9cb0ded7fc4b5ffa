/*
 * Picks the no-ads pack that fits the player's progress and decides whether and when to offer it.
 * GetCurrentNoAdsInfo is the base of the other checks: one asks whether the offer belongs on the
 * main screens, another whether enough time has passed since it was last shown, and
 * NeedToAutoShowOffer joins both with the state of the next interstitial. Nothing is cached here;
 * each call reads the controllers of the game state afresh.
 */
#include "game/screens/ads/NoAdsOfferManager.h"

#include <algorithm>

#include "game/config/shop/PurchaseInfo.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "game/screens/shop/PurchaseManager.h"

namespace Rerorod {

namespace {

const AdvertisementController& OfferedAds() {
    return *GameState::Instance().AdvertisementController;
}

int32_t CompletedLevels() {
    return GameState::Instance().ProgressController->TotalCompletedLevelsCount();
}

}  // namespace

std::shared_ptr<const PurchaseInfo> NoAdsOfferManager::GetCurrentNoAdsInfo() const {
    const auto purchases = GameState::TryGetManager<PurchaseManager>();
    if (!purchases) return nullptr;
    std::shared_ptr<const PurchaseInfo> current;
    for (const auto& offer : purchases->GetAllNoAdsPurchaseInfo()) {
        // Takes the lowest limit still above the completed levels. With limits 50, 100 and 200, 49
        // levels give the pack for 50, but 50 levels already give the one for 100, and 200 give
        // none. The list needs no order; on equal limits the first stays.
        if (offer->MaxLinearLevel > CompletedLevels() &&
            (!current || offer->MaxLinearLevel < current->MaxLinearLevel))
            current = offer;
    }
    return current;
}

bool NoAdsOfferManager::HasEndlessNoAdsOffer() const {
    return OfferedAds().IsEndlessNoAdsActive();
}

int32_t NoAdsOfferManager::MinLevelWithNoAdAffectedPlacement() const {
    // The earlier of the two ad types counts: interstitials from level 10 and banners from 25 give
    // 10.
    return std::min(OfferedAds().GetMinLevelWithAd(AdType::Interstitial),
                    OfferedAds().GetMinLevelWithAd(AdType::Banner));
}

bool NoAdsOfferManager::IsNoAdsOfferAvailableOnMeta() const {
    // The player must have reached the first ads, have a pack left to buy, and neither own endless
    // removal nor have such a purchase on its way.
    return CompletedLevels() >= MinLevelWithNoAdAffectedPlacement() && HasNoAdsOffer() &&
           !HasEndlessNoAdsOffer() && !GameState::Instance().PurchasesController->IsEndOfAdsOnItsWay();
}

Runtime::DateTime NoAdsOfferManager::LastShownDate() const {
    return OfferedAds().GetNoAdsLastShownDate();
}

bool NoAdsOfferManager::IsPlacementAvailableToShow() const {
    const auto offer = GetCurrentNoAdsInfo();
    // The delay belongs to the current pack, so moving on to the next pack can change how long the
    // wait is.
    return offer &&
           OfferedAds().CurrentTime() - LastShownDate() >= offer->SaleAutoOpenConditions.AutoOpenDelay.Span;
}

bool NoAdsOfferManager::NeedToAutoShowOffer() const {
    return IsPlacementAvailableToShow() && !OfferedAds().NextInterstitialWillBeSkipped() &&
           IsNoAdsOfferAvailableOnMeta();
}

bool NoAdsOfferManager::IsFirstShowWithEcpm() const {
    const auto offer = GetCurrentNoAdsInfo();
    // One nonzero bound is enough to count as an eCPM condition. The minimum date stands for an
    // offer that hasn't been shown yet.
    return offer && (offer->MinEcpm != 0 || offer->MaxEcpm != 0) &&
           LastShownDate() == Runtime::DateTime::MinValue();
}

}  // namespace Rerorod
