/*
 * Numbers the log areas as plain integers from 100 upwards. The enumeration sits unscoped inside a
 * struct, so a tag is written RerorodLogTag::Window and still converts to int32_t without a cast.
 */
#pragma once

#include <cstdint>

namespace Rerorod {

/// The areas of the game that write log lines; the base library's own tags lie below 100.
struct RerorodLogTag {
    // The numbers have gaps, such as 102 and 104, so a new tag needs its own. Left without one
    // after Manager = 105 it would become 106, the same as State, and the compiler accepts such
    // duplicates.
    enum Value : int32_t {
        LoadingService = 100,
        GameState = 101,
        Behaviour = 103,
        Manager = 105,
        State = 106,
        Window = 108,
        Locale = 109,
        Utils = 110,
        Pool = 111,
        Foods = 112,
        Reward = 113,
        Ui = 114,
        Bundles = 116,
        String = 117,
        Visitor = 118,
        Kitchen = 119,
        Room = 121,
        Gameplay = 123,
        Audio = 125,
        Progress = 127,
        Tutorial = 128,
        AbTest = 129,
        Analytics = 130,
        Ads = 134,
        Notifications = 135,
        Autobalance = 137,
        CrossPromo = 140,
        AfCampaign = 141,
        OnDemandCdnResources = 142,
        SalesManagement = 143,
        ConfigRollout = 145,
        CascadeEvent = 148,
        EntryPoint = 149,
        StateComparator = 150,
        LoginFlow = 151,
        CountryCode = 152,
        Compensations = 153,
        Tournament = 154,
        PrestigeLeaderboard = 155,
        Appsflyer = 156,
        Crosswords = 157,
    };
};

}  // namespace Rerorod
