#pragma once

#include <vector>

#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/state/StateController.h"
#include "libs/cross_promo/PublicPromoInfo.h"

namespace QL {
class CrossPromoSystem;
class ExternalCrossPromoConfigSource;
class IConfigsLoader;
}  // namespace QL

namespace Rerorod {

class TimeController;
struct CrossPromoControllerState;
struct ExternalPromoConfig;
struct ExternalPromoInfo;
struct OnNeededSoft;
struct PurchaseStateUpdated;

/// Invites the player to our other games, one at a time, and rewards who follows. The cross-promotion library
/// chooses and ends the promos; this gives it the game's config, clock and save, and knows the rewards. While
/// the feature is off everything here is empty.
class CrossPromoController : public StateController<CrossPromoControllerState> {
public:
    static constexpr int32_t CacheVer = 2;
    static constexpr const char* CachedCrossPromoResourceFormat = "{0}/CrossPromo/Cache/{1}";

    CrossPromoController(GameState& owner, TimeController& time, QL::IConfigsLoader& configsLoader);
    ~CrossPromoController() override;

    void TryStartPromo();
    bool HasActivePromo() const;
    /// Asking ends a promo whose end has come.
    QL::PublicPromoInfo CurrentPromo() const;
    /// Null when there is none. It holds until the configs are refreshed.
    const ExternalPromoInfo* GetCurrentPromoConfig() const;
    std::vector<RewardItemInfo> GetCurrentPromoReward() const;
    /// The player follows the invitation.
    void ApplyPromo();

    bool HasPendingRewards() const;
    QL::PublicPromoInfo PendingRewardPromoInfo() const;
    /// Takes the first reward that waits: the caller gives it to the player, within the same group save.
    std::vector<RewardItemInfo> GetPendingReward();

    // When the window last opened by itself, and for which promo
    std::string LastPromoId() const;
    Runtime::DateTime LastShownDate() const;
    void SetAutoOpenedInfo();

    /// The player lacked coins and bought nothing.
    bool ShouldShowTriggerPromo() const { return _isSoftNeeded && !_hasPurchased; }
    void ResetSoftNeed() { _isSoftNeeded = false; }

    void ProcessDownloadedResources();
    void CleanUpCachedFiles();

    // For testers
    bool IsFakeAppInstalled(const std::string& appId) const;
    void FakeAppInstall(const std::string& appId);
    void FakeAppRemove(const std::string& appId);

    void PostLoad() override;
    void TryRefreshConfig() override;
    void Reset() override;
    void OnClockSetBack(Runtime::TimeSpan by) override;

private:
    void CreateSystem();
    const ExternalPromoInfo* FindPromo(const std::string& promoId) const;
    std::vector<RewardItemInfo> FindReward(const std::string& promoId) const;
    void OnSoftNeeded(const OnNeededSoft& event);
    void OnPurchase(const PurchaseStateUpdated& event);

    TimeController& _time;
    QL::IConfigsLoader& _configsLoader;
    const std::shared_ptr<QL::ExternalCrossPromoConfigSource> _configSource;
    std::shared_ptr<QL::CrossPromoSystem> _system;
    std::shared_ptr<const ExternalPromoConfig> _config;
    bool _hasPurchased = false;  // on this visit of the main screen
    bool _isSoftNeeded = false;
};

}  // namespace Rerorod
