#pragma once

#include "game/basics/ids/SceneName.h"
#include "game/config/sound/SoundConfig.h"

namespace Rerorod {

/// The tracks of the present scene, and which of them are still to come before any is heard again.
class MusicQueue {
public:
    using Track = std::shared_ptr<const SoundInfo>;

    /// Without music for the scene the list is empty.
    void OnSceneLoad(const SceneName& scene, const MusicConfig& config);
    const SoundInfos& TracksList() const { return _tracksList; }

    /// Null, and an error in the log, when the scene has none.
    Track GetNextTrack();
    void Remove(const Track& track) { std::erase(_tracksQueue, track); }

private:
    void Refill();

    SoundInfos _tracksList;
    SoundInfos _tracksQueue;
};

}  // namespace Rerorod
