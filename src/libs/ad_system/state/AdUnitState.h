#pragma once

#include "libs/ad_common/AdUnit.h"

namespace Quenlor {

/// A creative with its files loaded, for one show.
struct AdUnitState {
    bool HasVideo() const { return VideoClip || !VideoUrl.empty(); }
    std::string Type() const { return HasVideo() ? "Video" : Sprite ? "Image" : ""; }

    /// As the window wants it.
    AdUnit ToAdUnit() const {
        AdUnit unit{.EndCard = StaticAdUnit(), .AppMetadata = {AppTitle, AppDescription, AppIcon}};
        if (Sprite) unit.StaticAd = StaticAdUnit{Sprite};
        if (HasVideo()) unit.VideoAd = VideoAdUnit{VideoUrl, VideoClip};
        return unit;
    }

    std::string Id;
    std::string Placement;
    std::shared_ptr<Engine::Sprite> Sprite;
    /// In the cache; else the clip that came with the app.
    std::string VideoUrl;
    std::shared_ptr<const Engine::VideoClip> VideoClip;
    std::string Url;
    /// Of the config that lists it.
    std::string Version;
    std::shared_ptr<Engine::Sprite> AppIcon;
    std::string AppTitle;
    std::string AppDescription;
};

}  // namespace Quenlor
