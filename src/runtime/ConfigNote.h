#pragma once

#include <limits>
#include <string>
#include <vector>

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
    std::vector<std::string> defaultTexts = {};  // what TrySkipDefaultValue leaves out, where it is not zero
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

/// Marks the int32_t that receives an item's position in its list.
struct SequenceIndex {};
/// Marks a class whose items in lists are read by its own XML form although it has config members.
struct ForceLegacy {};
/// A class's public OnAfterParsing(), which derives values from what was read: describing the class adds it.
struct AfterParsing {
    void (*Call)(void* object);
};

// What tools that offer configs for editing want to know about a member, a map's keys, or the items.

enum class CustomValueMode : int { Default = 0, Key = 1, Value = 2 };

/// Who may see the member.
struct ConfigAccess {
    static constexpr const char* Transient = "Transient";
    static constexpr const char* Developer = "Role:Developer";
    std::string Rule;
};
/// The name of a catalog of allowed values.
struct CustomValue {
    std::string Type;
    CustomValueMode Mode = CustomValueMode::Default;
};
struct CustomRange {
    static constexpr float None = std::numeric_limits<float>::quiet_NaN();
    float Min = None;
    float Max = None;
    float Default = None;
    CustomValueMode Mode = CustomValueMode::Default;
    bool AllowCustomValues = false;
};

}  // namespace Runtime
