#pragma once

#include <optional>

#include "libs/cross_promo/CrossPromoRewardManager.h"
#include "libs/cross_promo/CrossPromoSystemState.h"
#include "libs/cross_promo/PublicPromoInfo.h"
#include "ql/core/IntervalAsyncUpdater.h"
#include "ql/packs/CdnResourcesManager.h"

namespace QL {

/// Promotes our other games, one at a time, taking turns through the config. A promo starts when the host
/// asks for one. It ends when its time is up, or with a reward: when its app turns out to be installed, or
/// its link is followed. The host loads the saved text, then calls Init.
///
/// While the feature is off all answers are empty. A system that was made then stays so for good.
class CrossPromoSystem {
public:
    explicit CrossPromoSystem(CrossPromoExternalSettings settings);

    void LoadGlobalState(const std::string& json);
    void Init();
    void Destroy();
    bool IsFeatureAvailable() const { return _resources && _settings.IsFeatureEnabled(); }

    void RequestPromoStart();
    bool HasCurrentPromo() const { return !CurrentPromoId().empty(); }
    std::string CurrentPromoId() const;
    /// Null when there is none.
    const PromoInfo* CurrentPromoInfo() const { return _promos.GetPromoInfo(CurrentPromoId()); }
    /// Asking ends a promo whose end has come.
    PublicPromoInfo CurrentPromo();
    PublicPromoInfo GetPublicPromoInfo(const std::string& promoId);
    /// Opens the link, when there is a network and the link leads to the web or a store.
    void ApplyPromo();

    bool HasPendingRewards() { return IsFeatureAvailable() && _rewards.HasPendingRewards(); }
    PublicPromoInfo GetPendingRewardPromoInfo();
    void ApplyReward(const std::string& promoId);
    template <class T>
    T TryParsePromoReward(const std::string& json) const {
        return IsFeatureAvailable() ? _rewards.TryParseReward<T>(json) : T();
    }

    void ProcessDownloadedResources();
    void ReloadCachedResourcesInfo();

    // For testers: apps that count as installed, whatever the device says
    bool IsFakeAppInstalled(const std::string& appId) const;
    void ForceCountAppAsInstalled(const std::string& appId);
    void RemoveForceInstallationStatus(const std::string& appId);

private:
    void OnConfigUpdated();
    const PromoInfo* GetNextPromo();
    bool CanShowPromo(const PromoInfo& promo) const;
    /// The name of the first check that the promo fails; null when it passes all.
    const char* FindFailedCheck(const PromoInfo& promo) const;
    bool IsAppInstalled(const PromoInfo& promo) const;
    void TrySendPromoSkippedEvent(const PromoInfo& promo);
    void StartPromo(const PromoInfo& promo);
    void TryEndCurrentPromo(bool isClicked);
    void EndCurrentPromo(bool withReward);

    const CrossPromoExternalSettings _settings;
    CrossPromoStateManager _stateManager{_settings};
    CrossPromoSystemState& _state = _stateManager.State;
    CrossPromoConfigManager _configManager;
    CrossPromoInfoProvider _promos{_settings, _configManager};
    CrossPromoRewardManager _rewards{_settings, _stateManager, _promos};
    std::optional<CdnResourcesManager> _resources;
    IntervalAsyncUpdater _updater{[this] { TryEndCurrentPromo(false); }};
};

}  // namespace QL
