/*
 * Ties upgrades, their levels and their groups to the document and answers questions about them.
 * An upgrade is a name with a list of levels, and each level states its own prices, times and
 * portions in full instead of a change from the level before. IsEfficiencyUpgrade depends on that
 * when it compares levels.
 */
#include "game/config/kitchen/UpgradesInfo.h"

#include <algorithm>

#include "game/config/ConfigUtils.h"
#include "runtime/Describe.h"

namespace Rerorod {

using enum Runtime::SerializationMode;

DESCRIBE(UpgradeLevelInfo, "Rerorod.Core.Config.UpgradeLevelInfo") {
    const Runtime::ConfigOptions always{.mode = AlwaysUseDefaultValue};
    // Differs from the options above only in the format, which the two durations need and the
    // plain numbers do not.
    const Runtime::ConfigOptions time{.format = "cmplx", .mode = AlwaysUseDefaultValue};
    type.config("level");
    type.member("UnlockLevel", &UpgradeLevelInfo::UnlockLevel).config("unlock_level");
    type.member("PriceSoft", &UpgradeLevelInfo::PriceSoft).config("price_soft", always);
    type.member("RecommendationLevel", &UpgradeLevelInfo::RecommendationLevel).config("recom_level", always);
    type.member("FoodPrice", &UpgradeLevelInfo::FoodPrice).config("food_price", always);
    type.member("NeededAdsForUpgrade", &UpgradeLevelInfo::NeededAdsForUpgrade).config("ad_upgrade");
    type.member("AdUpgradeLimit", &UpgradeLevelInfo::AdUpgradeLimit).config("ad_upgrade_limit");
    type.member("RerorodTime", &UpgradeLevelInfo::RerorodTime).config("cook_time", time);
    type.member("OvercookTime", &UpgradeLevelInfo::OvercookTime).config("overcook_time", time);
    type.member("Portions", &UpgradeLevelInfo::Portions).config("portions", always);
}

DESCRIBE(UpgradeInfo, "Rerorod.Core.Config.UpgradeInfo") {
    type.config("upgrade");
    type.member("Name", &UpgradeInfo::Name).config("name");
    type.member("Levels", &UpgradeInfo::Levels).config("level");
}

DESCRIBE(UpgradesGroupInfo, "Rerorod.Core.Config.UpgradesGroupInfo") {
    type.config("group");
    // Lists the members of the group under "grouped_upgrades", apart from the "upgrade" element
    // that the group has for itself.
    type.member("GroupedUpgrades", &UpgradesGroupInfo::GroupedUpgrades)
        .config("upgrade_name", {.parent = "grouped_upgrades"});
    type.member("UpgradeInfo", &UpgradesGroupInfo::UpgradeInfo).config("upgrade");
}

DESCRIBE(UpgradesInfo, "Rerorod.Core.Config.UpgradesInfo") {
    type.config("upgrades");
    type.member("Groups", &UpgradesInfo::Groups).config("group", {.parent = "groups"});
    type.member("Upgrades", &UpgradesInfo::Upgrades).config("upgrade");
}

DESCRIBE(LevelUpgradeInfo, "Rerorod.Core.Config.LevelUpgradeInfo") {
    type.config("upgrade");
    type.member("Name", &LevelUpgradeInfo::Name).config("name");
    // Names "-1" as a text that stands for the default, so it should not be used as an ordinary
    // level number.
    type.member("Level", &LevelUpgradeInfo::Level)
        .config("value", {.mode = TrySkipDefaultValue, .defaultTexts = {"-1"}});
}

DESCRIBE(UpgradeEmotionInfo, "Rerorod.Core.Config.UpgradeEmotionInfo") {
    type.config("emotion");
    type.member("Type", &UpgradeEmotionInfo::Type).config("type");
}

DESCRIBE(UpgradeDialogInfo, "Rerorod.Core.Config.UpgradeDialogInfo") {
    type.config("upgrade_dialog");
    type.member("Event", &UpgradeDialogInfo::Event).config("event");
    type.member("UpgradeItem", &UpgradeDialogInfo::UpgradeItem).config("upgrade_item");
    type.member("Emotions", &UpgradeDialogInfo::Emotions).config("emotion");
}

// Tells whether the upgrade affects times or portions, as opposed to prices alone.
bool UpgradeInfo::IsEfficiencyUpgrade() const {
    // Must come first, since front() on an empty list is undefined.
    if (Levels.empty()) return false;
    const UpgradeLevelInfo& first = Levels.front();
    // With one level there is nothing to compare, so any portion or time that is set counts;
    // Portions of 1 is enough.
    if (Levels.size() == 1)
        return first.Portions >= 1 || !first.RerorodTime.IsZero() || !first.OvercookTime.IsZero();
    // Comparing with the first level is enough: if none differs from it, all are equal. Portions
    // of 1, 1 and 2 give true; levels that differ only in FoodPrice give false.
    return std::any_of(Levels.begin(), Levels.end(), [&first](const UpgradeLevelInfo& level) {
        return level.Portions != first.Portions || level.RerorodTime != first.RerorodTime ||
               level.OvercookTime != first.OvercookTime;
    });
}

std::string UpgradeInfo::ToString() const {
    std::string text = Name;
    // Adds the type's name once per level, not the level's values, so the text shows how many
    // levels there are but not what they hold.
    for (size_t i = 0; i < Levels.size(); ++i) text += " " + Runtime::FullTypeName<UpgradeLevelInfo>();
    return text;
}

const UpgradeInfo* UpgradesInfo::GetUpgradeByName(std::string_view name) const {
    // Searches the upgrades listed directly and not those inside Groups.
    return FindByName(Upgrades, name);
}

}  // namespace Rerorod
