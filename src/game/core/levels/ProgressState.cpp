/*
 * Gives the progress structs the names under which their fields are described, and works out what
 * follows from those fields. GetEpisodeState and RestoreFinishedEpisodes go through
 * ActiveEpisodesState, so IsPrestigeRunning decides which set of episodes they see. PostLoad calls
 * RestoreFinishedEpisodes, because the list of finished names has to be built from the loaded
 * records.
 */
#include "game/core/levels/ProgressState.h"

#include <utility>

#include "ql/json/JsonNotes.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(EpisodeState, "Rerorod.Core.Controller.State.EpisodeState") {
    type.member("LevelIndex", &EpisodeState::LevelIndex);
    type.member("IsCompleted", &EpisodeState::IsCompleted);
    type.member("IsStarted", &EpisodeState::IsStarted);
    type.member("OpenOrder", &EpisodeState::OpenOrder);
    type.member("TotalLevelCount", &EpisodeState::TotalLevelCount);
}

DESCRIBE(PrestigeState, "Rerorod.Core.Controller.State.PrestigeState") {
    type.base<BaseState>();
    type.member("CurrentEpisode", &PrestigeState::CurrentEpisode);
    type.member("Episodes", &PrestigeState::Episodes);
    type.member("IsPrestigeRunning", &PrestigeState::IsPrestigeRunning);
    type.member("TotalPrestigeLevelsCompleted", &PrestigeState::TotalPrestigeLevelsCompleted);
    type.member("CurrentPrestigeRoundLevelIndex", &PrestigeState::CurrentPrestigeRoundLevelIndex);
    type.member("PrestigeRoundIndex", &PrestigeState::PrestigeRoundIndex);
}

// FinishedEpisodes needs no entry, as it can be derived from IsCompleted. A new field that has to
// outlast the session does need one.
DESCRIBE(ProgressControllerState, "Rerorod.Core.Controller.State.ProgressControllerState") {
    using State = ProgressControllerState;
    type.base<BaseState>();
    type.property("CfgVer", &State::CfgVer).note(QL::JsonName{"cfg_ver"});
    type.member("CurrentLevelIndex", &State::CurrentLevelIndex);
    type.member("PrestigeState", &State::PrestigeState);
    type.member("CurrentEpisode", &State::CurrentEpisode);
    type.member("Episodes", &State::Episodes);
    type.member("HasNewEpisodeToken", &State::HasNewEpisodeToken);
    type.member("LevelTryAttempts", &State::LevelTryAttempts);
    type.member("LastLevelTryAttempts", &State::LastLevelTryAttempts);
    type.member("LastLoseReason", &State::LastLoseReason);
    type.member("LinearContentLockEndTime", &State::LinearContentLockEndTime);
    type.member("CanSkipNextLock", &State::CanSkipNextLock);
    type.member("UnlockingEpisodeName", &State::UnlockingEpisodeName);
    type.member("UnfinishedLevels", &State::UnfinishedLevels);
    // A property and not a member, because it has no storage of its own: it refers to either
    // Episodes or PrestigeState.Episodes, and both are described as members.
    type.property("ActiveEpisodesState", &State::ActiveEpisodesState);
}

DESCRIBE(LocalProgressControllerState, "LocalProgressControllerState") {
    type.base<BaseState>();
    type.member("ShownEpisodesAttentions", &LocalProgressControllerState::ShownEpisodesAttentions);
}

DESCRIBE(PrestigeLevelControllerState, "Rerorod.Core.Controller.State.PrestigeLevelControllerState") {
    type.base<BaseState>();
    type.member("PrestigeLevels", &PrestigeLevelControllerState::PrestigeLevels);
    type.member("ShownEpisodes", &PrestigeLevelControllerState::ShownEpisodes);
}

DESCRIBE(ImprovementItemState, "Rerorod.Core.Controller.State.ImprovementItemState") {
    type.member("Name", &ImprovementItemState::Name);
    type.member("SelectedVariant", &ImprovementItemState::SelectedVariant);
    type.member("BoughtPremiumVariants", &ImprovementItemState::BoughtPremiumVariants);
}

// The pointer leads to the record in the map, so a caller changes the state through it, as
// TryMarkEpisodeAsStarted does.
EpisodeState* ProgressControllerState::GetEpisodeState(const std::string& episodeName,
                                                       bool forceLinearContent) {
    if (episodeName.empty()) return nullptr;
    return (forceLinearContent ? Episodes : ActiveEpisodesState()).Find(episodeName);
}

// Three losses bring LevelTryAttempts to 3; a win then moves the 3 to LastLevelTryAttempts and
// starts again from 0. A second win right after leaves both at 0.
void ProgressControllerState::CountLevelAttempt(bool win) {
    if (win)
        LastLevelTryAttempts = std::exchange(LevelTryAttempts, 0);
    else
        ++LevelTryAttempts;
}

// Clears first, so that a repeated call does not list a name twice. The names are copies: a later
// change to IsCompleted or IsPrestigeRunning does not reach the list by itself.
void ProgressControllerState::RestoreFinishedEpisodes() {
    FinishedEpisodes.clear();
    for (const auto& [name, episode] : ActiveEpisodesState()) {
        if (episode.IsCompleted) FinishedEpisodes.push_back(name);
    }
}

}  // namespace Rerorod
