/*
 * Describes the log tags to the runtime under one type name, so that a tag's number can be matched
 * with its text.
 */
#include "game/basics/RerorodLogTag.h"

#include "runtime/Describe.h"

namespace Rerorod {

// The list repeats the names that the enumeration declares but not their numbers; a tag added
// there needs its entry here too.
DESCRIBE_ENUM(RerorodLogTag::Value, "Rerorod.RerorodLogTag", LoadingService, GameState, Behaviour, Manager,
              State, Window, Locale, Utils, Pool, Foods, Reward, Ui, Bundles, String, Visitor, Kitchen, Room,
              Gameplay, Audio, Progress, Tutorial, AbTest, Analytics, Ads, Notifications, Autobalance,
              CrossPromo, AfCampaign, OnDemandCdnResources, SalesManagement, ConfigRollout, CascadeEvent,
              EntryPoint, StateComparator, LoginFlow, CountryCode, Compensations, Tournament,
              PrestigeLeaderboard, Appsflyer, Crosswords)

}  // namespace Rerorod
