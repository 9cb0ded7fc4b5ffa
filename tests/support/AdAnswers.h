#pragma once

#include "engine/graphics/Texture.h"
#include "runtime/Text.h"

/// What the servers of an ad exchange send.
namespace AdAnswers {

inline std::string Picture() {
    return Engine::Texture(4, 4).EncodePng();
}

/// Epom's ad "NAME", whose files and beacons lie on `server`. Its media are "images", "videos" or both.
inline std::string Native(const std::string& server, const std::string& name, const std::string& media) {
    std::string json = R"({"type":"native","placementId":7,"bannerId":null,"title":"NAME","description":"Fun",
        "icons":[{"url":"SERVER/NAME-icon.png"}], "beacons":[{"type":"impression","url":"SERVER/shown/NAME"}],
        "clickUrl":"SERVER/tapped/NAME", "unheardOf":1,
        "customization":{"campaign_name":"spring","ad_id":"NAME","redirect_url":"market://NAME"})";
    if (media.find("images") != media.npos) json += R"(,"images":[{"url":"SERVER/NAME.png"}])";
    if (media.find("videos") != media.npos) json += R"(,"videos":[{"url":"SERVER/NAME.mp4"}])";
    return Runtime::ReplaceAll(Runtime::ReplaceAll(json + "}", "NAME", name), "SERVER", server);
}

}  // namespace AdAnswers
