#pragma once

#include <cstdint>

namespace Rerorod {

/// The places in the game at which an ad may be shown.
enum class AdPlacementType : int32_t {
    Life = 0,
    Upgrade = 2,
    PreLevelBoost,
    PostLevelBoost,
    SponsorChest,
    InterstitialEndOfLevel,
    TaskWindowReward,
    InterstitialLevelLeft,
    InterstitialFailedLevel,
    ReplayBoosterRecommendation = 11,
    AdOffer,
    MultiplicationRewards,
    Revive,
    AdBooster,
    InterstitialReplayLevel = 17,
    InterstitialAdBreak,
    InterstitialLevelStart,
    RewardedAdBreak
};

/// How a button for an ad looks.
enum class AdStatus : int32_t { FullyAvailable, NoAdAvailable, PlacementNotAvailable, PlacementCapped };

/// Why a placement shows no ad now.
enum class AdSkippedReason : int32_t {
    None,
    Unknown,
    NetworkError,
    SkippedByPreviousRewardAd,
    InternalErrorAdProviderNotFound,
    InternalErrorAdManagerPlacementInfoNotFound,
    InternalErrorPlacementInfoNotFound,
    AdWatchCountCapped,
    AdNotReadyYet,
    AdLevelPerImpressionsCheckFailed,
    PlacementAdNotAvailable,
    PlacementDisabledInConfigs,
    PlacementDisabledForCurrentLevel,
    PlacementNotAvailableForEnergyAmount,
    PlacementDisabledForPayers,
    PlacementDisabledForCurrentCountry,
    PlacementDisabledByTotalIapMoneySpend,
    PlacementDisabledByLastPlayDate,
    PlacementDisabledByHoursSinceFirstLaunch,
    PlacementDisabledByDayLimit,
    PlacementDisabledByAdRewardedInterval,
    PlacementDisabledByAdRewardLevels,
    PlacementDisabledByAdRewardEcpm,
    PlacementDisabledByAdInterstitialEcpm,
    PlacementDisabledByUaCampaign,
    PlacementDisabledByMinCompletionPercent,
    PlacementDisabledByMaxCompletionPercent,
    PlacementDisabledByLevelStartTime,
    PlacementDisabledByAttemptLimit,
    PlacementDisabledByGroupTimeLimit,
    PlacementDisabledByGroupLevelLimit,
    PlacementDisabledByGroupWatchLimit,
    PlacementProhibitedOnThePlatform,
    WaitForFirstWinToday,
    PlacementDisabledByNoAds,
    SkipFirstLevelToday
};

}  // namespace Rerorod
