#pragma once

#include "ql/docs/TimeDelta.h"

namespace Rerorod {

// What boosters do in phrase and crossword levels.

/// Multiplies the letter clues that the player is given.
struct ClueBonusBoosterInfo {
    int32_t AdditionalCluesMultiplier = 0;
};

/// Adds to what every won level gives.
struct AdditionalRewardBoosterInfo {
    int32_t LevelRewardPercent = 0;
};

/// Opens letters at the start of a level.
struct BookWormBoosterInfo {
    int32_t OpenLettersAmount = 0;
};

// What boosters do in kitchen levels.

struct KingsFeastBoosterInfo {
    float PriceIncreaseCoefficient = 0;
};

struct RoyalLevelBoosterInfo {
    float TimeSpeedMultiplier = 0;
    bool ForceEnableTips = false;
    float TipsMultiplier = 0;
};

struct PositiveFreezeBoosterInfo {
    QL::TimeDelta FreezeLevelTime;
};

struct AdditionalVisitorsBoosterInfo {
    int32_t VisitorsForMoney = 0;
    int32_t VisitorsForAd = 0;
};

struct AdditionalTimeBoosterInfo {
    QL::TimeDelta TimeForMoney;
    QL::TimeDelta TimeForAd;
    QL::TimeDelta VisitorFreezeDuration;
};

struct BoosterParams {
    KingsFeastBoosterInfo KingsFeast;
    RoyalLevelBoosterInfo RoyalLevel;
    PositiveFreezeBoosterInfo PositiveFreeze;
    Rerorod::AdditionalVisitorsBoosterInfo AdditionalVisitorsBoosterInfo;
    Rerorod::AdditionalTimeBoosterInfo AdditionalTimeBoosterInfo;
    ClueBonusBoosterInfo ClueBonus;
    AdditionalRewardBoosterInfo AdditionalReward;
    BookWormBoosterInfo BookWorm;
};

/// From how many attempts at a level on the player is shown boosters for it, and one for watching an ad.
struct ReplayBoosterRecommendationInfo {
    int32_t ShowRecommendationWindowMinAttempts = 0;
    int32_t ShowAdBoosterMinAttempts = 0;
};

/// How strong boosters are, and when they are recommended.
struct BalanceInfo {
    Rerorod::ReplayBoosterRecommendationInfo ReplayBoosterRecommendationInfo;
    Rerorod::BoosterParams BoosterParams;
};

}  // namespace Rerorod
