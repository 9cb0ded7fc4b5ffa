#pragma once

#include <memory>
#include <string>

#include "runtime/OrderedMap.h"
#include "runtime/TypeInfo.h"

namespace QL {

class ReflectionCache;

namespace ConfigSerializer {

/// The versions that all config classes had in one version of the program, so that a writer can produce
/// documents which that program reads. It is itself a config.
class VersionInfo {
public:
    VersionInfo() = default;
    explicit VersionInfo(std::string versionCode) : VersionCode(std::move(versionCode)) {}

    /// The present version of every config class.
    static VersionInfo Create(std::string versionCode, const ReflectionCache& cache);

    /// Finds the classes by their names; names that no class has any more are dropped.
    void OnAfterParsing();

    /// The class's version then, or `present` when the record does not know it.
    int GetElementVersion(const Runtime::TypeInfo& type, int present) const {
        return _elemVersions.Get(&type, present);
    }

    std::string VersionCode;
    Runtime::OrderedMap<std::string, int32_t> RawElementVersions;  // by the classes' full names

private:
    Runtime::OrderedMap<const Runtime::TypeInfo*, int32_t> _elemVersions;
};

/// The versions of the program for which configs can be written, by their codes.
struct SerializationContext {
    /// Replaces what was there under that code; an empty one stands for no version.
    void AppendVersion(const std::string& versionCode, const ReflectionCache& cache);

    Runtime::OrderedMap<std::string, std::shared_ptr<const VersionInfo>> Versions;
};

}  // namespace ConfigSerializer
}  // namespace QL
