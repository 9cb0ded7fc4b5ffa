/*
 * Describes the saved record of a tournament, from single bots up to the whole state, by giving
 * each listed member a text name, and keeps the history of the player's places short. The
 * descriptions nest: TournamentState holds a BotsState, which holds the BotState list.
 */
#include "libs/tournament/TournamentState.h"

#include "runtime/Describe.h"

namespace QL {

// The text names stand apart from the C++ ones: renaming a field leaves its described name as it
// was, and a new field is not described until it gets a line here.
DESCRIBE(BotState, "QL.TournamentBots.BotState") {
    type.member("InitLevelIndex", &BotState::InitLevelIndex);
    type.member("MinSkill", &BotState::MinSkill);
    type.member("MaxSkill", &BotState::MaxSkill);
    type.member("DailyMinLevels", &BotState::DailyMinLevels);
    type.member("DailyMaxLevels", &BotState::DailyMaxLevels);
    type.member("RandomSeed", &BotState::RandomSeed);
    type.member("CurrentScore", &BotState::CurrentScore);
    type.member("CurrentLevelIndex", &BotState::CurrentLevelIndex);
    type.member("LastPlayTime", &BotState::LastPlayTime);
    type.member("Name", &BotState::Name);
}

DESCRIBE(BotsBehaviourState, "QL.TournamentBots.BotsBehaviourState") {
    type.member("BotLevelTimeMin", &BotsBehaviourState::BotLevelTimeMin);
    type.member("BotLevelTimeMax", &BotsBehaviourState::BotLevelTimeMax);
    type.member("EventStartTime", &BotsBehaviourState::EventStartTime);
    type.member("EventEndTime", &BotsBehaviourState::EventEndTime);
    type.member("InitPlayerPrestigeLevel", &BotsBehaviourState::InitPlayerPrestigeLevel);
    type.member("MaxPointsPerLevel", &BotsBehaviourState::MaxPointsPerLevel);
}

DESCRIBE(BotsState, "QL.TournamentBots.BotsState") {
    type.member("BotsBehaviourState", &BotsState::BotsBehaviourState);
    type.member("Bots", &BotsState::Bots);
}

DESCRIBE(TournamentState, "QL.Tournament.TournamentState") {
    type.member("CurrentPlayerScore", &TournamentState::CurrentPlayerScore);
    type.member("BotsState", &TournamentState::BotsState);
    type.member("CurrentGroup", &TournamentState::CurrentGroup);
    type.member("PreviousGroup", &TournamentState::PreviousGroup);
    type.member("LastPlayingTime", &TournamentState::LastPlayingTime);
    type.member("LastPlaces", &TournamentState::LastPlaces);
}

// Drops from the front, so the latest place stays last, where GetNextGroup looks for it. After 4,
// 12, 15 a new 11 leaves 12, 15, 11, which are three bad places. The loop also shortens a longer
// list that came with a loaded record.
void TournamentState::LogPlace(int32_t place) {
    LastPlaces.push_back(place);
    while (LastPlaces.size() > MaxPlacesCount) LastPlaces.erase(LastPlaces.begin());
}

}  // namespace QL
