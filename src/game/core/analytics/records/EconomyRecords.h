/*
 * Turns gains and spendings into named analytics events: a constructor hands the event's name and
 * its key/value pairs to the IAnalyticsEvent base, and the object is then ready to log. Where
 * rewards or cascade properties are wanted, the constructor body adds them to EventProperties,
 * which exists by then because C++ builds the base first. The names and keys are plain strings,
 * independent of the C++ names, so renaming a struct or parameter leaves the sent data as it was.
 */
#pragma once

#include "game/core/analytics/AnalyticsHelper.h"

/// Analytics events about what the player gets and spends.
namespace Rerorod {

// Rewards are written after the source and the cascade properties, by the same helper that the
// weekly gift uses.
struct RewardReceivedEvent : QL::IAnalyticsEvent {
    RewardReceivedEvent(const std::string& source, const AnalyticsHelper::Rewards& rewardItems)
        : IAnalyticsEvent{"reward_received", {{"source", source}}} {
        AnalyticsHelper::AddCascadeEventProperties(EventProperties);
        AnalyticsHelper::LogRewardToProps(EventProperties, rewardItems);
    }
};

// Unlike RewardReceivedEvent it adds no cascade properties. The level goes out under
// "reward_index" just as the caller counts it, with no shift between counting from zero and from
// one.
struct WeeklyRewardReceived : QL::IAnalyticsEvent {
    WeeklyRewardReceived(int32_t rewardLevel, const AnalyticsHelper::Rewards& rewardItems)
        : IAnalyticsEvent{"weekly_gift_received",
                          {{"reason", "weekly_gift"}, {"reward_index", rewardLevel}}} {
        AnalyticsHelper::LogRewardToProps(EventProperties, rewardItems);
    }
};

// Sends the type as the lower-case enum name, while BoosterPurchased sends the helper's property
// name, so don't count on the two texts being equal for one booster.
struct BoosterReceived : QL::IAnalyticsEvent {
    BoosterReceived(BoosterType boosterType, int32_t count, const std::string& source);
};

// The count is a float here but an int32_t in BoosterReceived.
struct BoosterPurchased : QL::IAnalyticsEvent {
    BoosterPurchased(BoosterType boosterType, float count, int32_t price);
};

struct LifePurchased : QL::IAnalyticsEvent {
    LifePurchased(int32_t addedLife, int32_t price, const std::string& reason)
        : IAnalyticsEvent{"purchase_life",
                          {{"added_life", addedLife}, {"spent_hard", price}, {"reason", reason}}} {
        AnalyticsHelper::AddCascadeEventProperties(EventProperties);
    }
};

// The price goes out as "hard_currency", not as "spent_hard" like the price of a life, so a sum
// over both events has to read both keys.
struct RevivePurchased : QL::IAnalyticsEvent {
    RevivePurchased(int32_t quantity, int32_t price, const std::string& type)
        : IAnalyticsEvent{"purchase_revive",
                          {{"quantity", quantity}, {"hard_currency", price}, {"type", type}}} {
        AnalyticsHelper::AddCascadeEventProperties(EventProperties);
    }
};

struct HardReceived : QL::IAnalyticsEvent {
    HardReceived(int32_t count, const std::string& source)
        : IAnalyticsEvent{"hard_received", {{"count", count}, {"source", source}}} {}
};

// The source parameter is sent as "reason"; HardReceived sends its own as "source". The soft pair
// below splits the keys in the same way.
struct HardSpent : QL::IAnalyticsEvent {
    HardSpent(int32_t count, const std::string& source)
        : IAnalyticsEvent{"hard_spent", {{"count", count}, {"reason", source}}} {}
};

struct SoftReceived : QL::IAnalyticsEvent {
    SoftReceived(int32_t count, const std::string& source)
        : IAnalyticsEvent{"soft_received", {{"count", count}, {"source", source}}} {}
};

struct SoftSpent : QL::IAnalyticsEvent {
    SoftSpent(int32_t softCount, const std::string& source)
        : IAnalyticsEvent{"spend_soft", {{"count", softCount}, {"reason", source}}} {}
};

// Both parameters are int32_t, so the compiler accepts them swapped. SoftPurchased(500, 10)
// reports 500 under "added_soft" and 10 under "spent_hard".
struct SoftPurchased : QL::IAnalyticsEvent {
    SoftPurchased(int32_t count, int32_t spentHard)
        : IAnalyticsEvent{"purchase_soft",
                          {{"spent_hard", spentHard}, {"added_soft", count}, {"reason", "purchase_soft"}}} {}
};

// The category comes before the decor's own name; both are strings, so a swap compiles and only
// shows in the data.
struct RoomDecorPurchased : QL::IAnalyticsEvent {
    RoomDecorPurchased(const std::string& categoryName, const std::string& decorName, int32_t priceHard)
        : IAnalyticsEvent{"purchase_decor",
                          {{"decor_type", categoryName},
                           {"selected_option", decorName},
                           {"spent_hard", priceHard},
                           {"reason", "purchase_decor"}}} {}
};

// The flag is sent as a word, "time" for true and "cost" for false, and UpgradePurchased below
// uses the same two words.
struct UpgradeTimeskip : QL::IAnalyticsEvent {
    UpgradeTimeskip(const std::string& upgradeName, int32_t upgradeLevel, int32_t priceHard,
                    bool isEfficiencyUpgrade)
        : IAnalyticsEvent{"purchase_skip_time",
                          {{"upgrade_name", upgradeName},
                           {"upgrade_tier", upgradeLevel},
                           {"spent_hard", priceHard},
                           {"upgrade_type", isEfficiencyUpgrade ? "time" : "cost"},
                           {"reason", "purchase_skip_time"}}} {}
};

/// The blank in its key is how the server knows it.
struct EconomyMigration : QL::IAnalyticsEvent {
    explicit EconomyMigration(bool isMigrated)
        : IAnalyticsEvent{"economy_migration", {{"is_migrated ", isMigrated}}} {
        AnalyticsHelper::AddCascadeEventProperties(EventProperties);
    }
};

namespace AnalyticsEvents {

/// Not the game's event of the same name.
struct UpgradePurchased : QL::IAnalyticsEvent {
    // Both prices are sent as given, so a zero shows up as a property with the value 0 and is not
    // left out. The soft price comes first.
    UpgradePurchased(const std::string& upgradeName, int32_t upgradeLevel, int32_t priceSoft,
                     int32_t priceHard, bool isEfficiencyUpgrade)
        : IAnalyticsEvent{"purchase_upgrade",
                          {{"upgrade_name", upgradeName},
                           {"upgrade_tier", upgradeLevel},
                           {"spent_soft", priceSoft},
                           {"spent_hard", priceHard},
                           {"upgrade_type", isEfficiencyUpgrade ? "time" : "cost"},
                           {"reason", "purchase_upgrade"}}} {}
};

}  // namespace AnalyticsEvents

}  // namespace Rerorod
