#pragma once

#include "ql/cdn/CdnSettings.h"

namespace Rerorod {

/// Where this build finds its CDN.
struct CdnSettingsInitializer {
    /// The settings file names the servers of the build's own mode only.
    static constexpr bool IsChangeEnabled = false;

    static QL::CdnSettings Create();
};

}  // namespace Rerorod
