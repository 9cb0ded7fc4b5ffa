#pragma once

#include "libs/ad_network/Json.h"
#include "libs/ad_network/NetworkContext.h"

namespace Quenlor::Ostrel {

struct Beacon {
    std::string Type, Url;
};

/// An icon, an image or a video.
struct EpomMedia {
    int32_t Width = 0, Height = 0;
    std::string Url;
};

struct Customization {
    std::string campaign_name, ad_id, redirect_url;
};

/// A native ad, as Epom sends it.
struct EpomResponse {
    std::string Type, Version;
    List<Beacon> Beacons;
    std::optional<int32_t> BannerId;
    int32_t PlacementId = 0;
    std::string Title, Description, CtaText, Advertiser;
    double Rating = 0;
    /// With a video, the image is its end card.
    List<EpomMedia> Icons, Images, Videos;
    std::string ClickUrl, RefreshInterval;
    Ostrel::Customization Customization;
};

struct EpomResponseSerializer {
    static std::optional<EpomResponse> TryDeserialize(const NetworkContext& context, const std::string& json);
};

}  // namespace Quenlor::Ostrel
