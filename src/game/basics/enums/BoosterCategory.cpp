/*
 * Sorts boosters into categories by looking them up in fixed lists, and turns categories and
 * booster names into text and back. The category's number doubles as the index of its name, which
 * ties the enumeration to the order of the names.
 */
#include "game/basics/enums/BoosterCategory.h"

#include <algorithm>

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(BoosterCategory, "Rerorod.Common.Enum.BoosterCategory", PreLevel, InLevel, PostLevel, Hidden)

using Extensions = BoosterTypeExtensions;

// Indexed by the category's number: PreLevel is 0 and finds "pre_level". Both orders must change
// together.
const std::vector<std::string> Extensions::AllCategories = {PreLevelBoosterCategory, InLevelBoosterCategory,
                                                            PostLevelBoosterCategory};
const std::vector<BoosterType> Extensions::PreLevelBoosters = {
    BoosterType::CandleLight, BoosterType::AdditionalReward, BoosterType::BookWorm, BoosterType::ClueBonus};
const std::vector<BoosterType> Extensions::PostLevelBoosters = {};
const std::vector<BoosterType> Extensions::InGameBoosters = {BoosterType::LetterClue};

// Goes by the number alone and not by the lists: 99 is still visible, 100 is hidden.
bool Extensions::IsHiddenBooster(BoosterType type) {
    constexpr int32_t LastVisible = 99;
    return static_cast<int32_t>(type) > LastVisible;
}

// The first list that holds the type decides; a type in none of them, such as None, counts as
// Hidden.
BoosterCategory Extensions::GetBoosterCategory(BoosterType type) {
    const auto isIn = [type](const std::vector<BoosterType>& boosters) {
        return std::find(boosters.begin(), boosters.end(), type) != boosters.end();
    };
    if (isIn(PreLevelBoosters)) return BoosterCategory::PreLevel;
    if (isIn(PostLevelBoosters)) return BoosterCategory::PostLevel;
    return isIn(InGameBoosters) ? BoosterCategory::InLevel : BoosterCategory::Hidden;
}

// Hidden is 3, past the end of the three names, so it is answered before the lookup, where at()
// would throw.
std::string Extensions::GetBoosterCategoryName(BoosterType type) {
    const BoosterCategory category = GetBoosterCategory(type);
    return category == BoosterCategory::Hidden ? HiddenBoosterCategory
                                               : AllCategories.at(static_cast<size_t>(category));
}

BoosterType Extensions::GetBoosterTypeByName(std::string_view name) {
    const std::optional<int64_t> value = Runtime::TypeOf<BoosterType>().ParseEnum(name);
    return value ? static_cast<BoosterType>(*value) : BoosterType::None;
}

}  // namespace Rerorod
