/*
 * Builds the two booster events whose property values must first be worked out from the booster
 * type. The received event needs only the enum's name in lower case; the purchased one also makes
 * a property key out of the booster's name.
 */
#include "game/core/analytics/records/EconomyRecords.h"

#include "game/basics/enums/EnumFactories.h"

namespace Rerorod {

BoosterReceived::BoosterReceived(BoosterType boosterType, int32_t count, const std::string& source)
    : IAnalyticsEvent{"booster_received",
                      {{"booster_type", Runtime::ToLower(QL::ConvertToString(boosterType))},
                       {"count", count},
                       {"source", source}}} {}

BoosterPurchased::BoosterPurchased(BoosterType boosterType, float count, int32_t price)
    : IAnalyticsEvent{"purchase_boost",
                      {{"spent_hard", price}, {"boosts_in_hard", price}, {"reason", "purchase_boost"}}} {
    AnalyticsHelper::AddCascadeEventProperties(EventProperties);
    // The name serves twice, as the value of "type" and as the part of the key that holds the
    // count, so the set of keys differs from booster to booster.
    const std::string name = AnalyticsHelper::BoosterTypeToPropertyName(boosterType);
    Add({{"type", name}, {Runtime::Format(AnalyticsHelper::AddedBoostStrFormat, name), count}});
}

}  // namespace Rerorod
