#pragma once

#include <memory>
#include <string>
#include <vector>

#include "game/basics/enums/SceneEnums.h"
#include "game/config/BaseConfig.h"
#include "runtime/OrderedMap.h"

namespace Rerorod {

/// One sound: where its clip lies, and how loud it is played. Two records are never the same sound, whatever
/// they hold, so that a sound is known by its object.
struct SoundInfo {
    std::string Id;
    std::string Group;
    std::string BundleName;
    std::string AssetName;
    float Volume = 1;
};

using SoundInfos = std::vector<std::shared_ptr<const SoundInfo>>;

/// All sound effects.
struct SoundConfig : BaseConfig {
    SoundInfos Sounds;
};

struct MusicTrackInfo {
    std::string AssetName;
    MusicSceneType SceneType = MusicSceneType::NotSupported;
    float Volume = 1;
};

/// The music of one theme.
struct RestaurantMusicInfo {
    std::vector<MusicTrackInfo> MusicTracks;

    Runtime::OrderedMap<MusicSceneType, SoundInfos> TracksBySceneType;

    void OnAfterParsing();
};

/// All music.
struct MusicConfig : BaseConfig {
    Runtime::OrderedMap<std::string, RestaurantMusicInfo> MusicByRestaurant;

    /// The theme "Common", which plays everywhere; without tracks when there is none.
    RestaurantMusicInfo CommonMusic;

    void OnAfterParsing();
};

}  // namespace Rerorod
