#include "game/core/ads/AdPlacementType.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(AdPlacementType, "Rerorod.Manager.Common.AdPlacementType", Life, Upgrade, PreLevelBoost,
              PostLevelBoost, SponsorChest, InterstitialEndOfLevel, TaskWindowReward, InterstitialLevelLeft,
              InterstitialFailedLevel, ReplayBoosterRecommendation, AdOffer, MultiplicationRewards, Revive,
              AdBooster, InterstitialReplayLevel, InterstitialAdBreak, InterstitialLevelStart,
              RewardedAdBreak)

DESCRIBE_ENUM(AdStatus, "Rerorod.Manager.Common.AdStatus", FullyAvailable, NoAdAvailable,
              PlacementNotAvailable, PlacementCapped)

DESCRIBE_ENUM(AdSkippedReason, "Rerorod.Core.Controller.AdSkippedReason", None, Unknown, NetworkError,
              SkippedByPreviousRewardAd, InternalErrorAdProviderNotFound,
              InternalErrorAdManagerPlacementInfoNotFound, InternalErrorPlacementInfoNotFound,
              AdWatchCountCapped, AdNotReadyYet, AdLevelPerImpressionsCheckFailed, PlacementAdNotAvailable,
              PlacementDisabledInConfigs, PlacementDisabledForCurrentLevel,
              PlacementNotAvailableForEnergyAmount, PlacementDisabledForPayers,
              PlacementDisabledForCurrentCountry, PlacementDisabledByTotalIapMoneySpend,
              PlacementDisabledByLastPlayDate, PlacementDisabledByHoursSinceFirstLaunch,
              PlacementDisabledByDayLimit, PlacementDisabledByAdRewardedInterval,
              PlacementDisabledByAdRewardLevels, PlacementDisabledByAdRewardEcpm,
              PlacementDisabledByAdInterstitialEcpm, PlacementDisabledByUaCampaign,
              PlacementDisabledByMinCompletionPercent, PlacementDisabledByMaxCompletionPercent,
              PlacementDisabledByLevelStartTime, PlacementDisabledByAttemptLimit,
              PlacementDisabledByGroupTimeLimit, PlacementDisabledByGroupLevelLimit,
              PlacementDisabledByGroupWatchLimit, PlacementProhibitedOnThePlatform, WaitForFirstWinToday,
              PlacementDisabledByNoAds, SkipFirstLevelToday)

}  // namespace Rerorod
