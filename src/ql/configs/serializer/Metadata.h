#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "ql/configs/serializer/VersionInfo.h"

namespace QL {

/// One config that a build carries.
struct ConfigMetadata {
    std::string Name;
    std::string PackName;
};

/// What the config tools know about a client build: its version, its branch, and the schemas and configs that
/// it embeds.
struct GameMetadata {
    /// "1.2.3"
    std::string ClientShortVerString() const;
    /// The files that belong to the config, by name: it has none.
    Runtime::OrderedMap<std::string, std::string> GetContentFiles() const { return {}; }

    int32_t ClientVerMajor = 0;
    int32_t ClientVerMinor = 0;
    int32_t ClientVerRevision = 0;
    std::string BranchName;
    ConfigSerializer::VersionInfo SerializerContext;
    std::string BaseConfigSchemaName;
    Runtime::OrderedMap<std::string, std::string> EncodedSchemas;
    std::vector<ConfigMetadata> Configs;
    Runtime::OrderedMap<std::string, std::string> EmbeddedConfigs;
};

}  // namespace QL
