#include "libs/tournament/BotsSettingsInfo.h"

#include <algorithm>

#include "runtime/Describe.h"
#include "runtime/Exception.h"
#include "runtime/Random.h"

namespace QL {

DESCRIBE(BotBehaviorLevelInfo, "QL.TournamentBots.Configs.BotBehaviorLevelInfo") {
    type.config("level");
    type.member("MaxPointsPerLevel", &BotBehaviorLevelInfo::MaxPointsPerLevel).config("max_points");
}

DESCRIBE(BotBehaviorInfo, "QL.TournamentBots.Configs.BotBehaviorInfo") {
    type.config("behavior");
    type.member("BotMaxInitLevelProgress", &BotBehaviorInfo::BotMaxInitLevelProgress)
        .config("max_init_level_progress");
    type.member("MinBotLevelTime", &BotBehaviorInfo::MinBotLevelTime).config("min_level_time");
    type.member("MaxBotLevelTime", &BotBehaviorInfo::MaxBotLevelTime).config("max_level_time");
    type.member("Levels", &BotBehaviorInfo::Levels).config("level");
}

DESCRIBE(BotInfo, "QL.TournamentBots.Configs.BotInfo") {
    type.config("bot");
    type.member("GroupSize", &BotInfo::GroupSize).config("group_size");
    type.member("DailyMinLevels", &BotInfo::DailyMinLevels).config("daily_min_levels");
    type.member("DailyMaxLevels", &BotInfo::DailyMaxLevels).config("daily_max_levels");
    type.member("MinSkill", &BotInfo::MinSkill).config("min_skill");
    type.member("MaxSkill", &BotInfo::MaxSkill).config("max_skill");
}

DESCRIBE(BotGroupInfo, "QL.TournamentBots.Configs.BotGroupInfo") {
    type.config("group");
    type.member("Name", &BotGroupInfo::Name).config("name");
    type.member("Bots", &BotGroupInfo::Bots).config("bot");
}

DESCRIBE(BotsNamingInfo, "QL.TournamentBots.Configs.BotsNamingInfo") {
    type.config("naming");
    type.member("FirstNamePartsAmount", &BotsNamingInfo::FirstNamePartsAmount).config("first_parts");
    type.member("SecondNamePartsAmount", &BotsNamingInfo::SecondNamePartsAmount).config("second_parts");
    type.member("FirstNameLocaleIDFormat", &BotsNamingInfo::FirstNameLocaleIDFormat)
        .config("first_part_text");
    type.member("SecondNameLocaleIDFormat", &BotsNamingInfo::SecondNameLocaleIDFormat)
        .config("second_part_text");
    type.member("PlayerNameLocaleID", &BotsNamingInfo::PlayerNameLocaleID).config("player_text");
    type.member("RealisticName", &BotsNamingInfo::RealisticName).config("realistic_names");
    type.member("RealisticNickname", &BotsNamingInfo::RealisticNickname).config("realistic_nicknames");
}

DESCRIBE(BotsSettingsInfo, "QL.TournamentBots.Configs.BotsSettingsInfo") {
    type.config("bots_settings");
    type.member("BehaviorInfo", &BotsSettingsInfo::BehaviorInfo).config("behavior");
    type.member("BotsNamingInfo", &BotsSettingsInfo::BotsNamingInfo).config("naming");
    type.member("GroupsInfo", &BotsSettingsInfo::GroupsInfo).config("group", {.parent = "groups"});
}

DESCRIBE(BotNameInfo, "QL.TournamentBots.Configs.BotNameInfo") {
    type.config("name");
    type.member("Name", &BotNameInfo::Name).config("name");
    type.member("Gender", &BotNameInfo::Gender).config("gender");
}

DESCRIBE(BotNamesInfo, "QL.TournamentBots.Configs.BotNamesInfo") {
    type.config("bot_names");
    type.member("Names", &BotNamesInfo::Names).config("name", {.parent = "names"});
    type.member("Nicknames", &BotNamesInfo::Nicknames).config("name", {.parent = "nicknames"});
}

void BotBehaviorInfo::OnAfterParsing() {
    if (BotMaxInitLevelProgress > 10'000)
        throw Runtime::ArgumentException("behavior: max_init_level_progress must not be more than 10000");
    // Seconds, not minutes. With 0 they rest.
    const int32_t longest = std::max(MinBotLevelTime, MaxBotLevelTime);
    if (longest > 0 && longest < 60)
        throw Runtime::ArgumentException("behavior: max_level_time must be at least 60");
}

void BotNamesInfo::OnAfterParsing() {
    // Documents are read beside the running game, which has the shared generator for itself.
    Runtime::Random random(Names.size());
    for (std::vector<BotNameInfo>* names : {&Names, &Nicknames}) {
        for (BotNameInfo& name : *names) {
            if (name.Gender.empty()) name.Gender = random.Next(2) == 0 ? MaleGender : FemaleGender;
        }
    }
}

}  // namespace QL
