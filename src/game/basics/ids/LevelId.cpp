/*
 * Turns level ids into text and back, and answers what kind of level an id names. ToString writes
 * the kitchen, the index and, for prestige kinds, the type, parted by commas; TryParse splits the
 * same form. The runtime reads ids through ParseValue, which hands over to TryParse. Ids that are
 * not valid get fixed substitutes in place of their parts.
 */
#include "game/basics/ids/LevelId.h"

#include "game/basics/RerorodLogTag.h"
#include "game/basics/enums/EnumFactories.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"
#include "runtime/Numbers.h"

// C++ wants an explicit specialization declared before the first use that would instantiate it, so
// it stands ahead of the registration below.
template <>
std::optional<Rerorod::LevelId> Runtime::ParseValue(std::string_view text) {
    // The result always holds an id; text that cannot be read shows only in IsValid().
    return Rerorod::LevelId::TryParse(text);
}

namespace Rerorod {

static const Runtime::ValueRegistration<LevelId> levelId("Rerorod.Common.LevelId");

DESCRIBE(KitchenId, "Rerorod.Common.KitchenId") {
    type.member("KitchenName", &KitchenId::KitchenName);
}

std::string KitchenId::ToString() const {
    return IsValid() ? KitchenName : "Unknown";
}

bool LevelId::IsRegular() const {
    return LevelType == LevelHandlerType::Regular || LevelType == LevelHandlerType::CrosswordRegular;
}

bool LevelId::IsPrestige() const {
    return LevelType == LevelHandlerType::Prestige || LevelType == LevelHandlerType::CrosswordPrestige;
}

std::string LevelId::RestaurantName() const {
    // The whole id is checked, so a negative index also gives an empty name, even if the kitchen
    // has one.
    return IsValid() ? KitchenId.KitchenName : "";
}

bool LevelId::CheckLevelValid(const LevelId& levelId, bool logError) {
    const bool isValid = levelId.IsValid();
    if (!isValid && logError) {
        QL::Log::TraceErrorFormat(RerorodLogTag::State,
                                  "LevelId.CheckLevelValid: level id \"{0}\" is null or invalid", levelId);
    }
    return isValid;
}

std::string LevelId::ToString() const {
    if (!IsValid()) return "Unknown";
    // Regular kinds leave the type out, since TryParse takes a missing type as Regular. Index 5 of
    // "Rido" gives "Rido,5"; a prestige level keeps its third part.
    return Runtime::Format(IsRegular() ? "{0},{1}" : "{0},{1},{2}", KitchenId, LevelIndex, LevelType);
}

LevelId LevelId::TryParse(std::string_view text) {
    const std::vector<std::string> parts = Runtime::Split(text, ",");
    // Text without a comma, such as the "Unknown" that ToString writes, gives the default id,
    // which is not valid.
    if (parts.size() < 2) return {};
    LevelId id{.KitchenId = {parts[0]}, .LevelIndex = Runtime::ParseStrictInt32(parts[1]).value_or(0)};
    // With only two parts the type keeps its default, Regular.
    if (parts.size() > 2) LevelHandlerTypeFactory::TryParse(parts[2], id.LevelType, id.LevelType, true);
    return id;
}

std::string LevelId::ToStartLevelString() const {
    // Players count from 1, so index 5 reads "Scene 6".
    return IsValid() ? Runtime::Format("Scene {0}", LevelIndex + 1) : "Unknown";
}

}  // namespace Rerorod
