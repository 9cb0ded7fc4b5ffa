#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace QL {

struct ConfigSetup;
struct ConfigsSettings;

/// How configs are named. Their file's name tells class and variant, "SoundConfig_b.xml"; the same name
/// stands for them in archives, in the saved state and in memory.
struct ConfigsUtils {
    struct ParsedName {
        std::string Config;
        std::string Variant;
    };

    static std::string GetUniqueConfigFileName(std::string_view configName, std::string_view variant);
    /// Nothing, and an error on the console, for any other name.
    static std::optional<ParsedName> TryParseConfigFileName(std::string_view fileName);
    /// The registered class that a file belongs to, or null.
    static const ConfigSetup* TryCreateSetupByFileName(const ConfigsSettings& settings,
                                                       std::string_view fileName);

    /// Where a config and its schema lie among the app's resources: "Configs/Main/SoundConfig_b" and
    /// "ConfigSchemas/SoundConfig".
    static std::string GetEmbeddedConfigPath(const ConfigSetup& setup, std::string_view variant);
    /// Empty when no registered class has such a file.
    static std::string GetEmbeddedConfigPathByFileName(const ConfigsSettings& settings,
                                                       std::string_view fileName);
    static std::string GetSchemaPath(std::string_view configName);
};

}  // namespace QL
