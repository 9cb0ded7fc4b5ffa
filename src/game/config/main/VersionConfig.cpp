#include "game/config/main/VersionConfig.h"

#include "ql/configs/serializer/RequiredParts.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VersionInfo, "Rerorod.Core.Config.Common.VersionInfo") {
    type.config("version");
    type.member("Value", &VersionInfo::Value).config("value");
}

DESCRIBE(VersionConfigInfo, "Rerorod.KelvaroConfigs.Config.Version.VersionConfigInfo") {
    type.config("info");
    type.member("Deprecated", &VersionConfigInfo::Deprecated).config("deprecated");
    type.member("IsUpdateRecommended", &VersionConfigInfo::IsUpdateRecommended)
        .config("optional_update_recommended");
    type.member("IsSoftUpdateAvailable", &VersionConfigInfo::IsSoftUpdateAvailable)
        .config("soft_update_available");
}

DESCRIBE(VersionConfig, "Rerorod.KelvaroConfigs.Config.Version.VersionConfig") {
    type.config("root");
    type.note(QL::RequiredParts{{"version"}});
    type.member("Version", &VersionConfig::Version).config("version");
    type.member("Info", &VersionConfig::Info).config("info");
}

}  // namespace Rerorod
