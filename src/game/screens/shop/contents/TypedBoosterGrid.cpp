/*
 * Splits boosters by category and gives each group to the initializer of that category. Init first
 * resets all the initializers and then walks the entries, filtering the full list anew for each
 * one.
 */
#include "game/screens/shop/contents/TypedBoosterGrid.h"

#include "game/basics/enums/RewardEnums.h"
#include "game/screens/shop/contents/BoosterIconInitializer.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterInitializerEntry, "Rerorod.Common.UI.Shop.BoosterInitializerEntry") {
    type.member("Initializer", &BoosterInitializerEntry::Initializer);
    type.member("Category", &BoosterInitializerEntry::Category);
}

DESCRIBE(TypedBoosterGrid, "Rerorod.Common.UI.Shop.TypedBoosterGrid") {
    type.base<Engine::Component>();
    type.member("BoosterInitializerEntries", &TypedBoosterGrid::BoosterInitializerEntries);
}

void TypedBoosterGrid::Init(const std::vector<RewardItemInfo>& boosters, const std::string& outlineMaterial) {
    // A pass of its own, so that no reset comes after an entry has been filled, even if two
    // entries share an initializer.
    for (const BoosterInitializerEntry& entry : BoosterInitializerEntries) entry.Initializer->ResetPreset();
    for (const BoosterInitializerEntry& entry : BoosterInitializerEntries) {
        std::vector<RewardItemInfo> ofCategory;
        for (const RewardItemInfo& booster : boosters) {
            const BoosterType type = BoosterTypeExtensions::GetBoosterTypeByName(booster.Name);
            // The given order is kept within a group. A booster whose category has no entry is not
            // passed on.
            if (BoosterTypeExtensions::GetBoosterCategory(type) == entry.Category)
                ofCategory.push_back(booster);
        }
        // Called for an empty group too.
        entry.Initializer->Init(ofCategory, outlineMaterial);
    }
}

}  // namespace Rerorod
