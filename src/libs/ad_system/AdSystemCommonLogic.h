#pragma once

#include <optional>

#include "libs/ad_system/state/AdSystemGlobalState.h"
#include "libs/ad_system/state/AdSystemRuntimeState.h"
#include "libs/ad_system/state/AdUnitState.h"

namespace Quenlor {

class CreativeFiles;

/// Keeps the history of one kind of ad and answers from it: whose turn it is, whether the player has seen
/// enough of the maker's own, and which creative comes next. "Internal" ads are those that are not the
/// mediation's. It holds nothing itself, so a new config or a loaded state counts at once.
class AdSystemCommonLogic {
public:
    using Creatives = std::vector<const AdCommonConfig*>;
    struct Context {
        const AdCommonSettings& CommonSettings;
        const AdSystemSettings& SystemSettings;
        AdSystemGlobalStateManager& GlobalStateManager;
        const CreativeFiles& Files;
        AdSystemRuntimeStateHolder& Holder;
    };

    explicit AdSystemCommonLogic(Context context) : _context(context) {}
    virtual ~AdSystemCommonLogic() = default;

    virtual AdHistory& History() const = 0;
    virtual const AdCommonRules& AdRules() const = 0;
    virtual AdSystemRuntimeState::Usability& AdConfigsState() const = 0;
    virtual const std::vector<AdCommonConfig>& GetAdConfigs(bool useFallbackConfig) const = 0;

    bool IsPlayerPayer() const;
    bool ShouldShowAdBasedOnHistory() const;
    int32_t NextInternalAdShowCount(bool isInternalAdAlreadyWatched) const;
    bool IsInternalAdWatchLimitReached() const;

    /// Of the usable creatives the one that was watched least this week; null when there is none.
    const AdCommonConfig* TryGetMatchingAds(bool useFallbackConfig) const;
    /// Fills the container with the usable ones, in the config's order.
    Creatives& GetAllMatchingAds(Creatives& container, bool useFallbackConfig) const;
    /// The first among equals; 0 for none.
    size_t GetLessWatchedAdIndex(const Creatives& allMatchingAds) const;
    std::optional<AdUnitState> CreateAdUnitForPlacement(const std::string& placementName,
                                                        bool useFallbackConfig);
    /// A creative whose files cannot be loaded gives nothing, and is passed over from then on.
    std::optional<AdUnitState> CreateAdUnitFromConfig(const AdCommonConfig* config,
                                                      const std::string& placementName,
                                                      bool useFallbackConfigVersion);

    /// Saves.
    void TrackAdWatched(const std::string& id, const std::string& placementName, bool isThirdParty,
                        bool isOfflineWatch);
    void FlushDailyHistory();
    void FlushWeeklyHistory();

    int32_t InternalCurrentDayWatchCount() const;
    int32_t InternalCurrentWeekWatchCount() const;
    /// Of all times, without those watched offline.
    int32_t InternalWatchCount() const;
    int32_t InternalWatchOfflineCount() const;
    int32_t ThirdPartyWatchCount() const;
    int32_t TotalWatchCount() const { return InternalWatchCount() + ThirdPartyWatchCount(); }
    int32_t GetCurrentDayAdWatchCountByPlacement(const std::string& placementName) const;
    int32_t GetCurrentDayAdWatchCountById(const std::string& id) const;
    /// Today's count twice.
    int32_t GetCurrentWeekAdWatchCountById(const std::string& id) const;

protected:
    /// Whether the files that it needs have arrived.
    virtual bool ValidateAdConfig(const AdCommonConfig& config) const = 0;
    /// Tells why there is no unit; `config` is null when no creative was left.
    virtual void LogInvalid(const AdCommonConfig* config, const std::string& version) const = 0;

    /// An empty name is.
    bool IsFileReady(const std::string& fileName) const;

    const Context _context;

private:
    std::string Name() const;
    const AdRulesShowSettings& RulesForPlayer() const;
    bool IsUsable(const AdCommonConfig& config, bool useFallbackConfig) const;

    /// Kept for its memory alone: every question whether an ad is ready makes a choice.
    mutable Creatives _allMatchingAdsCache;
};

/// Pictures and videos, also those of the built-in config when the downloaded one has failed.
class AdSystemInterstitialLogic : public AdSystemCommonLogic {
public:
    using AdSystemCommonLogic::AdSystemCommonLogic;

    AdHistory& History() const override { return _context.GlobalStateManager.State.InterstitialHistory; }
    const AdCommonRules& AdRules() const override { return _context.Holder.Config.InterstitialRules; }
    AdSystemRuntimeState::Usability& AdConfigsState() const override {
        return _context.Holder.State.InterstitialState;
    }
    const std::vector<AdCommonConfig>& GetAdConfigs(bool useFallbackConfig) const override {
        return (useFallbackConfig ? _context.Holder.FallbackConfig : _context.Holder.Config).Interstitials;
    }

private:
    bool ValidateAdConfig(const AdCommonConfig& config) const override;
    void LogInvalid(const AdCommonConfig* config, const std::string& version) const override;
};

/// Videos of the config in use.
class AdSystemRewardedLogic : public AdSystemCommonLogic {
public:
    using AdSystemCommonLogic::AdSystemCommonLogic;

    AdHistory& History() const override { return _context.GlobalStateManager.State.RewardedHistory; }
    const AdCommonRules& AdRules() const override { return _context.Holder.Config.RewardedRules; }
    AdSystemRuntimeState::Usability& AdConfigsState() const override {
        return _context.Holder.State.RewardedState;
    }
    const std::vector<AdCommonConfig>& GetAdConfigs(bool) const override {
        return _context.Holder.Config.RewardedVideos;
    }

private:
    bool ValidateAdConfig(const AdCommonConfig& config) const override;
    void LogInvalid(const AdCommonConfig* config, const std::string& version) const override;
};

}  // namespace Quenlor
