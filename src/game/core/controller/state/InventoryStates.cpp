/*
 * Describes the inventory and upgrade records to the runtime: type name, base and fields by name.
 * Records of controllers name BaseState as their base, while the small parts that make up larger
 * records have none. Field names normally equal the C++ names; where the JSON key differs, a
 * JsonName note on the property supplies it. A field without a line here is not part of the
 * description.
 */
#include "game/core/controller/state/InventoryStates.h"

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

// A plain value without a base, so nothing from BaseState is described for it.
DESCRIBE(EndlessBoosterState, "Rerorod.Core.Controller.State.EndlessBoosterState")
{
    type.member("EndTime", &EndlessBoosterState::EndTime);
    type.member("PendingDuration", &EndlessBoosterState::PendingDuration);
}

DESCRIBE(BoostersControllerState, "Rerorod.Core.Controller.State.BoostersControllerState")
{
    using State = BoostersControllerState;
    type.base<BaseState>();
    // In JSON this field goes by "cfg_ver", while its described name stays CfgVer. Changing the
    // note would leave the key in existing data unmatched.
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("PreLevelTutorialBoosters", &State::PreLevelTutorialBoosters);
    type.member("BoostersPartsAmount", &State::BoostersPartsAmount);
    type.member("EndlessBoostersState", &State::EndlessBoostersState);
    type.member("UnlockedBoosters", &State::UnlockedBoosters);
    type.member("UsedPostLevelBoosters", &State::UsedPostLevelBoosters);
    type.member("TotalSpentForBooster", &State::TotalSpentForBooster);
}

// The full type name leaves out the State segment that the other records in this file have. It is
// an identifier, so it has to stay as it is.
DESCRIBE(RandomBoosterState, "Rerorod.Core.Controller.RandomBoosterState")
{
    type.base<BaseState>();
    type.member("SelectedAdPreLevelBoosts", &RandomBoosterState::SelectedAdPreLevelBoosts);
}

DESCRIBE(EnergyControllerState, "Rerorod.Core.Controller.State.EnergyControllerState")
{
    type.base<BaseState>();
    type.member("FirstDelivery", &EnergyControllerState::FirstDelivery);
    type.member("EnergyAmount", &EnergyControllerState::EnergyAmount);
    type.member("RestoredLivesInRow", &EnergyControllerState::RestoredLivesInRow);
    type.member("DeliveryTime", &EnergyControllerState::DeliveryTime);
    type.member("EndlessEnergyTime", &EnergyControllerState::EndlessEnergyTime);
}

DESCRIBE(CurrencyControllerState, "Rerorod.Core.Controller.State.CurrencyControllerState")
{
    type.base<BaseState>();
    type.member("Currencies", &CurrencyControllerState::Currencies);
    // The same key as in the booster record. The two do not clash, because neither record derives
    // from the other.
    type.property("CfgVer", &CurrencyControllerState::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("IsMigrated050", &CurrencyControllerState::IsMigrated050);
}

// Keeps reward descriptions together with their source, the same two things that
// RewardsController::ConvertRewardInfosToRewardItems takes. What is described here is the raw
// description, not the finished reward items.
DESCRIBE(PendingReward, "Rerorod.Core.Controller.State.PendingReward")
{
    type.member("RewardItemInfos", &PendingReward::RewardItemInfos);
    type.member("Source", &PendingReward::Source);
}

DESCRIBE(RewardsControllerState, "Rerorod.Core.Controller.State.RewardsControllerState")
{
    type.base<BaseState>();
    // Three separate fields, so rewards from purchases and compensations are not mixed with the
    // other pending ones.
    type.member("PendingRewards", &RewardsControllerState::PendingRewards);
    type.member("PurchasesRewards", &RewardsControllerState::PurchasesRewards);
    type.member("BrainCloudCompensationRewards", &RewardsControllerState::BrainCloudCompensationRewards);
}

DESCRIBE(UpgradeState, "Rerorod.Core.Controller.State.UpgradeState")
{
    type.member("IsShownUpgradeInRestaurant", &UpgradeState::IsShownUpgradeInRestaurant);
    type.member("WatchedAdsForNextUpgrade", &UpgradeState::WatchedAdsForNextUpgrade);
}

// Levels and further upgrade states are two separate fields, so a change to one must keep the
// other in step where both speak of the same upgrade.
DESCRIBE(UpgradesRestaurantState, "Rerorod.Core.Controller.State.UpgradesRestaurantState")
{
    type.member("UpgradeLevels", &UpgradesRestaurantState::UpgradeLevels);
    type.member("UpgradeStates", &UpgradesRestaurantState::UpgradeStates);
}

// Unlike the two upgrade parts above, this one names BaseState as its base, so it also carries
// whatever BaseState describes.
DESCRIBE(UpgradeAllRestaurantsState, "Rerorod.Core.Controller.State.UpgradeAllRestaurantsState")
{
    type.base<BaseState>();
    type.member("RestaurantStatesByName", &UpgradeAllRestaurantsState::RestaurantStatesByName);
}

DESCRIBE(UpgradesControllerState, "Rerorod.Core.Controller.State.UpgradesControllerState")
{
    using State = UpgradesControllerState;
    type.base<BaseState>();
    // Linear and prestige upgrades are described under names of their own, so the progress of one
    // does not overwrite that of the other.
    type.member("LinearUpgrades", &State::LinearUpgrades);
    type.member("PrestigeUpgrades", &State::PrestigeUpgrades);
    // Being described, this flag is part of the record like any other field, and a pending refresh
    // is not forgotten when the record is written and read back.
    type.member("NeedToRefreshUpgradesAfterMigration", &State::NeedToRefreshUpgradesAfterMigration);
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
}

DESCRIBE(CompensationsControllerState, "Rerorod.Core.Controller.State.CompensationsControllerState")
{
    using State = CompensationsControllerState;
    type.base<BaseState>();
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
    // The received ids are part of the record, so what has been received is still known after a
    // load.
    type.member("ReceivedCompensationEntityIds", &State::ReceivedCompensationEntityIds);
}

}  // namespace Rerorod
