#include "game/core/ads/AdPlacementRules.h"

#include <algorithm>
#include <cmath>

#include "game/config/ads/AdsConfig.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/AdvertisementState.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/environment/NetworkController.h"
#include "game/core/environment/SessionController.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/TarvelgameLevelController.h"
#include "game/core/lives/EnergyController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "runtime/Text.h"

namespace Rerorod {

namespace {

bool Fails(const std::optional<ConditionalValue>& condition, double value) {
    return condition && !condition->CheckValue(value);
}

}  // namespace

AdPlacementRules::AdPlacementRules(const AdvertisementController& ads, const PlacementInfo& placement)
    : _ads(ads), _placement(placement), _state(*ads._state), _game(ads.Owner), _now(ads.CurrentTime()) {}

AdSkippedReason AdPlacementRules::FirstObjection() const {
    using Rules = AdPlacementRules;
    for (const auto check : {&Rules::CheckSwitches, &Rules::CheckPlayer, &Rules::CheckAdDay,
                             &Rules::CheckHistory, &Rules::CheckRunningLevel, &Rules::CheckGroup}) {
        if (const AdSkippedReason reason = (this->*check)(); reason != AdSkippedReason::None) return reason;
    }
    return AdSkippedReason::None;
}

bool AdPlacementRules::AllowsCurrentLevel() const {
    return !Fails(_placement.ProgressLevel, _game.ProgressController->FinishedRegularLevelsCount());
}

bool AdPlacementRules::IsDayLimitReached() const {
    const int32_t limit = _ads._adsConfig->PlacementsParams.DailyLimitAdRewardParams.Value;
    return _placement.Type == AdType::RewardedVideo &&
           _state.DayInfo.IsPlacementTypeCapped(AdType::RewardedVideo, limit);
}

AdSkippedReason AdPlacementRules::CheckSwitches() const {
    using enum AdSkippedReason;
    if (!_ads.AdvertisementAvailable()) return PlacementAdNotAvailable;
    if (!_game.NetworkController->IsAvailable()) return NetworkError;
    if (!_placement.Enabled && !IsTestedInterstitial()) return PlacementDisabledInConfigs;
    if (_ads.IsPlacementCapped(_placement.Name)) return AdWatchCountCapped;
    return None;
}

AdSkippedReason AdPlacementRules::CheckPlayer() const {
    using enum AdSkippedReason;
    const PurchasesController& purchases = *_game.PurchasesController;
    if (!AllowsCurrentLevel()) return PlacementDisabledForCurrentLevel;
    if (_placement.Type == AdType::RewardedVideo && !_placement.ShowForPayers && purchases.IsPayer())
        return PlacementDisabledForPayers;
    if (!IsTestedInterstitial() &&
        !_placement.CountryInfo.IsCountryAllowed(_game.GeoInformationController->UserCountryCode()))
        return PlacementDisabledForCurrentCountry;
    if (Fails(_placement.PlayerBookings, std::trunc(purchases.TotalMoneySpent())))
        return PlacementDisabledByTotalIapMoneySpend;
    if (Fails(_placement.EnergyAmount, _game.EnergyController->EnergyAmount()))
        return PlacementNotAvailableForEnergyAmount;
    if (Fails(_placement.DaysSinceLastPlayed, _ads._daysSinceLastPlayed))
        return PlacementDisabledByLastPlayDate;
    if (Fails(_placement.HoursSinceFirstLaunch,
              std::trunc((_now - _game.SessionController->InstallDate()).TotalHours())))
        return PlacementDisabledByHoursSinceFirstLaunch;
    return None;
}

AdSkippedReason AdPlacementRules::CheckAdDay() const {
    using enum AdSkippedReason;
    const AdSessionInfo& day = _state.DayInfo;
    const AdType type = _placement.Type;
    if (type == AdType::Interstitial && !day.AtLeastOneLevelWon) return WaitForFirstWinToday;
    if ((type == AdType::Interstitial || type == AdType::Banner) && _ads.IsNoAdsActive())
        return PlacementDisabledByNoAds;
    if (_placement.SkipFirstLevelToday && day.LevelsStarted <= 1) return SkipFirstLevelToday;
    if (IsDayLimitReached()) return PlacementDisabledByDayLimit;
    return None;
}

AdSkippedReason AdPlacementRules::CheckHistory() const {
    using enum AdSkippedReason;
    const double minutes = std::trunc((_now - _state.LastRewardedVideoWatchTime).TotalMinutes());
    if (Fails(_placement.MinutesSinceLastAdReward, minutes)) return PlacementDisabledByAdRewardedInterval;
    if (Fails(_placement.LevelsSinceLastAdReward, _state.LevelsPassedSinceLastRewardVideo) &&
        _ads.GetAdWatchCount(AdType::RewardedVideo) > 0)
        return PlacementDisabledByAdRewardLevels;
    if (Fails(_placement.EcpmRewarded, _state.PlayerAdRewardEcpm)) return PlacementDisabledByAdRewardEcpm;
    if (Fails(_placement.EcpmInterstitial, _state.PlayerInterstitialEcpm))
        return PlacementDisabledByAdInterstitialEcpm;
    if (!AllowsCampaign()) return PlacementDisabledByUaCampaign;
    return None;
}

AdSkippedReason AdPlacementRules::CheckRunningLevel() const {
    using enum AdSkippedReason;
    const bool isCrossword = _game.DefsController->FeaturesInfo()->NewGameplay;
    const TarvelgameLevelController& phrase = *_game.TarvelgameLevelController;
    const int32_t least = _placement.MinProgressCurrentLevel, most = _placement.MaxProgressCurrentLevel;
    if (!isCrossword && least != 0 && phrase.CompletionPercent() < least)
        return PlacementDisabledByMinCompletionPercent;
    if (!isCrossword && most != 0 && phrase.CompletionPercent() > most)
        return PlacementDisabledByMaxCompletionPercent;

    const Runtime::DateTime start =
        isCrossword ? _game.LevelController->GetStartLevelTime() : phrase.LevelStartTime();
    // One that lies ahead is of a time before the clock was set back.
    if (start <= _now && _now - start <= _placement.MinTimeSinceStartLevel.Span)
        return PlacementDisabledByLevelStartTime;
    const int32_t* uses = _state.PlacementPerAttemptCount.Find(_placement.Name);
    if (_placement.LimitPerAttemptLevel != 0 && uses && *uses >= _placement.LimitPerAttemptLevel)
        return PlacementDisabledByAttemptLimit;
    return None;
}

AdSkippedReason AdPlacementRules::CheckGroup() const {
    using enum AdSkippedReason;
    const auto group = _ads.GetPlacementGroupInfo(_placement.GroupId);
    const PlacementGroupEntry* uses = _state.DayInfo.PlacementGroupUses.Find(_placement.GroupId);
    if (!group || !uses) return None;
    if (!group->TimeDelay.IsZero() && _now - uses->LastWatchTime <= group->TimeDelay.Span)
        return PlacementDisabledByGroupTimeLimit;
    const int32_t levelsSince =
        _game.ProgressController->CurrentLevelId().LevelIndex - uses->LastLevelId.LevelIndex;
    // Each round counts its levels anew: a smaller index than the last one's lies in a later round.
    if (group->LevelDelay != 0 && levelsSince >= 0 && levelsSince <= group->LevelDelay)
        return PlacementDisabledByGroupLevelLimit;
    if (uses->Count >= group->GroupLimit) return PlacementDisabledByGroupWatchLimit;
    return None;
}

bool AdPlacementRules::IsTestedInterstitial() const {
    return _ads.InterstitialsTestMode && _placement.Type == AdType::Interstitial;
}

bool AdPlacementRules::AllowsCampaign() const {
    if (_placement.Campaign.Name.empty()) return true;
    const auto campaigns = Runtime::Split(_placement.Campaign.Name, ",", Runtime::EmptyParts::Skip);
    return std::ranges::count(campaigns, _game.AbTestConfigSelectionController->UaCampaign()) > 0;
}

}  // namespace Rerorod
