#pragma once

#include <string>

namespace Quenlor {

struct AdWindowSettings {
    std::string AdWindowTemplatePath = "QuenlorAdCommon/AdWindow";
    /// The window is built with its manager, not for the first ad.
    bool PreloadWindows = true;
    /// It is kept from one ad to the next.
    bool CacheWindows = true;
    /// Seconds that a video may take to start.
    float VideoPrepareTimeOut = 5;
};

}  // namespace Quenlor
