/*
 * Builds the list of analytics sub-controllers and passes the lifecycle calls on to it. The
 * constructor creates them in a fixed order, Init and PostLoad walk them in that same order, and
 * Reset empties the list. Strings that must survive a restart go through SetStateKey into the
 * saved state, and the owner is asked to save when one has really changed. Two further queries
 * answer from the player's country and from the stored country tier.
 */
#include "game/core/analytics/AnalyticsController.h"

#include "game/basics/Configs.h"
#include "game/core/analytics/sub_controllers/AbTestAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/AdsAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/AmazonUserIdAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/BalanceAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/BoostersAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/BrainCloudAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/CurrencyAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/EnergyAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/EpisodeProgressAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/IapAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/PrestigeLeaderboardAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/ProgressAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/SessionSubController.h"
#include "game/core/analytics/sub_controllers/SystemAnalyticsSubController.h"
#include "game/core/analytics/sub_controllers/UpgradeAnalyticsController.h"
#include "game/core/analytics/sub_controllers/VersionAnalyticsSubController.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/state/GameState.h"
#include "runtime/Numbers.h"

namespace Rerorod {

AnalyticsController::AnalyticsController(GameState& owner) : StateController(owner) {
    // Those that set properties come before the session, whose events carry them.
    AddController<VersionAnalyticsSubController>();
    AddController<ProgressAnalyticsSubController>();
    AddController<AbTestAnalyticsSubController>();
    AddController<BalanceAnalyticsSubController>();
    AddController<BoostersAnalyticsSubController>();
    AddController<EnergyAnalyticsSubController>();
    AddController<EpisodeProgressAnalyticsSubController>();
    AddController<SystemAnalyticsSubController>();
    AddController<UpgradeAnalyticsController>();
    // Init and PostInit reach the session after the nine entries above it, so whatever those set
    // is in place by then.
    AddController<SessionSubController>();
    AddController<IapAnalyticsSubController>();
    AddController<AmazonUserIdAnalyticsSubController>();
    AddController<BrainCloudAnalyticsSubController>();
    AddController<PrestigeLeaderboardAnalyticsSubController>();
    AddController<AdsAnalyticsSubController>();
    AddController<CurrencyAnalyticsSubController>();
}

void AnalyticsController::Init() {
    for (const auto& controller : _controllers) controller->Init();
}

void AnalyticsController::PostLoad() {
    StateController::PostLoad();
    // PostInit comes after the base class has finished its own PostLoad.
    for (const auto& controller : _controllers) controller->PostInit();
}

void AnalyticsController::Reset() {
    StateController::Reset();
    // From here on GetController returns null and the loops above do nothing, until AddController
    // fills the list again.
    _controllers.clear();
}

void AnalyticsController::SetStateKey(const std::string& key, const std::string& value) {
    const std::string* present = _state->SavedKeys.Find(key);
    // Writing the value that is already held costs no save: storing "2" twice under one key saves
    // once. An empty value under a new key is still stored, as there is nothing to compare it
    // with.
    if (key.empty() || (present && *present == value)) return;
    _state->SavedKeys.Set(key, value);
    Owner.Save(false);
}

bool AnalyticsController::IsAvailableInCurrentCountry() const {
    // Outside production each country passes; in production the code must be exactly "US".
    return !Configs::IsProd() || Owner.GeoInformationController->UserCountryCode() == "US";
}

bool AnalyticsController::IsFirstTier() const {
    // A stored "2" gives false, "1" gives true. Text that yields no number counts as 1, which
    // makes first tier the default.
    return Runtime::ParseLenient<int32_t>(GetStateKey(CountryTierKey)).value_or(1) == 1;
}

}  // namespace Rerorod
