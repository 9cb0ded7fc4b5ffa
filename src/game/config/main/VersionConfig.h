#pragma once

#include <string>

#include "game/config/BaseConfig.h"

namespace Rerorod {

/// Which edition of the configs this is, for reports; the client has a version of its own.
struct VersionInfo {
    std::string Value;
    const std::string& ToString() const { return Value; }
};

struct VersionConfigInfo {
    bool Deprecated = false;
    bool IsUpdateRecommended = false;
    bool IsSoftUpdateAvailable = false;
};

/// What the makers say about this version of the client: whether it still serves, or a newer one should.
struct VersionConfig : BaseConfig {
    VersionInfo Version;
    VersionConfigInfo Info;
};

}  // namespace Rerorod
