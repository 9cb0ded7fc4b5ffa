#include "libs/ad_system/AdSystemCommonLogic.h"

#include <algorithm>

#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_system/AdSystemSettings.h"
#include "libs/ad_system/CreativeFiles.h"

namespace Quenlor {

namespace {

using Entries = std::vector<DailyHistoryEntry>;

int32_t GetWatchCount(const Entries& entries, bool isThirdParty) {
    return static_cast<int32_t>(std::ranges::count(entries, isThirdParty, &DailyHistoryEntry::IsThirdParty));
}

int32_t GetOfflineWatchCount(const Entries& entries) {
    return static_cast<int32_t>(std::ranges::count_if(
        entries, [](const DailyHistoryEntry& entry) { return entry.IsOffline && !entry.IsThirdParty; }));
}

int32_t CountWith(const Entries& entries, std::string DailyHistoryEntry::* field, const std::string& text) {
    return static_cast<int32_t>(std::ranges::count(entries, text, field));
}

}  // namespace

std::string AdSystemCommonLogic::Name() const {
    return Runtime::ShortTypeName(typeid(*this));
}

// Turn and limits

bool AdSystemCommonLogic::ShouldShowAdBasedOnHistory() const {
    const Entries& today = History().CurrentDayEntries;
    const auto lastOwn =
        std::ranges::find(today.rbegin(), today.rend(), false, &DailyHistoryEntry::IsThirdParty);
    const bool isInternalAdWatched = lastOwn != today.rend();
    const int64_t thirdPartyCount = lastOwn - today.rbegin();
    const int32_t target = NextInternalAdShowCount(isInternalAdWatched);
    const bool isDue = thirdPartyCount + 1 >= target;
    _context.CommonSettings.Log(
        "Quenlor.AdSystemCommonLogic.ShouldShowNextInterstitial ({0}): shouldShowBasedOnHistory = {1}, "
        "isInternalAdWatched = {2}, currentThirdPartyCount = {3}, targetThirdPartyCount = {4}",
        Name(), isDue, isInternalAdWatched, thirdPartyCount, target);
    return isDue;
}

int32_t AdSystemCommonLogic::NextInternalAdShowCount(bool isInternalAdAlreadyWatched) const {
    return isInternalAdAlreadyWatched ? RulesForPlayer().NextShowCount : AdRules().FirstShowCount;
}

bool AdSystemCommonLogic::IsInternalAdWatchLimitReached() const {
    const AdRulesShowSettings& rules = RulesForPlayer();
    return (rules.DailyLimit >= 0 && InternalCurrentDayWatchCount() >= rules.DailyLimit) ||
           (rules.WeeklyLimit >= 0 && InternalCurrentWeekWatchCount() >= rules.WeeklyLimit);
}

bool AdSystemCommonLogic::IsPlayerPayer() const {
    const auto& isPayer = _context.SystemSettings.IsPlayerPayerCallback;
    return isPayer && isPayer();
}

const AdRulesShowSettings& AdSystemCommonLogic::RulesForPlayer() const {
    return IsPlayerPayer() ? AdRules().Paying : AdRules().Normal;
}

// The choice of a creative

const AdCommonConfig* AdSystemCommonLogic::TryGetMatchingAds(bool useFallbackConfig) const {
    const Creatives& usable = GetAllMatchingAds(_allMatchingAdsCache, useFallbackConfig);
    if (usable.empty()) return nullptr;
    const AdCommonConfig* next = usable.at(GetLessWatchedAdIndex(usable));
    _context.CommonSettings.Log(
        "Quenlor.AdSystemCommonLogic.TryGetMatchingRewardedVideo ({0}): ad found: Id = '{1}'", Name(),
        next->Id);
    return next;
}

AdSystemCommonLogic::Creatives& AdSystemCommonLogic::GetAllMatchingAds(Creatives& container,
                                                                       bool useFallbackConfig) const {
    container.clear();
    for (const AdCommonConfig& config : GetAdConfigs(useFallbackConfig)) {
        if (IsUsable(config, useFallbackConfig)) container.push_back(&config);
    }
    return container;
}

size_t AdSystemCommonLogic::GetLessWatchedAdIndex(const Creatives& allMatchingAds) const {
    const auto watches = [this](const AdCommonConfig* ad) { return GetCurrentWeekAdWatchCountById(ad->Id); };
    return static_cast<size_t>(std::ranges::min_element(allMatchingAds, {}, watches) -
                               allMatchingAds.begin());
}

bool AdSystemCommonLogic::IsUsable(const AdCommonConfig& config, bool useFallbackConfig) const {
    if (_context.SystemSettings.IsAppInstalledCallback(config.AppId)) return false;
    if (useFallbackConfig && !config.Video.empty()) {
        _context.CommonSettings.Log(
            "Quenlor.AdSystemCommonLogic.GetAllMatchingAds ({0}): skip ad '{1}' when image from fallback "
            "config is preferred",
            Name(), config.Id);
        return false;
    }
    if (!AdConfigsState().Get(config.Id, true)) {
        _context.CommonSettings.Log(
            "Quenlor.AdSystemCommonLogic.GetAllMatchingAds ({0}): skip invalid ad '{1}'", Name(), config.Id);
        return false;
    }
    return useFallbackConfig || !_context.Holder.State.IsRemoteConfigLoaded || ValidateAdConfig(config);
}

bool AdSystemCommonLogic::IsFileReady(const std::string& fileName) const {
    const RemoteResourceState* file = _context.Holder.State.RemoteResourceState.Find(fileName);
    return fileName.empty() || (file && file->Ready);
}

std::optional<AdUnitState> AdSystemCommonLogic::CreateAdUnitForPlacement(const std::string& placementName,
                                                                         bool useFallbackConfig) {
    return CreateAdUnitFromConfig(TryGetMatchingAds(useFallbackConfig), placementName, useFallbackConfig);
}

std::optional<AdUnitState> AdSystemCommonLogic::CreateAdUnitFromConfig(const AdCommonConfig* config,
                                                                       const std::string& placementName,
                                                                       bool useFallbackConfigVersion) {
    const AdSystemRuntimeStateHolder& holder = _context.Holder;
    const std::string& version = (useFallbackConfigVersion ? holder.FallbackConfig : holder.Config).Version;
    if (config) {
        const CreativeFiles& files = _context.Files;
        const std::string videoUrl = files.LoadVideoUrl(config->Video);
        const AdUnitState unit{.Id = config->Id,
                               .Placement = placementName,
                               .Sprite = files.LoadSprite(config->Image),
                               .VideoUrl = videoUrl,
                               .VideoClip = videoUrl.empty() ? files.LoadVideoClip(config->Video) : nullptr,
                               .Url = config->Url,
                               .Version = version,
                               .AppIcon = files.LoadSprite(config->AppIcon),
                               .AppTitle = config->AppTitle,
                               .AppDescription = config->AppDescription};
        if (AdConfigsState().Set(config->Id, unit.Sprite || unit.HasVideo())) return unit;
    }
    LogInvalid(config, version);
    return std::nullopt;
}

// The history

void AdSystemCommonLogic::TrackAdWatched(const std::string& id, const std::string& placementName,
                                         bool isThirdParty, bool isOfflineWatch) {
    _context.CommonSettings.Log("Quenlor.AdSystemCommonLogic.TrackAdWatched ({0}): isThirdParty = {1}",
                                Name(), isThirdParty);
    const DailyHistoryEntry entry{id, isThirdParty, isOfflineWatch, placementName};
    History().CurrentDayEntries.push_back(entry);
    History().CurrentWeekEntries.push_back(entry);
    _context.GlobalStateManager.SaveGlobalState();
}

void AdSystemCommonLogic::FlushDailyHistory() {
    _context.CommonSettings.Log("Quenlor.AdSystemCommonLogic.FlushDailyHistory ({0}): called", Name());
    AdHistory& history = History();
    history.TotalThirdPartyCount = ThirdPartyWatchCount();
    history.TotalInternalOfflineCount = InternalWatchOfflineCount();
    history.TotalInternalCount = InternalWatchCount();
    history.CurrentDayEntries.clear();
}

void AdSystemCommonLogic::FlushWeeklyHistory() {
    _context.CommonSettings.Log("Quenlor.AdSystemCommonLogic.FlushWeeklyHistory ({0}): called", Name());
    History().CurrentWeekEntries.clear();
}

int32_t AdSystemCommonLogic::InternalCurrentDayWatchCount() const {
    return GetWatchCount(History().CurrentDayEntries, false);
}

int32_t AdSystemCommonLogic::InternalCurrentWeekWatchCount() const {
    return GetWatchCount(History().CurrentWeekEntries, false);
}

int32_t AdSystemCommonLogic::InternalWatchCount() const {
    return History().TotalInternalCount + InternalCurrentDayWatchCount() -
           GetOfflineWatchCount(History().CurrentDayEntries);
}

int32_t AdSystemCommonLogic::InternalWatchOfflineCount() const {
    return History().TotalInternalOfflineCount + GetOfflineWatchCount(History().CurrentDayEntries);
}

int32_t AdSystemCommonLogic::ThirdPartyWatchCount() const {
    return History().TotalThirdPartyCount + GetWatchCount(History().CurrentDayEntries, true);
}

int32_t AdSystemCommonLogic::GetCurrentDayAdWatchCountByPlacement(const std::string& placementName) const {
    return CountWith(History().CurrentDayEntries, &DailyHistoryEntry::Placement, placementName);
}

int32_t AdSystemCommonLogic::GetCurrentDayAdWatchCountById(const std::string& id) const {
    return CountWith(History().CurrentDayEntries, &DailyHistoryEntry::Id, id);
}

int32_t AdSystemCommonLogic::GetCurrentWeekAdWatchCountById(const std::string& id) const {
    return CountWith(History().CurrentWeekEntries, &DailyHistoryEntry::Id, id) +
           GetCurrentDayAdWatchCountById(id);
}

// The two kinds

bool AdSystemInterstitialLogic::ValidateAdConfig(const AdCommonConfig& config) const {
    if (IsFileReady(config.Image) || IsFileReady(config.Video)) return true;
    _context.CommonSettings.Log(
        "Quenlor.AdSystemInterstitialLogic.ValidateAdConfig: skip non ready interstitial '{0}'", config.Id);
    return false;
}

void AdSystemInterstitialLogic::LogInvalid(const AdCommonConfig* config, const std::string& version) const {
    if (config) {
        _context.CommonSettings.Log(
            "Quenlor.AdSystemInterstitialLogic.CreateInterstitialAdUnitFromConfig: interstitial is invalid: "
            "Id = '{0}', Image = '{1}', Video = '{2}', Url = '{3}', Version = '{4}'",
            config->Id, config->Image, config->Video, config->Url, version);
    } else {
        _context.CommonSettings.LogError(
            "Quenlor.AdSystemInterstitialLogic.CreateInterstitialAdUnitFromConfig: no config provided");
    }
}

bool AdSystemRewardedLogic::ValidateAdConfig(const AdCommonConfig& config) const {
    if (IsFileReady(config.Video)) return true;
    _context.CommonSettings.Log(
        "Quenlor.AdSystemRewardedLogic.ValidateAdConfig: skip non ready rewarded video '{0}'", config.Id);
    return false;
}

void AdSystemRewardedLogic::LogInvalid(const AdCommonConfig* config, const std::string& version) const {
    if (config) {
        _context.CommonSettings.Log(
            "Quenlor.AdSystemRewardedLogic.CreateRewardedUnitFromConfig: rewarded video is invalid: Id = "
            "'{0}', Video = '{1}', Url = '{2}', Version = '{3}'",
            config->Id, config->Video, config->Url, version);
    } else {
        _context.CommonSettings.LogError(
            "Quenlor.AdSystemRewardedLogic.CreateRewardedUnitFromConfig: no config provided");
    }
}

}  // namespace Quenlor
