/*
 * Runs cross promos one at a time: picks the next promo that may be shown, times it, ends it and
 * queues its reward. The host should load the state, then call Init, then ask for promos with
 * RequestPromoStart. A config update refreshes the pictures, saves the state and checks whether
 * the current promo still holds. Progress lives in the saved state, so a promo and the pause after
 * it are stored as points in time.
 */
#include "libs/cross_promo/CrossPromoSystem.h"

#include <algorithm>

#include "engine/net/Links.h"
#include "ql/core/PlatformDetector.h"

namespace QL {

namespace {

constexpr int32_t MaxPictureRequests = 15;

}  // namespace

CrossPromoSystem::CrossPromoSystem(CrossPromoExternalSettings settings) : _settings(std::move(settings)) {
    // With the feature off, the packs are never created and config changes are not followed.
    // OnConfigUpdated can therefore use _resources without a test.
    if (!_settings.IsFeatureEnabled()) return;
    // The ids are passed as a function because there is no config yet; it only arrives with Init.
    _resources.emplace(
        [this] { return _promos.GetResourcePackIds(); },
        CdnResourcesExternalSettings{
            .ResourceNames = _settings.ResourceNames,
            .OptionalResourceNames = _settings.OptionalResourceNames,
            .BaseResourcesDownloadUrlGetter = _settings.UrlCallback,
            .ResourcesDownloadIntervalSet = _settings.ResourcesDownloadInterval,
            .LogCallback = _settings.LogCallback,
            .RemoteResourcePathFormat = CrossPromoConstants::RemoteResourcePathFormat,
            .EmbeddedResourcePathFormat = CrossPromoConstants::EmbeddedResourcePathFormat,
            .CachedResourcePathFormat = CrossPromoConstants::CachedResourcePathFormat,
            .RestartDownloadsForReadyResourcePacks = _settings.ManuallyTriggerResourcesProcessing,
            .MaxActiveWebRequestsCount = MaxPictureRequests,
            .ManuallyTriggerDownloadsProcessing = false});
    _configManager.OnConfigChanged.Subscribe(this, {this, &CrossPromoSystem::OnConfigUpdated});
}

void CrossPromoSystem::LoadGlobalState(const std::string& json) {
    if (IsFeatureAvailable()) _stateManager.LoadState(json);
}

// LoadGlobalState has to come first. The library's own config source reads the remembered config
// text from the state as it is built, and the first config makes OnConfigUpdated save the state,
// which would then still be empty.
void CrossPromoSystem::Init() {
    if (!IsFeatureAvailable()) return Destroy();
    _configManager.Init(_stateManager, _settings);
    _updater.Start();
}

void CrossPromoSystem::Destroy() {
    // The config goes first, so that no update can reach the packs after they are shut down.
    _configManager.Deinit();
    if (_resources) _resources->Deinit();
    _updater.Stop();
}

// Also runs when the source has no list yet; the promo list then counts as empty and the current
// promo is left alone.
void CrossPromoSystem::OnConfigUpdated() {
    _resources->RefreshResourcesDownloads();
    _stateManager.SaveState();
    TryEndCurrentPromo(false);  // its end may have waited for the config
}

// Starting

void CrossPromoSystem::RequestPromoStart() {
    if (!IsFeatureAvailable() || HasCurrentPromo()) return;
    // The pause is over at the very moment of NextPromoTimeStart, not only after it.
    if (_settings.CurrentTimeCallback() < _state.NextPromoTimeStart()) return;
    if (const PromoInfo* promo = GetNextPromo()) StartPromo(*promo);
}

// Goes round the list once, starting behind the last promo, and takes the first that passes the
// checks and has its pictures. With three promos and the last at index 0 it tries 1, 2, 0, so the
// same promo comes up again only if no other can.
const PromoInfo* CrossPromoSystem::GetNextPromo() {
    // If the last promo is empty or has left the config, its index is -1 and the search starts at
    // 0.
    const int32_t first = _promos.GetPromoIndex(_state.LastPromoId) + 1;
    for (int32_t i = 0; i < _promos.PromosCount(); ++i) {
        // The remainder wraps the index, as 3 of 3 becomes 0. An empty list never enters the loop,
        // so there is no division by zero.
        const PromoInfo& promo = *_promos.GetPromoInfo((first + i) % _promos.PromosCount());
        if (CanShowPromo(promo) && _resources->IsResourcePackReady(promo.PromoId)) return &promo;
        TrySendPromoSkippedEvent(promo);
    }
    return nullptr;
}

bool CrossPromoSystem::CanShowPromo(const PromoInfo& promo) const {
    const char* failed = FindFailedCheck(promo);
    _settings.Log(failed ? "Quenlor.PromoChecker.CanShowPromo: Promo {0} can't be shown. Checker {1} failed"
                         : "Quenlor.PromoChecker.CanShowPromo: Promo {0} can be shown",
                  promo.PromoId, failed);
    return !failed;
}

// Returns the name of the first condition that does not hold, for the log, or null if the promo
// may be shown. A level equal to MinLevel is enough: with MinLevel 10, level 9 fails and 10
// passes.
const char* CrossPromoSystem::FindFailedCheck(const PromoInfo& promo) const {
    if (std::ranges::count(promo.Platforms, StoreDetector::CurrentStore()) == 0) return "IsValidByStore";
    if (_settings.GlobalLevelIndexCallback() < promo.MinLevel) return "IsEnoughProgress";
    if (IsAppInstalled(promo)) return "IsAppNotInstalled";
    if (_rewards.HasPromoInRewardsQueue(promo.PromoId)) return "IsPromoRewardNotPending";
    if (_rewards.WasPromoRewardedPreviously(promo.PromoId)) return "IsPromoRewardsNotCollected";
    return nullptr;
}

bool CrossPromoSystem::IsAppInstalled(const PromoInfo& promo) const {
    // Apps forced to count as installed are looked up first, and for them the host is not asked.
    return IsFakeAppInstalled(promo.PromoProject) || _settings.IsAppInstalledCallback(promo.PromoProject);
}

void CrossPromoSystem::TrySendPromoSkippedEvent(const PromoInfo& promo) {
    // Each promo is reported once, and only if its app is installed; one passed over for another
    // reason stays unreported and can still be reported later.
    if (std::ranges::count(_state.SkippedPromoHistory, promo.PromoId) > 0 || !IsAppInstalled(promo)) return;
    _settings.AmplitudeLogEventCallback("promo_skipped",
                                        {{"game", promo.PromoProject}, {"reason", "AppAlreadyInstalled"}});
    _state.SkippedPromoHistory.push_back(promo.PromoId);
    _stateManager.SaveState();
}

void CrossPromoSystem::StartPromo(const PromoInfo& promo) {
    // The first time is the end of this promo, the second the earliest start of the next. Only one
    // matters at a time, so the other is set to the minimum.
    _state.SetTimes(_settings.CurrentTimeCallback() + promo.GetDuration(), Runtime::DateTime::MinValue());
    _state.CurrentPromoId = promo.PromoId;
    _stateManager.SaveState();
    _settings.AmplitudeLogEventCallback("promo_button_enabled", {{"promo_project", promo.PromoProject},
                                                                 {"promo_id", promo.PromoId},
                                                                 {"reward_enabled", !promo.Reward.empty()}});
}

// The current promo

std::string CrossPromoSystem::CurrentPromoId() const {
    return IsFeatureAvailable() ? _state.CurrentPromoId : std::string();
}

PublicPromoInfo CrossPromoSystem::CurrentPromo() {
    // Reading the current promo can end it and save the state. The id is then empty, and the
    // caller gets an empty info.
    TryEndCurrentPromo(false);
    return GetPublicPromoInfo(CurrentPromoId());
}

PublicPromoInfo CrossPromoSystem::GetPublicPromoInfo(const std::string& promoId) {
    const PromoInfo* promo = IsFeatureAvailable() ? _promos.GetPromoInfo(promoId) : nullptr;
    if (!promo) return {};
    PublicPromoInfo info{
        true, promoId, promo->PromoProject, promo->Reward, _state.CurrentPromoTimeEnd(), std::nullopt};
    // Without a ready pack the info is still returned, only with no pictures.
    if (const auto pack = _resources->GetResourcePack(promoId)) info.Resources = {promoId, pack->Resources};
    return info;
}

void CrossPromoSystem::ApplyPromo() {
    const PromoInfo* promo = CurrentPromoInfo();
    // Without a network the promo neither opens nor ends, so the player can try again.
    if (!promo ||
        NetworkReachabilityDetector::GetNetworkReachability() == Engine::NetworkReachability::NotReachable)
        return;
    // A refused link returns before the promo is ended, so the click earns nothing.
    if (!Engine::LeadsToWebOrStore(promo->AppsFlyerUrl))
        return _settings.LogError("Quenlor.CrossPromoSystem.ApplyPromo: refused to open '{0}'",
                                  promo->AppsFlyerUrl);
    Engine::Device::Shared().OpenUrl(promo->AppsFlyerUrl);
    // Ends a Click promo with its reward. An Install promo goes on until its app is found or its
    // time is up.
    TryEndCurrentPromo(true);
}

void CrossPromoSystem::TryEndCurrentPromo(bool isClicked) {
    // Before a config has come, every promo would look as if it had been withdrawn.
    if (!HasCurrentPromo() || !_promos.HasConfig()) return;
    // Tested before the other reasons, so a promo without its pictures ends unrewarded even if it
    // was clicked or its app is installed.
    if (!_resources->IsResourcePackReady(_state.CurrentPromoId)) {
        _settings.Log(
            "Quenlor.CrossPromoSystem.TryEndCurrentPromo: Resources not ready for current promo. Ending "
            "promo.");
        return EndCurrentPromo(false);
    }
    const PromoInfo* promo = CurrentPromoInfo();
    const bool byTime = _settings.CurrentTimeCallback() >= _state.CurrentPromoTimeEnd();
    // Several reasons can hold at once. For an Install promo that ran out at 12:00 and is checked
    // at 12:05 with the app present, time and install are both true, and the reward is still
    // given.
    const bool byInstall = promo && promo->PromoType == PromoType::Install && IsAppInstalled(*promo);
    const bool byClick = promo && promo->PromoType == PromoType::Click && isClicked;
    // A promo that the config no longer lists ends here too, without a reward.
    if (promo && !byTime && !byInstall && !byClick) return;
    _settings.Log(
        "Quenlor.CrossPromoSystem.TryEndCurrentPromo: Trying to end current promo. Is ended by time? {0}. "
        "Is ended by app installed? {1}. Is ended no info about promo? {2}. Is ended by click {3}",
        byTime, byInstall, !promo, byClick);
    EndCurrentPromo(byInstall || byClick);
}

void CrossPromoSystem::EndCurrentPromo(bool withReward) {
    // Looked up before the current id is cleared below.
    const PromoInfo* promo = CurrentPromoInfo();
    // A promo that ends at 12:00 with a timeout of two hours lets the next start from 14:00. One
    // no longer in the config has no timeout, so the next may start at once.
    const Runtime::TimeSpan timeout = promo ? promo->GetTimeoutToNextPromo() : Runtime::TimeSpan();
    _state.SetTimes(Runtime::DateTime::MinValue(), _settings.CurrentTimeCallback() + timeout);
    // The id moves to LastPromoId, where GetNextPromo continues. The reward takes it from there,
    // as the current id is already empty.
    _state.LastPromoId = std::exchange(_state.CurrentPromoId, {});
    if (withReward) _rewards.AddToPendingRewards(_state.LastPromoId);
    // Needed although queuing a reward saves as well, since a promo can end without one or already
    // be in the queue.
    _stateManager.SaveState();
}

// Rewards and pictures

PublicPromoInfo CrossPromoSystem::GetPendingRewardPromoInfo() {
    // With no reward waiting the id is empty, which GetPublicPromoInfo turns into an empty info.
    return IsFeatureAvailable() ? GetPublicPromoInfo(_rewards.GetPendingRewardPromoId()) : PublicPromoInfo();
}

void CrossPromoSystem::ApplyReward(const std::string& promoId) {
    if (IsFeatureAvailable()) _rewards.ApplyReward(promoId);
}

void CrossPromoSystem::ProcessDownloadedResources() {
    if (IsFeatureAvailable()) _resources->RefreshResourcesDownloads();
}

void CrossPromoSystem::ReloadCachedResourcesInfo() {
    if (_resources) _resources->ReloadCachedResourcesInfo();
}

bool CrossPromoSystem::IsFakeAppInstalled(const std::string& appId) const {
    return std::ranges::count(_state.InstalledApps, appId) > 0;
}

void CrossPromoSystem::ForceCountAppAsInstalled(const std::string& appId) {
    // The test for an existing entry keeps an app from being listed twice.
    if (_resources && !IsFakeAppInstalled(appId)) _state.InstalledApps.push_back(appId);
}

void CrossPromoSystem::RemoveForceInstallationStatus(const std::string& appId) {
    // Takes back only the forced status; an app that the host reports as installed still counts.
    std::erase(_state.InstalledApps, appId);
}

}  // namespace QL
