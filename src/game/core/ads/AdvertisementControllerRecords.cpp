// What the advertisement controller counts for each ad, and whom it tells.
#include <algorithm>

#include "game/basics/RerorodLogTag.h"
#include "game/config/ads/AdsConfig.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementState.h"
#include "game/core/ads/providers/AdSystemAdvertisementProvider.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/UserProperties.h"
#include "game/core/analytics/records/AdRecords.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/state/GameState.h"
#include "game/events/AdEvents.h"
#include "libs/ad_system/IAdSystem.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "ql/log/Log.h"
#include "runtime/Numbers.h"

namespace Rerorod {

namespace {

/// 0 when the impression tells none.
double GetRevenue(const QL::JsonValue& impressionData) {
    const QL::JsonValue* value = impressionData.AsDict() ? impressionData.AsDict()->Find("revenue") : nullptr;
    if (!value) return 0;
    // Revenue may come as a string or as a number. Both are turned into text, so one parser serves
    // them.
    const std::string text = value->AsStr() ? *value->AsStr() : value->ToString();
    if (const auto revenue = Runtime::ParseLenient<double>(text)) return *revenue;
    // Unreadable revenue is logged and counts as 0, so the watch itself is still recorded by
    // OnAdShown.
    QL::Log::TraceException(
        Runtime::ExceptionPtr::Make<Runtime::FormatException>("'" + text + "' is no revenue"), false);
    return 0;
}

/// Attribution hears of each round sum that the player's ads have earned.
void TryLogAdRevenueJumps(double total, double old) {
    // An event goes out when the total passes a multiple of the step. From 0.48 to 0.52 the tens
    // go from 4 to 5 and the fifties from 0 to 1, so the events for 10 and 50 are sent, but not
    // the one for 100. An ad that passes several multiples of one step still sends that event
    // once.
    for (const int32_t cents : {10, 50, 100}) {
        if (Runtime::TruncateToInt64(total * 100) / cents != Runtime::TruncateToInt64(old * 100) / cents)
            QL::AppsflyerWrapper::LogEvent(AdRevenueEvent(cents).EventName);
    }
}

void SendAmplitudeEvent(AdType adType, int32_t dailyCount, const QL::JsonValue& impressionData) {
    QL::AnalyticsFacade& analytics = GameAnalytics::Facade();
    if (adType == AdType::RewardedVideo)
        return analytics.LogEvent(RewardedAdWatched(dailyCount, impressionData));
    if (adType == AdType::Interstitial)
        return analytics.LogEvent(InterstitialAdWatched(dailyCount, impressionData));
    // The banner event carries no daily count, unlike the two above.
    if (adType == AdType::Banner) return analytics.LogEvent(BannerWatchedEvent(false, impressionData));
    QL::Log::TraceErrorFormat(RerorodLogTag::Analytics,
                              "AdvertisementController.SendAmplitudeEvent(): not supported AdType: '{0}'",
                              adType);
}

int32_t SumOfType(const AdvertisementController& ads, const Runtime::OrderedMap<std::string, int32_t>& counts,
                  AdType type) {
    int32_t sum = 0;
    for (const auto& [name, count] : counts) {
        const auto info = ads.GetPlacementInfo(name);
        // The type is looked up in the current config. Names that have left the config are
        // skipped, so the sums by type can be less than the sum over all names.
        if (info && info->Type == type) sum += count;
    }
    return sum;
}

}  // namespace

// The order matters: revenue and use are counted first because the analytics read the new counts
// and eCPM back from the state. The save comes after the last change to the state.
void AdvertisementController::OnAdShown(const AdvertisementWatched& ad) {
    CountRevenue(ad.PlacementType, GetRevenue(ad.ImpressionData));
    CountUse(ad);
    SendViewsAnalytics(ad);
    if (ad.PlacementType == AdType::RewardedVideo) {
        QL::AppsflyerWrapper::LogEvent("ad_rewarded");
        // Must come before the save below, or the reset would not be part of it.
        _state->LevelsPassedSinceLastRewardVideo = 0;
    }
    Owner.Save(false);
    // The banner's own revenue may be reported just after it has made way.
    if (ad.PlacementType != AdType::Banner && std::exchange(_needToRestoreBanner, false) && IsBannerEnabled())
        _advertisementProvider->ShowAd(AdType::Banner, nullptr, BannerPlacementName, {});
}

void AdvertisementController::CountRevenue(AdType adType, double revenue) {
    // Stores the new total and keeps the old one, as the jump check needs both.
    const double old = std::exchange(_state->LifeTimeRevenue, _state->LifeTimeRevenue + revenue);
    TryLogAdRevenueJumps(_state->LifeTimeRevenue, old);
    // Other types, such as the banner, add to the lifetime revenue only. They leave the eCPM
    // values and the swap memory as they were.
    if (adType != AdType::RewardedVideo && adType != AdType::Interstitial) return;

    const bool isRewarded = adType == AdType::RewardedVideo;
    const double ecpm = CalculateEcpmForAdType(adType, revenue);
    double& ecpmOfType = isRewarded ? _state->PlayerAdRewardEcpm : _state->PlayerInterstitialEcpm;
    // Keeps the highest eCPM seen, not the latest or an average, so a cheap ad doesn't lower it.
    // The last revenue of each type, which SwapAdTypeIfNeeded compares, is stored raw and without
    // the interstitial multiplier.
    ecpmOfType = std::max(ecpmOfType, ecpm);
    _state->PlayerEcpm = std::max(_state->PlayerEcpm, ecpm);
    (isRewarded ? _state->LastRewardedRevenue : _state->LastInterstitialRevenue) = revenue;

    // Once true it stays true, which ends the early first interstitial in SwapAdTypeIfNeeded.
    _state->InterstitialHasEverBeenShown |= !isRewarded;
    // Counts how many ads of the same type came in a row, whichever type that is. After an
    // interstitial, two rewarded videos and another interstitial give 1, 2, 1. SwapAdTypeIfNeeded
    // turns to the other type when the run is long enough.
    _rewardedAdSwapCounter = std::exchange(_lastShownAd, adType) == adType ? _rewardedAdSwapCounter + 1 : 1;
}

void AdvertisementController::CountUse(const AdvertisementWatched& ad) {
    // The lifetime count goes up even for a source the config doesn't know. Everything after the
    // null check is for known placements only.
    if (!ad.Source.empty()) ++_state->TotalAdWatchedCount[ad.Source];
    const auto info = GetPlacementInfo(ad.Source);
    if (!info) return;
    // A group id that names no configured group is logged as empty, so no use is booked to a group
    // that doesn't exist.
    const std::string groupId = GetPlacementGroupInfo(info->GroupId) ? info->GroupId : "";
    _state->DayInfo.LogAdWatched(ad.Source, groupId, ad.PlacementType, true, CurrentTime(),
                                 Owner.ProgressController->CurrentLevelId());
    _state->LogAdWatched(ad.Source, ad.PlacementType, CurrentTime());
    LogAdWatchedLevel(ad.Source);
}

void AdvertisementController::SendViewsAnalytics(const AdvertisementWatched& ad) {
    const std::string name = ad.Source.empty() ? "N/A" : ad.Source;
    // Read after CountUse, so that this ad is already part of the day's count.
    const int32_t dailyCount = GetPlacementDailyWatchCount(ad.Source);
    // Works on a copy, so the additions below don't reach the ad's own data. Data that isn't a
    // dictionary is replaced by an empty object.
    QL::JsonValue::Object data =
        ad.ImpressionData.AsDict() ? *ad.ImpressionData.AsDict() : QL::JsonValue::Object();
    data.Set("ad_placement", name);

    Quenlor::IAdSystem* adSystem = AdSystem();
    // These two calls come before the check for an enabled ad system, so they are made on either
    // path.
    if (ad.PlacementType == AdType::RewardedVideo) adSystem->TrackThirdPartyRewardedWatched(name);
    if (ad.PlacementType == AdType::Interstitial) adSystem->TrackThirdPartyInterstitialWatched(name);
    if (!IsAdSystemEnabled()) {
        // The user properties go out before the event, so they already include this ad. The return
        // keeps the ad from being reported a second time through the ad system.
        SetupUserProperties();
        return SendAmplitudeEvent(ad.PlacementType, dailyCount, data);
    }
    if (ad.IsInternal) return;  // it has reported its own

    const Quenlor::IAdSystem::Error error = ad.Error ? std::optional(*ad.Error) : std::nullopt;
    // Banners go through the game's own analytics even when the ad system is enabled. The other
    // two types are handed to the ad system.
    if (ad.PlacementType == AdType::Banner) SendAmplitudeEvent(AdType::Banner, dailyCount, data);
    if (ad.PlacementType == AdType::Interstitial)
        adSystem->SendThirdPartyInterstitialWatchEvents(name, data, error);
    if (ad.PlacementType == AdType::RewardedVideo) {
        // Rewards are indexed from 0 while the count starts at 1, so the third ad of the day
        // reports the reward at index 2.
        const auto rewards = ConvertRewardInfosToRewardItems(GetPlacementReward(name, dailyCount - 1), "ads");
        for (const auto& [key, value] : AdSystemAdvertisementProvider::CreateRewardAdEventProperties(rewards))
            data.Set(key, value);
        adSystem->SendThirdPartyRewardedWatchEvents(name, data, error);
    }
}

void AdvertisementController::LogAdStart(AdType adType, const std::string& placementName) const {
    auto& analytics = GameAnalytics::Facade();
    // Only interstitials get a start event here. Both start counts are refreshed whatever the
    // type, and this method reads them without raising them.
    if (adType == AdType::Interstitial) analytics.LogEvent(InterstitialAdStarted(placementName));
    analytics.SetUserProperty("ad_rewarded_started", GetAdWatchStartCount(AdType::RewardedVideo));
    analytics.SetUserProperty("ad_interstitial_started", GetAdWatchStartCount(AdType::Interstitial));
}

void AdvertisementController::SetupUserProperties() {
    // Must be read before the migration flag is set: from then on these methods ask the ad system
    // instead of the saved counts.
    const int32_t all = TotalAdWatchedCount(), interstitials = TotalAdInterstitialWatchedCount();
    if (!IsAdSystemEnabled()) {
        auto& analytics = GameAnalytics::Facade();
        analytics.SetUserProperty("ad_watched", all);
        analytics.SetUserProperty("ad_interstitial_watched", interstitials);
        analytics.SetUserProperty(UserProperties::PlayerEcpm, PlayerEcpm());
        analytics.SetUserProperty(UserProperties::BannerWatchedCount,
                                  GetPlacementTotalWatchCount(BannerPlacementName));
    } else if (!_state->IsUserPropertiesMigrated) {
        // The second number is everything that isn't an interstitial: 30 ads with 12 interstitials
        // hand over 18.
        AdSystem()->MigrateUserProperties(interstitials, all - interstitials, 0);
        // Set and saved so that the counts are handed over once and later calls skip this branch.
        _state->IsUserPropertiesMigrated = true;
        Owner.Save(true);
    }
}

Quenlor::IAdSystem* AdvertisementController::CountingAdSystem() const {
    // Null until the counts have been handed over. Until then the callers add up the saved counts,
    // since the ad system doesn't have the earlier ads yet.
    return IsAdSystemEnabled() && _state->IsUserPropertiesMigrated ? AdSystem() : nullptr;
}

int32_t AdvertisementController::TotalAdWatchedCount() const {
    if (CountingAdSystem()) return CountingAdSystem()->TotalAdWatchedCount();
    int32_t sum = 0;
    // Sums every name, including those that are no longer in the config.
    for (const auto& [name, count] : _state->TotalAdWatchedCount) sum += count;
    return sum;
}

int32_t AdvertisementController::TotalAdInterstitialWatchedCount() const {
    return CountingAdSystem() ? CountingAdSystem()->TotalAdInterstitialWatchedCount()
                              : GetAdWatchCount(AdType::Interstitial);
}

int32_t AdvertisementController::GetAdWatchCount(AdType type) const {
    return SumOfType(*this, _state->TotalAdWatchedCount, type);
}

int32_t AdvertisementController::GetAdWatchStartCount(AdType type) const {
    return SumOfType(*this, _state->TotalAdWatchStartCount, type);
}

Runtime::DateTime AdvertisementController::GetLastWatchTime(AdType type) const {
    // Returned as it is when the config has no placement of this type.
    Runtime::DateTime last;
    for (const PlacementInfo& info : _adsConfig->Placements) {
        if (info.Type == type) last = std::max(last, _state->LastWatchTime.Get(info.Name));
    }
    return last;
}

int32_t AdvertisementController::GetPlacementTotalWatchCount(const std::string& placement) const {
    return _state->TotalAdWatchedCount.Get(placement);
}

int32_t AdvertisementController::GetPlacementDailyWatchCount(const std::string& placement) const {
    // This count serves the analytics. Limits, intervals and rewards go by
    // GetPlacementDailyUseCount, which reads a different record.
    return _state->DayInfo.AdWatchCount.Get(placement);
}

int32_t AdvertisementController::GetPlacementDailyUseCount(const std::string& placement) const {
    return _state->DayInfo.PlacementUses.Get(placement).Count;
}

int32_t AdvertisementController::LevelsSinceLastRewardVideo() const {
    return _state->LevelsPassedSinceLastRewardVideo;
}

void AdvertisementController::LogAdWatchedLevel(const std::string& source) {
    // Stores the same level count that CanShowAd later passes to CheckLevelsPerImpression, so the
    // two must go on using the same measure.
    _state->DayInfo.LogAdWatchedLevel(source, Owner.ProgressController->TotalCompletedLevelsCount());
}

double AdvertisementController::CalculateEcpmForAdType(AdType adType, double revenue) {
    // A revenue of 0.02 is an eCPM of 20 for a rewarded video. An interstitial's is scaled by the
    // multiplier as well, and other types give 0.
    if (adType == AdType::Interstitial) return revenue * 1000 * InterstitialEcpmMultiplier;
    return adType == AdType::RewardedVideo ? revenue * 1000 : 0;
}

double AdvertisementController::PlayerEcpm() const {
    return _state->PlayerEcpm;
}

double AdvertisementController::PlayerAdRewardEcpm() const {
    return _state->PlayerAdRewardEcpm;
}

double AdvertisementController::PlayerInterstitialEcpm() const {
    return _state->PlayerInterstitialEcpm;
}

void AdvertisementController::ForceSetPlayerEcpm(double ecpm) {
    // Overwrites the stored maximum, so it can also lower it. The values by type stay as they are,
    // and a later ad raises this one again only if its eCPM is higher.
    _state->PlayerEcpm = ecpm;
    Owner.Save(false);
}

void AdvertisementController::ForceSetPlayerRewardedEcpm(double ecpm) {
    // Leaves the overall PlayerEcpm alone, even if the new value is above it.
    _state->PlayerAdRewardEcpm = ecpm;
    Owner.Save(false);
}

void AdvertisementController::ForceSetPlayerInterstitialEcpm(double ecpm) {
    _state->PlayerInterstitialEcpm = ecpm;
    Owner.Save(false);
}

}  // namespace Rerorod
