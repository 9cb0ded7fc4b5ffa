#include "game/core/ads/AdvertisementController.h"

#include <algorithm>
#include <utility>

#include "engine/files/Preferences.h"
#include "engine/objects/World.h"
#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/config/ads/AdsConfig.h"
#include "game/config/rewards/RewardItem.h"
#include "game/core/ads/AdvertisementState.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/ads/providers/AdProviderFactory.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/RerorodConfigLoader.h"
#include "game/core/environment/SessionController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "game/events/AdEvents.h"
#include "game/events/LevelEvents.h"
#include "game/events/ResourceEvents.h"
#include "game/events/SceneEvents.h"
#include "game/events/ServiceEvents.h"
#include "libs/ad_system/IAdSystem.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"
#include "runtime/Numbers.h"

namespace Rerorod {

using QL::EventManager;

namespace {

/// Outlasts the controller, whose successor then needs no new start-up to have ads.
struct AdsStart {
    bool HasHappened = false;
};

}  // namespace

AdvertisementController::AdvertisementController(GameState& owner)
    : StateController(owner),
      _adsConfig(std::make_shared<const AdsConfig>()),
      _updater([this] { UpdateState(); }, UpdateInterval) {}

AdvertisementController::~AdvertisementController() = default;

void AdvertisementController::TryRefreshConfig() {
    const bool wasBannerEnabled = IsBannerEnabled();
    if (const auto config = OrvantaContext::Instance().ConfigsLoader->GetLatest<AdsConfig>())
        _adsConfig = config;
    if (wasBannerEnabled && !IsBannerEnabled()) HideBanner();
    EventManager::Fire(ConfigReloaded{"AdsConfig"});
}

void AdvertisementController::PostLoad() {
    StateController::PostLoad();
    // Also while it is switched off: it hears of every ad, and would save over the history that it has not
    // read. Without one the ad system forgets that of the player before.
    AdSystem()->LoadGlobalState(_state->AdSystemState.empty() ? "{}" : _state->AdSystemState);
    SetupUserProperties();
    _updater.Start();
    const SessionController& sessions = *Owner.SessionController;
    _daysSinceLastPlayed = (sessions.SessionStartTime() - sessions.PrevSessionStartTime()).Days();

    // Earlier versions spared everybody who had paid.
    if (std::exchange(_state->NeedCheckForNoAds, false) && Owner.PurchasesController->IsPayer())
        AddNoAdsTime(QL::TimeDelta(Runtime::TimeSpan::FromDays(3650)));
    for (const auto& [name, watched] : _state->TotalAdWatchedCount)
        _state->TotalAdWatchStartCount[name] = std::max(_state->TotalAdWatchStartCount.Get(name), watched);
    if (!_adsConfig->AdBehavior.AdSwapInfo.SavePriceBetweenSession) {
        _state->LastInterstitialRevenue = _state->LastRewardedRevenue = 0;
        Owner.Save(false);
    }

    EventManager::Subscribe<PurchaseStateUpdated>(this,
                                                  {this, &AdvertisementController::OnPurchaseStateUpdated});
    EventManager::Subscribe<Tarvelgame_LevelStart>(this, {this, &AdvertisementController::OnLevelStart});
    EventManager::Subscribe<LoadFailed>(this, {this, &AdvertisementController::OnLoadFailed});
    EventManager::Subscribe<LevelFinished>(this, {this, &AdvertisementController::OnLevelFinished});
    if (Engine::World::Get().Part<AdsStart>().HasHappened) TryInitializeAdaptersAsync().Forget();
}

void AdvertisementController::Reset() {
    StateController::Reset();
    UseProvider(nullptr);
    _updater.Stop();
    EventManager::Unsubscribe<PurchaseStateUpdated>({this, &AdvertisementController::OnPurchaseStateUpdated});
    EventManager::Unsubscribe<Tarvelgame_LevelStart>({this, &AdvertisementController::OnLevelStart});
    EventManager::Unsubscribe<LoadFailed>({this, &AdvertisementController::OnLoadFailed});
    EventManager::Unsubscribe<LevelFinished>({this, &AdvertisementController::OnLevelFinished});
}

void AdvertisementController::OnClockSetBack(Runtime::TimeSpan by) {
    StateController::OnClockSetBack(by);
    // What has no end must not get one when the date is right again.
    if (IsEndlessNoAdsActive()) _state->NoAdsEndTime += std::max(by, Runtime::TimeSpan());
}

void AdvertisementController::OnAppFocus(bool inFocus) {
    if (inFocus) UpdateState();
}

void AdvertisementController::OnAppPause(bool inPause) {
    if (_advertisementProvider) _advertisementProvider->OnAppPause(inPause);
}

void AdvertisementController::OnLevelStart(const Tarvelgame_LevelStart&) {
    _isLevelOpening = false;
    _state->PlacementPerAttemptCount.Clear();
}

void AdvertisementController::OnLoadFailed(const LoadFailed&) {
    int32_t& starts = _state->DayInfo.LevelsStarted;  // none, if a new day has begun meanwhile
    if (std::exchange(_isLevelOpening, false)) starts = std::max(starts - 1, 0);
}

void AdvertisementController::OnLevelFinished(const LevelFinished& event) {
    _state->LevelsPassedSinceLastRewardVideo =
        Runtime::SaturatingAdd(_state->LevelsPassedSinceLastRewardVideo, 1);
    if (event.FinishReason == LevelFinishReason::LevelWon) _state->DayInfo.AtLeastOneLevelWon = true;
}

void AdvertisementController::OnPurchaseStateUpdated(const PurchaseStateUpdated& event) {
    if (event.IsSuccess && !IsBannerEnabled()) HideBanner();
}

Runtime::DateTime AdvertisementController::CurrentTime() const {
    return Owner.TimeController->InterpolatedTime();
}

// The provider

void AdvertisementController::TryCreateAdvertisementProvider() {
    if (!_advertisementProvider && Engine::World::Get().IsPlaying())
        UseProvider(AdProviderFactory::CreateAdProvider(false));
}

void AdvertisementController::Cheat_SelectAdProvider(bool useFake) {
    UseProvider(AdProviderFactory::CreateAdProvider(useFake));
    // Also the fake one, which is always ready: the maker's ads beside it would never report their end.
    _advertisementProvider->Init().Forget();
}

void AdvertisementController::UseProvider(std::shared_ptr<IAdvertisementProvider> provider) {
    if (_advertisementProvider) _advertisementProvider->Destroy();
    _advertisementProvider = std::move(provider);
    if (_advertisementProvider)
        EventManager::Subscribe<AdvertisementWatched>(this, {this, &AdvertisementController::OnAdShown});
    else
        EventManager::Unsubscribe<AdvertisementWatched>({this, &AdvertisementController::OnAdShown});
}

Engine::Task<> AdvertisementController::TryInitializeAdaptersAsync() {
    Engine::World::Get().Part<AdsStart>().HasHappened = true;
    if (!Owner.DefsController->FeaturesInfo()->Advertisement || !PrivacyFlow::IsSettled()) co_return;
    TryCreateAdvertisementProvider();
    if (!_advertisementProvider) {
        QL::Log::TraceError(
            RerorodLogTag::Ads,
            "Something went wrong. Advertisement provider is null even after trying to create it. "
            "Ad initialization was skipped.");
        co_return;
    }
    try {
        if (!IsProviderInitialized()) co_await _advertisementProvider->Init();
    } catch (...) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
    }
}

