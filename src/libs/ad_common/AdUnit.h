#pragma once

#include <memory>
#include <optional>
#include <string>

namespace Engine {
class Sprite;
struct VideoClip;
}  // namespace Engine

namespace Quenlor {

struct StaticAdUnit {
    std::shared_ptr<Engine::Sprite> Sprite = {};
};

/// A file on the device, or a clip that came with the app; of both the clip plays.
struct VideoAdUnit {
    std::string VideoUrl = {};
    std::shared_ptr<const Engine::VideoClip> VideoClip = {};
};

/// The app that is advertised.
struct AppMetadata {
    std::string AppTitle = {};
    std::string AppDescription = {};
    std::shared_ptr<Engine::Sprite> AppIcon = {};
};

/// What the ad window shows. With a picture and a video it shows the picture.
struct AdUnit {
    std::string CreativeType() const { return VideoAd ? "Video" : StaticAd ? "Image" : ""; }

    std::optional<StaticAdUnit> StaticAd = {};
    std::optional<VideoAdUnit> VideoAd = {};
    /// Follows the video.
    std::optional<StaticAdUnit> EndCard = {};
    Quenlor::AppMetadata AppMetadata = {};
};

}  // namespace Quenlor
