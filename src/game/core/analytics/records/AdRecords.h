/*
 * Defines one small type for each advertising event, whose constructor hands the event name and
 * its properties to IAnalyticsEvent. The interstitial, rewarded and banner events then add the
 * impression data on top of their own properties. The revenue event has no properties and carries
 * its amount in the name. The promo events take their texts as given.
 */
#pragma once

#include "libs/analytics/IAnalyticsEvent.h"

/// Analytics events about advertisements, the makers' own included. What an ad network tells about an
/// impression replaces properties of the same names.
namespace Rerorod {

struct InterstitialAdStarted : QL::IAnalyticsEvent {
    explicit InterstitialAdStarted(const std::string& source)
        : IAnalyticsEvent{"ad_interstitial_started", {{"ad_placement", source}}} {}
};

struct InterstitialAdWatched : QL::IAnalyticsEvent {
    InterstitialAdWatched(int32_t watchCount, const QL::JsonValue& impressionData)
        : IAnalyticsEvent{"ad_interstitial",
                          {{"ad_type", "Interstitial"}, {"daily_watch_count", watchCount}}} {
        // Runs in the constructor's body, after the base has its own properties, and so the
        // network's values win: an "ad_type" in the impression data replaces "Interstitial".
        Add(QL::ToProperties(impressionData));
    }
};

struct RewardedAdWatched : QL::IAnalyticsEvent {
    RewardedAdWatched(int32_t watchCount, const QL::JsonValue& impressionData)
        : IAnalyticsEvent{"ad_rewarded_video",
                          {{"ad_type", "RewardedVideo"}, {"daily_watch_count", watchCount}}} {
        Add(QL::ToProperties(impressionData));
    }
};

struct BannerWatchedEvent : QL::IAnalyticsEvent {
    // The kind of ad is under "type" here, but under "ad_type" in the two events above. An
    // "ad_source" in the impression data replaces the one chosen from isInternal.
    BannerWatchedEvent(bool isInternal, const QL::JsonValue& impressionData)
        : IAnalyticsEvent{"ad_banner",
                          {{"type", "Banner"}, {"ad_source", isInternal ? "ostrel" : "mediation"}}} {
        Add(QL::ToProperties(impressionData));
    }
};

struct AdRevenueEvent : QL::IAnalyticsEvent {
    // Below 100 the name keeps the cents, from 100 on whole dollars with the rest dropped: 99
    // gives "ad_revenue_99cents", 100 gives "ad_revenue_1dollar" and 250 gives
    // "ad_revenue_2dollar".
    explicit AdRevenueEvent(int32_t centsAmount)
        : IAnalyticsEvent{centsAmount < 100 ? Runtime::Format("ad_revenue_{0}cents", centsAmount)
                                            : Runtime::Format("ad_revenue_{0}dollar", centsAmount / 100)} {}
};

struct PromoButtonEnabledEvent : QL::IAnalyticsEvent {
    // Takes the id before the project, while the click and reward events below take the project
    // first. Both are strings, so swapped arguments still compile.
    PromoButtonEnabledEvent(const std::string& promoId, const std::string& promoProject, bool hasReward)
        : IAnalyticsEvent{
              "promo_button_enabled",
              {{"promo_project", promoProject}, {"promo_id", promoId}, {"reward_enabled", hasReward}}} {}
};

struct CrossPromoWindowsOpened : QL::IAnalyticsEvent {
    // The project goes out as "project" here and as "promo_project" in the other promo events, so
    // a query across them needs both names.
    CrossPromoWindowsOpened(const std::string& openReason, const std::string& promoId,
                            const std::string& promoProject)
        : IAnalyticsEvent{"promo_window_opened",
                          {{"open_reason", openReason}, {"promo_id", promoId}, {"project", promoProject}}} {}
};

struct PromoWindowButtonClickedEvent : QL::IAnalyticsEvent {
    PromoWindowButtonClickedEvent(const std::string& promoProject, const std::string& promoId)
        : IAnalyticsEvent{"promo_click_play", {{"promo_project", promoProject}, {"promo_id", promoId}}} {}
};

struct PromoRewardReceived : QL::IAnalyticsEvent {
    PromoRewardReceived(const std::string& promoProject, const std::string& promoId)
        : IAnalyticsEvent{"promo_reward_received", {{"promo_project", promoProject}, {"promo_id", promoId}}} {
    }
};

}  // namespace Rerorod
