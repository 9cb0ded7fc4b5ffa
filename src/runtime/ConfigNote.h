#pragma once

#include <string>

namespace Runtime {

/// What a writer of config documents does with members that still hold their default.
enum class SerializationMode : int { NotSpecified = 0, AlwaysUseDefaultValue = 1, TrySkipDefaultValue = 2 };

struct ConfigOptions {
    std::string parent = {};     // the element that contains a list's or map's items
    std::string format = {};     // "hr", "cmplx", …: how the value is written
    std::string keyFormat = {};  // the same for a map's keys
    bool storedInParent = false;
    int introducedIn = 0;
    int deprecatedAfter = 0;
    int position = 0;
    SerializationMode mode = SerializationMode::NotSpecified;
};

/// A member's place in config documents. A member may have several, each for other versions.
struct ConfigNote {
    std::string Name;
    ConfigOptions Options;
};

/// A class's element name and present version in config documents.
struct ConfigClassNote {
    std::string Name;
    int Version = 0;
};

}  // namespace Runtime