bool AdvertisementController::AdvertisementAvailable() const {
    return Owner.DefsController->FeaturesInfo()->Advertisement && IsProviderInitialized();
}

bool AdvertisementController::IsProviderInitialized() const {
    return _advertisementProvider && _advertisementProvider->IsInitialized();
}

bool AdvertisementController::IsRewardedVideosAvailable() const {
    return _advertisementProvider && _advertisementProvider->IsRewardedVideoAvailable();
}

bool AdvertisementController::IsInterstitialReady() const {
    return _advertisementProvider && _advertisementProvider->IsInterstitialReady();
}

// The mediation keeps one loaded also while the maker has one of his own.
void AdvertisementController::TryLoadInterstitial() {
    if (!_advertisementProvider) return;
    const auto* wrapper = dynamic_cast<const IAdvertisementProviderWrapper*>(_advertisementProvider.get());
    if ((wrapper ? wrapper->ThirdPartyProvider() : *_advertisementProvider).IsInterstitialReady()) return;
    _advertisementProvider->LoadInterstitial();
    IsLoadInterstitialCalled = true;
}

void AdvertisementController::ResetAdCallbacks() {
    if (_advertisementProvider) _advertisementProvider->ClearState();
}

// Showing

bool AdvertisementController::TryShowAd(const std::string& placementName, FinishAction onFinish) {
    if (!Configs::IsProd() && SkipAdsTestMode()) {
        if (onFinish) onFinish(placementName, true);
        return true;
    }
    AdSkippedReason reason{};
    if (!CanShowAd(placementName, reason)) return false;
    const auto info = GetPlacementInfo(placementName);
    if (info->Type == AdType::Interstitial && std::exchange(_skipNextInterstitial, false)) return false;
    _skipNextInterstitial |= info->SkipNextInterstitial;

    const auto rewards = ConvertRewardInfosToRewardItems(GetPlacementReward(placementName, -1), "ads");
    const AdType adType = SwapAdTypeIfNeeded(GetAvailableAdType(placementName), placementName);
    LogAdStart(adType, placementName);
    ++_state->TotalAdWatchStartCount[placementName];
    if (adType != AdType::Banner && IsBannerEnabled() && Owner.DefsController->FeaturesInfo()->AdSystem &&
        _advertisementProvider->IsBannerVisible()) {
        HideBanner();
        _needToRestoreBanner = true;
    }
    // Last, and with a hold on the provider: an answer may come at once, and do anything.
    const auto provider = _advertisementProvider;
    provider->ShowAd(adType, std::move(onFinish), placementName, rewards);
    return true;
}

