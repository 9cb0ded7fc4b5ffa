#pragma once

#include <memory>
#include <optional>
#include <string>
#include <typeindex>

#include "ql/core/IDeviceStorage.h"
#include "ql/core/VersionInfo.h"
#include "ql/log/IExtendedLogger.h"
#include "runtime/OrderedMap.h"

namespace QL {

/// How enumerations are written as text where that is not the members' names.
struct EnumSettings {
    /// For an enumeration, the names that stored texts use, by the members' own names.
    Runtime::OrderedMap<std::type_index, Runtime::OrderedMap<std::string, std::string>> LegacyEnums;
};

/// What the base library wants to know about the application that it serves.
struct ProjectContext {
    /// None when the application has no readable version text.
    std::optional<VersionInfo> Version;
    /// The application's log tags: a described enumeration in the shape of LogTag.
    const std::type_info* LogTags = nullptr;
    std::shared_ptr<IExtendedLogger> Logger;
    QL::EnumSettings EnumSettings;
    std::shared_ptr<IDeviceStorage> DeviceStorage;
    /// The name under which collected logs are filed.
    std::string LogRoot;
};

/// The one context of the program. The application hands it over first of all; asking before that throws an
/// InvalidOperationException.
class ProjectContextResolver {
public:
    static void Use(ProjectContext context);
    /// Null before there is one, for the few who must work without.
    static const ProjectContext* Find();

    static const std::optional<VersionInfo>& Version() { return Get().Version; }
    static const std::type_info* LogTags() { return Get().LogTags; }
    static const std::shared_ptr<IExtendedLogger>& Logger() { return Get().Logger; }
    static const QL::EnumSettings& EnumSettings() { return Get().EnumSettings; }
    static const std::shared_ptr<IDeviceStorage>& DeviceStorage() { return Get().DeviceStorage; }
    static const std::string& LogRoot() { return Get().LogRoot; }

private:
    static const ProjectContext& Get();
};

}  // namespace QL
