/*
 * Ties the document of one kitchen to its structs: foods, machines, dishes, visitors and upgrades,
 * all held by KitchenBalance. The parts refer to each other by name and not by pointer, and "None"
 * stands for no reference. The one piece of logic picks the upgrade that applies to a machine's
 * plates.
 */
#include "game/config/kitchen/KitchenConfig.h"

#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

using Runtime::CustomValue;

DESCRIBE(FoodInfo, "Rerorod.Core.Config.FoodInfo") {
    type.config("food");
    type.member("Name", &FoodInfo::Name).config("name");
    // Marked as the name of an upgrade, like the two fields of MachineInfo. It is still a plain
    // string, and nothing here checks that such an upgrade exists.
    type.member("Upgrade", &FoodInfo::Upgrade).config("upgrade").note(CustomValue{"UpgradeName"});
    type.member("FoodGroupName", &FoodInfo::FoodGroupName)
        .config("group", {.mode = Runtime::SerializationMode::TrySkipDefaultValue});
    type.member("IsAddon", &FoodInfo::IsAddon).config("isAddon");
}

DESCRIBE(MachineInfo, "Rerorod.Core.Config.MachineInfo") {
    type.config("machine");
    type.member("Name", &MachineInfo::Name).config("name");
    type.member("Upgrade", &MachineInfo::Upgrade).config("upgrade").note(CustomValue{"UpgradeName"});
    type.member("PlateUpgrade", &MachineInfo::PlateUpgrade)
        .config("plate_upgrade")
        .note(CustomValue{"UpgradeName"});
}

DESCRIBE(AliasFoodIngredient, "Rerorod.Core.Config.AliasFoodIngredient") {
    type.config("food");
    // Refers to a food by its name, so renaming a food means renaming it in the dishes too.
    type.member("Name", &AliasFoodIngredient::Name).config("name").note(CustomValue{"FoodName"});
}

DESCRIBE(AliasInfo, "Rerorod.Core.Config.AliasInfo") {
    type.config("alias");
    type.member("Name", &AliasInfo::Name).config("name");
    type.member("Foods", &AliasInfo::Foods).config("food");
}

DESCRIBE(VisitorInfo, "Rerorod.Core.Config.VisitorInfo") {
    type.config("visitor");
    type.member("Name", &VisitorInfo::Name).config("name").note(CustomValue{"VisitorName"});
}

// Id has no line here because it is not read from the document: OnAfterParsing builds it from
// Name, which must be filled by then.
DESCRIBE(KitchenBalance, "Rerorod.Core.Config.KitchenBalance") {
    type.config("kitchen");
    type.member("Name", &KitchenBalance::Name).config("name");
    type.member("SpawnBlockTime", &KitchenBalance::SpawnBlockTime)
        .config("spawn_block_time", {.format = "cmplx_s"});
    type.member("CheckAddonsInOrder", &KitchenBalance::CheckAddonsInOrder).config("check_addons_in_order");
    type.member("MoneyForLike", &KitchenBalance::MoneyForLike).config("money_for_like");
    type.member("UpgradesInfo", &KitchenBalance::UpgradesInfo).config("upgrades");
    // The lists from here on sit in a wrapping element given as parent. The upgrades above need
    // none, since UpgradesInfo is an element with a layout of its own.
    type.member("Machines", &KitchenBalance::Machines).config("machine", {.parent = "machines"});
    type.member("Foods", &KitchenBalance::Foods).config("food", {.parent = "foods"});
    type.member("Aliases", &KitchenBalance::Aliases).config("alias", {.parent = "aliases"});
    type.member("VisitorsInfo", &KitchenBalance::VisitorsInfo).config("visitor", {.parent = "visitors"});
}

DESCRIBE(KitchenConfig, "Rerorod.Core.Config.KitchenConfig") {
    type.config("root");
    // The balance is held by a pointer that starts out null, so a document without a kitchen would
    // leave nothing to point to.
    type.note(QL::RequiredParts{{"kitchen"}});
    type.member("KitchenBalance", &KitchenConfig::KitchenBalance).config("kitchen");
}

const std::string& MachineInfo::GetPlateUpgrade() const {
    // Empty and "None" both mean that the plates have no upgrade. With Upgrade "Oven", a
    // PlateUpgrade of "None" gives "Oven", while "Plates" gives "Plates"; if neither is set the
    // answer is "None". The reference is to a field of this machine and must not outlive it.
    return PlateUpgrade.empty() || PlateUpgrade == FoodInfo::NoneString ? Upgrade : PlateUpgrade;
}

}  // namespace Rerorod