bool AdvertisementController::SkipAdsTestMode() {
    return Engine::Preferences::Shared().GetInt(SkipAdsPrefsKey) == 1;
}

void AdvertisementController::SwitchSkipAdsMode() {
    Engine::Preferences::Shared().SetInt(SkipAdsPrefsKey, SkipAdsTestMode() ? 0 : 1);
}

void AdvertisementController::TryLoadBanner() {
    if (IsPlacementAvailable(BannerPlacementName)) _advertisementProvider->TryLoadBanner();
}

void AdvertisementController::HideBanner() {
    if (_advertisementProvider) _advertisementProvider->HideBanner();
}

void AdvertisementController::OnDebugPanelVisibilityChanged(bool isVisible) {
    if (isVisible && IsBannerEnabled()) {
        HideBanner();
        _needToRestoreBanner = true;
    } else if (!isVisible && std::exchange(_needToRestoreBanner, false)) {
        ShowBanner();
    }
}

// The ad day

void AdvertisementController::UpdateState() {
    // Ads may have been switched on since the start.
    if (!IsProviderInitialized() && Engine::World::Get().Part<AdsStart>().HasHappened)
        TryInitializeAdaptersAsync().Forget();
    UpdateDay();
}

void AdvertisementController::UpdateDay() {
    if (!Owner.TimeController->IsAvailable()) return;
    const bool hasBegun = _state->NextRefreshTime != Runtime::DateTime::MinValue();
    if (hasBegun && CurrentTime() <= _state->NextRefreshTime) return;
    _state->NextRefreshTime = CurrentTime().AddHours(24);
    if (hasBegun) {
        _state->ResetDayInfo();
        OnResetDayInfo.Fire();
    }
    Owner.Save(false);
}

void AdvertisementController::CountLevelStart() {
    ++_state->DayInfo.LevelsStarted;
    _isLevelOpening = true;
}

void AdvertisementController::TryLogAdShopOpening() {
    _state->DayInfo.LogAdShopOpening();
}

bool AdvertisementController::IsAdShopShownToday() const {
    return _state->DayInfo.ShownShopByAd;
}

void AdvertisementController::TrySetSponsorAdUnlockedTime(const std::string& sponsorAdPlacement) {
    if (SponsorAdUnlockedTime() != Runtime::DateTime::MinValue()) return;
    if (!IsPlacementAvailableForCurrentLevel(sponsorAdPlacement)) return;
    _state->SponsorAdUnlockedTime = CurrentTime();
    Owner.Save(false);
}

Runtime::DateTime AdvertisementController::SponsorAdUnlockedTime() const {
    return _state->SponsorAdUnlockedTime;
}

// Time without ads

bool AdvertisementController::IsNoAdsActive() const {
    return _state->NoAdsEndTime >= CurrentTime();
}

bool AdvertisementController::IsEndlessNoAdsActive() const {
    return (_state->NoAdsEndTime - CurrentTime()).TotalDays() > EndlessNoAdsThresholdDays;
}

void AdvertisementController::AddNoAdsTime(QL::TimeDelta noAdsTime) {
    if (IsEndlessNoAdsActive()) return;
    _state->NoAdsEndTime = std::max(_state->NoAdsEndTime, CurrentTime()) + noAdsTime;
    HideBanner();
    EventManager::Fire(NoAdsTimeAdded{noAdsTime});
}

void AdvertisementController::LogNoAdsShownTime() {
    _state->NoAdsLastWatchTime = CurrentTime();
}

Runtime::DateTime AdvertisementController::GetNoAdsLastShownDate() const {
    return _state->NoAdsLastWatchTime;
}

// The maker's own ads

Quenlor::IAdSystem* AdvertisementController::AdSystem() {
    return OrvantaContext::Instance().AdSystem.get();
}

bool AdvertisementController::IsAdSystemEnabled() const {
    return Owner.DefsController->FeaturesInfo()->AdSystem;
}

void AdvertisementController::SaveAdSystemState(const std::string& json) {
    _state->AdSystemState = json;
    Owner.Save(true);
}

}  // namespace Rerorod
