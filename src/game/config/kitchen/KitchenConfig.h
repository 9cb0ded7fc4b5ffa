#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/basics/ids/LevelId.h"
#include "game/config/BaseConfig.h"
#include "game/config/kitchen/UpgradesInfo.h"

namespace Rerorod {

/// Something that visitors eat, alone or as part of a dish. Without an upgrade of its own, the one that bears
/// the food's name improves it.
struct FoodInfo {
    static constexpr const char* NoneString = "None";

    std::string Name;
    std::string Upgrade = NoneString;
    std::string FoodGroupName = NoneString;
    bool IsAddon = false;
};

/// What food is made with.
struct MachineInfo {
    std::string Name = FoodInfo::NoneString;
    std::string Upgrade = FoodInfo::NoneString;
    std::string PlateUpgrade = FoodInfo::NoneString;

    /// The upgrade of its plates; the machine's own where they have none.
    const std::string& GetPlateUpgrade() const;
};

struct AliasFoodIngredient {
    std::string Name;
};

/// A dish as visitors order it: the foods that it consists of.
struct AliasInfo {
    std::string Name;
    std::vector<AliasFoodIngredient> Foods;
};

/// A kind of guest.
struct VisitorInfo {
    std::string Name;
};

/// What a kitchen offers, with what, to whom, and how it can be improved.
struct KitchenBalance {
    KitchenId Id;
    std::string Name;
    QL::TimeDelta SpawnBlockTime;
    bool CheckAddonsInOrder = false;
    int32_t MoneyForLike = 0;
    Rerorod::UpgradesInfo UpgradesInfo;
    std::vector<MachineInfo> Machines;
    std::vector<FoodInfo> Foods;
    std::vector<AliasInfo> Aliases;
    std::vector<VisitorInfo> VisitorsInfo;

    void OnAfterParsing() { Id = {Name}; }
};

/// The document of one kitchen; its levels have a document of their own.
struct KitchenConfig : BaseConfig {
    std::shared_ptr<Rerorod::KitchenBalance> KitchenBalance;
};

}  // namespace Rerorod
