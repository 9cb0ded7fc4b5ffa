#pragma once

#include <string>

#include "runtime/OrderedMap.h"

namespace QL {

struct CommonDumpInfo {
    std::string Version;
    std::string Platform;
    std::string BuildType;
};

struct DeviceInfo {
    std::string OsVersion;
    std::string DeviceModel;
    std::string AvailableMemory;
};

/// The state of a client as support wants to see it: its saved documents and stored keys by name.
struct ClientDump {
    CommonDumpInfo Common;
    QL::DeviceInfo DeviceInfo;
    Runtime::OrderedMap<std::string, std::string> Docs;
    Runtime::OrderedMap<std::string, std::string> Keys;
};

}  // namespace QL
