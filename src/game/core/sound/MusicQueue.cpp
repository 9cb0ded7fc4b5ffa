/*
 * Deals out a scene's tracks in random order: OnSceneLoad sets the list, and GetNextTrack empties
 * the queue and refills it from that list.
 */
#include "game/core/sound/MusicQueue.h"

#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"
#include "runtime/Random.h"

namespace Rerorod {

void MusicQueue::OnSceneLoad(const SceneName& scene, const MusicConfig& config) {
    const MusicSceneType type = ToMusicSceneType(scene.Type);
    // Both lists stay as they were.
    if (type == MusicSceneType::NotSupported) return;
    _tracksList = config.CommonMusic.TracksBySceneType.Get(type);
    if (type == MusicSceneType::Level) Runtime::Random::Shared().Shuffle(_tracksList);
    Refill();
}

MusicQueue::Track MusicQueue::GetNextTrack() {
    if (_tracksQueue.empty()) Refill();
    if (_tracksQueue.empty()) {
        QL::Log::TraceError(RerorodLogTag::Audio,
                            "MusicQueue.NextTrack(): attempt to get track from empty queue!");
        return nullptr;
    }
    // A copy, since Remove erases from the queue that front() refers into. A track listed twice
    // loses both entries here.
    const Track track = _tracksQueue.front();
    Remove(track);
    return track;
}

void MusicQueue::Refill() {
    _tracksQueue = _tracksList;
    Runtime::Random::Shared().Shuffle(_tracksQueue);
}

}  // namespace Rerorod
