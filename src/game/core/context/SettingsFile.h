#pragma once

#include <string>
#include <string_view>

namespace Rerorod {

struct ConfigSettings;

/// Reads the files that say where the game finds its services, and which features are on:
///
///     <settings BaseCdns="https://cdn.example.com/game">
///         <qa CustomAnalyticsEndpoint="http://127.0.0.1:8080"/>
///         <flags new_gameplay="true"/>
///     </settings>
///
/// Attributes are members of ConfigSettings. Those of <production>, <qa>, <android> and <ios>, which may
/// stand inside each other, count only in such a build. What is wrong throws an ArgumentException that names
/// the setting and what was expected, but never its value, which may be a key.
struct SettingsFile {
    /// What ships with the program, and over it the user's file: the given one, or else the usual one when it
    /// is there.
    static ConfigSettings Load(const std::string& userFile = {});
    /// "~/.config/orvanta/settings.xml"
    static std::string UsualUserFile();

    static void Read(ConfigSettings& settings, std::string_view text, const std::string& file);
    /// Sets the servers of the CDN: addresses parted by commas.
    static void SetServers(ConfigSettings& settings, std::string_view addresses);
    /// Switches a feature of FeaturesInfo, by its name in the general config.
    static void SetFlag(ConfigSettings& settings, const std::string& name, const std::string& value);
};

}  // namespace Rerorod
