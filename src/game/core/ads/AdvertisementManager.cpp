/*
 * Lets the game ask for ads by the place where they appear, turning each AdPlacementType into the
 * name that the ads controller and its config use. Nearly every question is passed on to that
 * controller, which holds the limits, counts and timing, while this class itself owns the
 * placement handlers. Showing an ad runs from the availability check through a window event to the
 * controller, whose result comes back through the caller's callback. Handlers are created in the
 * constructor, started in Init and stopped in DeInit, and the game state must exist before the
 * constructor runs.
 */
#include "game/core/ads/AdvertisementManager.h"

#include "game/basics/RerorodLogTag.h"
#include "game/config/ads/AdsConfig.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/placements/DoubleRewardPlacementHandler.h"
#include "game/core/ads/placements/RewardWindowPlacementHandler.h"
#include "game/core/ads/placements/SponsorRewardPlacementHandler.h"
#include "game/core/ads/providers/IAdvertisementProvider.h"
#include "game/core/boosters/RandomBoosterController.h"
#include "game/core/state/GameState.h"
#include "game/events/WindowEvents.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace {

// Looked up on each call and not kept, so no reference can outlive the game state between calls.
// Callers must be sure that the state exists.
AdvertisementController& AdsController() {
    return *GameState::Instance().AdvertisementController;
}

const RandomBoosterController& AdBoosters() {
    return *GameState::Instance().RandomBoosterController;
}

}  // namespace

const std::string& AdvertisementManager::GetPlacementName(AdPlacementType type) {
    using enum AdPlacementType;
    // These strings are the keys of both the config entries and the saved watch counts. Changing
    // one cuts the placement off from its settings and its history, and a new AdPlacementType
    // needs an entry here before anything is asked about it. The map is built once, so the
    // returned reference stays valid.
    static const Runtime::OrderedMap<AdPlacementType, std::string> names = {
        {Life, "energy_refill"},
        {Upgrade, "upgrade"},
        {PreLevelBoost, "pre_level_boost"},
        {SponsorChest, "reward_chest"},
        {InterstitialEndOfLevel, "interstitial_end_of_level"},
        {InterstitialLevelLeft, "interstitial_level_left"},
        {InterstitialFailedLevel, "interstitial_failed_level"},
        {ReplayBoosterRecommendation, "replay_booster_recommendation"},
        {AdOffer, "ad_offer"},
        {MultiplicationRewards, "multiplication_reward"},
        {Revive, "revive"},
        {AdBooster, "ad_booster"},
        {InterstitialReplayLevel, "interstitial_replay_level"},
        {InterstitialAdBreak, "interstitial_ad_break"},
        {InterstitialLevelStart, "interstitial_level_start"},
        {RewardedAdBreak, "rewarded_ad_break"},
    };
    return names.At(type);
}

AdvertisementManager::AdvertisementManager() {
    Name = "AdvertisementManager";
    // Init and DeInit both run through the handlers in this order.
    _placementHandlers.push_back(std::make_unique<SponsorRewardPlacementHandler>());
    _placementHandlers.push_back(std::make_unique<DoubleRewardPlacementHandler>());
    _placementHandlers.push_back(std::make_unique<AdBreakRewardPlacementHandler>());
    // Loading begins here, ahead of Init, to give the ads time to arrive before they are wanted.
    AdsController().TryLoadInterstitial();
    AdsController().TryLoadBanner();
}

void AdvertisementManager::Init() {
    for (const auto& handler : _placementHandlers) handler->Init();
    // It stays from scene to scene, unless an ad that failed has taken it away.
    const IAdvertisementProvider* provider = AdsController().ActiveProvider();
    // Without an active provider no banner is asked for, and one already on screen is left alone.
    if (provider && !provider->IsBannerVisible()) AdsController().ShowBanner();
}

void AdvertisementManager::DeInit() {
    // The game state may already be gone at shutdown, and the controller can only be reached
    // through it. The handlers are stopped in either case.
    if (GameState::Find()) AdsController().ResetAdCallbacks();
    for (const auto& handler : _placementHandlers) handler->DeInit();
}

bool AdvertisementManager::TryShowAd(AdPlacementType type, CompleteAction onComplete) {
    // Leaves before the event is fired, so listeners don't hear of a window for an ad that can't
    // be shown. The callback isn't called on this path, so callers must act on the false result.
    if (!CanShowAd(type)) return false;
    QL::EventManager::Fire(AdvertisementWindowOpen{});
    // Drops the placement name, which callers don't need, and allows an empty callback.
    return AdsController().TryShowAd(GetPlacementName(type), [onComplete](const std::string&, bool success) {
        if (onComplete) onComplete(success);
    });
}

bool AdvertisementManager::CanShowAd(AdPlacementType type) const {
    AdSkippedReason reason{};
    return CanShowAd(type, reason);
}

bool AdvertisementManager::CanShowAd(AdPlacementType type, AdSkippedReason& reason) const {
    // Set first so that it stays when the config lacks the placement. Otherwise the controller
    // writes its own reason over it.
    reason = AdSkippedReason::InternalErrorAdManagerPlacementInfoNotFound;
    return GetPlacementInfo(type) && AdsController().CanShowAd(GetPlacementName(type), reason);
}

