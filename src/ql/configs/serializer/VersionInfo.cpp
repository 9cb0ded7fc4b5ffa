#include "ql/configs/serializer/VersionInfo.h"

#include "ql/configs/serializer/ReflectionCache.h"
#include "runtime/Describe.h"

namespace QL::ConfigSerializer {

DESCRIBE(VersionInfo, "QL.Core.ConfigSerializer.VersionInfo") {
    type.config("version_info");
    type.member("VersionCode", &VersionInfo::VersionCode).config("version_code");
    type.member("RawElementVersions", &VersionInfo::RawElementVersions)
        .config("element", {.parent = "element_versions"});
}

VersionInfo VersionInfo::Create(std::string versionCode, const ReflectionCache& cache) {
    VersionInfo info(std::move(versionCode));
    for (const auto& [type, config] : cache.GetImplementations()) {
        info.RawElementVersions.Add(type->FullName(), config.Version);
    }
    info.OnAfterParsing();
    return info;
}

void VersionInfo::OnAfterParsing() {
    _elemVersions.Clear();
    for (const auto& [name, version] : RawElementVersions) {
        if (const Runtime::TypeInfo* type = Runtime::TypeInfo::Find(name)) _elemVersions.Add(type, version);
    }
}

void SerializationContext::AppendVersion(const std::string& versionCode, const ReflectionCache& cache) {
    if (versionCode.empty()) return;
    Versions.Set(versionCode, std::make_shared<VersionInfo>(VersionInfo::Create(versionCode, cache)));
}

}  // namespace QL::ConfigSerializer
