#pragma once

#include "libs/ad_network/NetworkContext.h"

namespace Quenlor::Ostrel {

struct VastVideoData {
    std::string Url;
};

/// Finds the video in a VAST document. It knows one layout: one inline ad with one linear creative and one
/// media file. Nothing else of the document is read.
struct VastParser {
    /// Logs why it finds none, and never throws.
    static std::optional<VastVideoData> TryParse(const NetworkContext& context, const std::string& text);
};

}  // namespace Quenlor::Ostrel