AdStatus AdvertisementManager::GetAdStatus(AdPlacementType type) const {
    // The first obstacle decides: a placement that is both unavailable and capped is reported as
    // not available. NoAdAvailable covers whatever else makes CanShowAd refuse, which includes too
    // few levels since the last impression as well as an ad that isn't ready.
    if (!IsPlacementAvailable(type)) return AdStatus::PlacementNotAvailable;
    if (IsPlacementCapped(type)) return AdStatus::PlacementCapped;
    return CanShowAd(type) ? AdStatus::FullyAvailable : AdStatus::NoAdAvailable;
}

bool AdvertisementManager::IsPlacementAvailable(AdPlacementType type) const {
    return AdsController().IsPlacementAvailable(GetPlacementName(type));
}

bool AdvertisementManager::IsPlacementCapped(AdPlacementType type) const {
    return AdsController().IsPlacementCapped(GetPlacementName(type));
}

int32_t AdvertisementManager::GetRemainingAdCount(AdPlacementType type) const {
    return AdsController().GetRemainingAdCount(GetPlacementName(type));
}

QL::TimeDelta AdvertisementManager::GetRemainingCooldown(AdPlacementType type) const {
    return AdsController().GetRemainingCooldown(GetPlacementName(type));
}

QL::TimeDelta AdvertisementManager::GetTimeToNextAd(AdPlacementType type) const {
    return AdsController().GetTimeToNextAd(GetPlacementName(type));
}

int32_t AdvertisementManager::GetAdTotalWatchCount(AdPlacementType type) const {
    return AdsController().GetPlacementTotalWatchCount(GetPlacementName(type));
}

bool AdvertisementManager::IsPlacementShownToday(AdPlacementType type) const {
    return AdsController().IsPlacementShownToday(GetPlacementName(type));
}

std::vector<RewardItemInfo> AdvertisementManager::GetPlaceReward(AdPlacementType type) const {
    // The -1 asks for the reward that fits today's use count, which is the one the next ad would
    // earn.
    return AdsController().GetPlacementReward(GetPlacementName(type), -1);
}

QL::TimeDelta AdvertisementManager::GetAdBreakDelay(AdPlacementType type) const {
    const auto info = GetPlacementInfo(type);
    // An unknown placement has no delay, and callers can't tell this from a configured delay of
    // zero.
    return info ? info->AdBreakParams.Delay : QL::TimeDelta::Zero();
}

std::shared_ptr<const PlacementInfo> AdvertisementManager::GetPlacementInfo(AdPlacementType type) const {
    return AdsController().GetPlacementInfo(GetPlacementName(type));
}

void AdvertisementManager::ReportMissingHandler(const std::type_info& type) {
    // Only logs. It neither throws nor supplies a handler in place of the one not found.
    QL::Log::TraceErrorFormat(RerorodLogTag::Manager,
                              "AdvertisementManager.GetPlacementHandler: PlacementHandler {0} is not found",
                              Runtime::ShortTypeName(type));
}

bool AdvertisementManager::TryRequestAd_Energy(CompleteAction onComplete) {
    return TryShowAd(AdPlacementType::Life, std::move(onComplete));
}

bool AdvertisementManager::TryRequestAd_SponsorChest(CompleteAction onComplete) {
    return TryShowAd(AdPlacementType::SponsorChest, [onComplete](bool success) {
        // The manager is looked up again when the ad ends, because this one may be gone by then.
        // If there is none, the handler's step is skipped but the caller is still told. The
        // handler runs first, so its work is done when onComplete is called.
        if (const auto manager = GameState::TryGetManager<AdvertisementManager>())
            manager->GetPlacementHandler<SponsorRewardPlacementHandler>()->OnSponsorChestAdComplete(success);
        if (onComplete) onComplete(success);
    });
}

bool AdvertisementManager::IsPreLevelAdBoostPlacementAvailable() const {
    // All three must hold: random boosters enabled on this level, an unlocked booster left that
    // isn't force-selected, and no objection from the placement rules. Whether an ad is ready is
    // checked later, in TryShowPreLevelAdBoost.
    return AdBoosters().IsEnabledRandomBoosterOnCurrentLevel() &&
           AdBoosters().HasNotForceSelectedUnlockedBoosters() &&
           IsPlacementAvailable(AdPlacementType::PreLevelBoost);
}

std::vector<BoosterType> AdvertisementManager::CurrentPreLevelAdBoost() const {
    return AdBoosters().SelectedPreLevelAdBoosters();
}

bool AdvertisementManager::HasEarnedAllPreLevelAdBoost() const {
    return AdBoosters().SelectedMaxAdBoosters();
}

bool AdvertisementManager::TryShowPreLevelAdBoost(CompleteAction onFinish) {
    return TryShowAd(AdPlacementType::PreLevelBoost, std::move(onFinish));
}

bool AdvertisementManager::ShownInterstitialForShopToday() const {
    using enum AdPlacementType;
    // Only these three interstitials count. Those for replay, ad break and level start don't lead
    // to the shop.
    return IsPlacementShownToday(InterstitialFailedLevel) || IsPlacementShownToday(InterstitialLevelLeft) ||
           IsPlacementShownToday(InterstitialEndOfLevel);
}

bool AdvertisementManager::NeedToShowShopByAd() const {
    // Needs one of those interstitials today and no ad shop yet, so once the shop is recorded as
    // shown the answer is false for the rest of the day.
    return ShownInterstitialForShopToday() && !AdsController().IsAdShopShownToday();
}

}  // namespace Rerorod
