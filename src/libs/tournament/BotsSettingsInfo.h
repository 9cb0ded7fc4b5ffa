#pragma once

#include <string>
#include <vector>

namespace QL {

struct BotBehaviorLevelInfo {
    int32_t MaxPointsPerLevel = 0;
};

/// How simulated opponents play: the time that a level takes them, in seconds, and the points in it.
struct BotBehaviorInfo {
    int32_t BotMaxInitLevelProgress = 0;  // the head start of some is below this number of levels
    int32_t MinBotLevelTime = 0;
    int32_t MaxBotLevelTime = 0;
    std::vector<BotBehaviorLevelInfo> Levels;

    /// Throws an ArgumentException when the game would stand still while the opponents play.
    void OnAfterParsing();
};

/// Opponents of one kind.
struct BotInfo {
    int32_t GroupSize = 0;
    int32_t DailyMinLevels = 0;
    int32_t DailyMaxLevels = 0;
    float MinSkill = 0;
    float MaxSkill = 0;
};

/// The opponents that players of one strength meet.
struct BotGroupInfo {
    std::string Name;
    std::vector<BotInfo> Bots;
};

/// How opponents are named: by two translated parts, or, for a share of them, from a list of real names and
/// nicknames.
struct BotsNamingInfo {
    int32_t FirstNamePartsAmount = 0;
    int32_t SecondNamePartsAmount = 0;
    std::string FirstNameLocaleIDFormat;
    std::string SecondNameLocaleIDFormat;
    std::string PlayerNameLocaleID;
    float RealisticName = 0;
    float RealisticNickname = 0;
};

/// The simulated opponents of a tournament.
struct BotsSettingsInfo {
    QL::BotBehaviorInfo BehaviorInfo;
    QL::BotsNamingInfo BotsNamingInfo;
    std::vector<BotGroupInfo> GroupsInfo;
};

struct BotNameInfo {
    std::string Name;
    std::string Gender;
};

/// Names that opponents may bear. Those without a gender get one by chance.
struct BotNamesInfo {
    static constexpr const char* MaleGender = "M";
    static constexpr const char* FemaleGender = "F";

    std::vector<BotNameInfo> Names;
    std::vector<BotNameInfo> Nicknames;

    void OnAfterParsing();
};

}  // namespace QL
