#pragma once

#include <limits>
#include <string>
#include <vector>

#include "game/basics/enums/PurchaseEnums.h"
#include "ql/docs/TimeDelta.h"
#include "runtime/DateTime.h"

namespace Rerorod {

/// Names one of the views that the purchases config describes.
struct PurchaseViewName {
    std::string Name;
};

/// When the window of a running sale opens by itself.
struct SaleAutoOpenConditions {
    /// Whenever the number of finished regular levels is a multiple of it; 0 for never.
    int32_t LevelsCompletedDelay = 0;
    /// When that long has passed since the last time. Zero: the window never opens by itself.
    QL::TimeDelta AutoOpenDelay;
};

/// Something to buy: a pack of coins, a bundle, a timed sale, a life without ads. It is paid with money, by
/// watching ads, or with hard currency. The record tells what the player gets, when and to whom the offer is
/// shown, and in which views. Several of one name are steps of the same offer. Limits that are not set let
/// everybody pass.
struct PurchaseInfo {
    /// What the start, the end and the duration of an offer without them hold.
    static const Runtime::DateTime IgnoreStartDate;
    static const Runtime::DateTime IgnoreEndDate;
    static const QL::TimeDelta InfiniteDuration;

    int32_t Slot = 0;
    std::string Name;
    /// The store knows it by a longer one, which depends on the player's country.
    std::string ShortProductId;
    PurchaseType PackType = PurchaseType::HardPack;
    std::string RewardName;
    bool IsLocalTime = false;
    int32_t AdRewardMultiplier = 1;
    Runtime::DateTime Start = IgnoreStartDate;
    Runtime::DateTime End = IgnoreEndDate;
    QL::TimeDelta Duration = InfiniteDuration;
    bool IsOneTimeOffer = false;
    bool IsOneTimeOfferWithAlert = false;
    float MaxPricePurchase = std::numeric_limits<float>::max();
    float MinIapPrice = 0;
    int32_t MaxAdPricePurchase = std::numeric_limits<int32_t>::max();
    std::string GroupId;
    int32_t PriceInAds = 0;
    int32_t MinLinearLevel = -1;
    int32_t MaxLinearLevel = std::numeric_limits<int32_t>::max();
    int32_t MinPrestigeLevel = -1;
    int32_t SalePriority = 0;
    QL::TimeDelta LoopTimeout;
    int32_t LoopLevels = 0;
    SaleShowTrigger ShowTrigger = SaleShowTrigger::Meta;
    float Price = 0;
    int32_t BuyCount = 999'999;
    int32_t LevelsSinceLastBuy = 0;
    QL::TimeDelta TimeSinceLastSession;
    QL::TimeDelta TimeSinceLastBuy;
    int32_t LevelsSinceLastRewardVideoAd = 0;
    QL::TimeDelta TimeSinceLastRewardVideoAd;
    int32_t HardStock = 0;
    std::vector<PurchaseViewName> Views;
    Rerorod::SaleAutoOpenConditions SaleAutoOpenConditions;
    int32_t MinimalHardStock = 0;
    int32_t MinAdPrice = 0;
    bool HasFreeOption = false;
    int32_t HardPrice = 0;
    /// The A/B group whose players see the offer; empty for everybody.
    std::string RequiredCohortName;
    float MinEcpm = 0;
    float MaxEcpm = 0;

    bool IsAdOffer() const { return PriceInAds > 0; }
    bool IsSingleAdOffer() const { return PriceInAds == 1; }
    bool IsIapOffer() const { return Price > 0; }
    bool IsHardOffer() const { return HardPrice > 0; }
    bool IsLooped() const { return LoopTimeout > QL::TimeDelta::Zero() || LoopLevels > 0; }
    bool IsRequiringAbTestCohort() const { return !RequiredCohortName.empty(); }
};

}  // namespace Rerorod
