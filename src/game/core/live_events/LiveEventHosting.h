#pragma once

#include "game/config/rewards/RewardItemInfo.h"
#include "libs/cascade_event/CascadeEventSystemExternalDependencies.h"
#include "libs/tournament/TournamentSystem.h"

namespace QL {
class CascadeEventSystem;
}

/// What the game gives to every library of live events alike. Each controller adds what is its own.
namespace Rerorod {

class PlayerInfoController;
class ProgressController;
class TimeController;
class GameState;

void LogLiveEvent(const std::string& name, const QL::JsonValue::Object& properties);

/// The pictures of a kind of event: they lie in the first folder on the CDN, in the second on the device.
QL::CdnResourcesExternalSettings LiveEventPictures(std::vector<std::string> names,
                                                   const std::string& cdnFolder,
                                                   const std::string& localFolder);
/// What an event with stages needs of the game, but for the save, the pictures and the type.
QL::CascadeEventSystemExternalDependencies HostCascadeEvent(TimeController& time,
                                                            ProgressController& progress, int32_t logTag);
/// An event that the calendar has lost ends at once, for nothing could name or draw it.
void EndWithoutEntry(QL::CascadeEventSystem& events);
/// When an event is over its bots have played all of it, also when only the clock was wrong.
Runtime::DateTime TimeOfStandings(const TimeController& time, bool isOver, Runtime::DateTime endTime);
/// What a leaderboard needs of the game, but for what the event knows: its times and the score.
QL::TournamentSystemExternalDependencies HostTournament(GameState& state, TimeController& time,
                                                        ProgressController& progress,
                                                        PlayerInfoController& playerInfo, int32_t logTag);

/// Items that wait for their event, as something that can fly to it. Nothing when there are none.
std::optional<RewardItemInfo> PendingItemsAsReward(RewardItemType type, int32_t count);
/// Makes the reward of a place pending and notes the event among those that have paid, both in one save.
/// False for an event that is there already, and when there is no reward.
bool ClaimPlaceReward(GameState& state, std::vector<std::string>& claimedEventIds, const std::string& eventId,
                      const std::vector<RewardItemInfo>* rewards, const std::string& source);

}  // namespace Rerorod
