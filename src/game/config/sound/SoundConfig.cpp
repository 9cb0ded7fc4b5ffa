#include "game/config/sound/SoundConfig.h"

#include "ql/configs/serializer/RequiredParts.h"
#include "ql/configs/serializer/UnreadableValues.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(SoundInfo, "Rerorod.Common.SoundInfo") {
    type.config("root");
    type.member("Id", &SoundInfo::Id).config("id");
    type.member("Group", &SoundInfo::Group).config("group");
    type.member("BundleName", &SoundInfo::BundleName).config("bundle_name");
    type.member("AssetName", &SoundInfo::AssetName).config("asset_name");
    type.member("Volume", &SoundInfo::Volume).config("volume");
}

DESCRIBE(SoundConfig, "Rerorod.Core.Config.Common.SoundConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"sound"}});
    type.member("Sounds", &SoundConfig::Sounds).config("sound");
}

DESCRIBE(MusicTrackInfo, "Rerorod.KelvaroConfigs.Config.Common.MusicTrackInfo") {
    type.config("track");
    type.member("AssetName", &MusicTrackInfo::AssetName).config("asset_name");
    type.member("SceneType", &MusicTrackInfo::SceneType).config("scene_type");
    type.member("Volume", &MusicTrackInfo::Volume).config("volume");
}

DESCRIBE(RestaurantMusicInfo, "Rerorod.KelvaroConfigs.Config.Common.RestaurantMusicInfo") {
    type.config("theme");
    type.member("MusicTracks", &RestaurantMusicInfo::MusicTracks).config("track");
}

DESCRIBE(MusicConfig, "Rerorod.KelvaroConfigs.Config.Common.MusicConfig") {
    type.config("root");
    type.member("MusicByRestaurant", &MusicConfig::MusicByRestaurant).config("restaurant");
}

void RestaurantMusicInfo::OnAfterParsing() {
    for (const MusicTrackInfo& track : MusicTracks) {
        const SoundInfo sound{.Id = "",
                              .Group = "Music",
                              .BundleName = "sound_music_" + Runtime::ToLower(track.AssetName),
                              .AssetName = track.AssetName,
                              .Volume = track.Volume};
        TracksBySceneType[track.SceneType].push_back(std::make_shared<const SoundInfo>(sound));
    }
}

void MusicConfig::OnAfterParsing() {
    CommonMusic = MusicByRestaurant.Get("Common");
    for (const MusicSceneType scene : {MusicSceneType::Start, MusicSceneType::Level}) {
        if (CommonMusic.TracksBySceneType.Get(scene).empty())
            QL::UnreadableValues::AddFault(Runtime::Format("There is no common track for {0}", scene));
    }
}

}  // namespace Rerorod
