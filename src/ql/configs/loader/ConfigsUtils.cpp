#include "ql/configs/loader/ConfigsUtils.h"

#include "engine/objects/Console.h"
#include "ql/configs/loader/ConfigsSettings.h"

namespace QL {

static std::string WithVariant(std::string_view name, std::string_view variant) {
    return Runtime::Format(variant.empty() ? "{0}" : "{0}_{1}", name, variant);
}

std::string ConfigsUtils::GetUniqueConfigFileName(std::string_view configName, std::string_view variant) {
    return WithVariant(configName, variant) + ".xml";
}

std::optional<ConfigsUtils::ParsedName> ConfigsUtils::TryParseConfigFileName(std::string_view fileName) {
    const std::vector<std::string> parts = Runtime::Split(fileName, ".", Runtime::EmptyParts::Skip);
    if (parts.size() != 2 || parts[1] != "xml") {
        Engine::Console::Error(Runtime::Format("Can't parse config file name '{0}'", fileName));
        return {};
    }
    const size_t variant = parts[0].find('_');
    if (variant == std::string::npos) return ParsedName{parts[0], {}};
    return ParsedName{parts[0].substr(0, variant), parts[0].substr(variant + 1)};
}

const ConfigSetup* ConfigsUtils::TryCreateSetupByFileName(const ConfigsSettings& settings,
                                                          std::string_view fileName) {
    const auto name = TryParseConfigFileName(fileName);
    return name ? settings.RegisteredConfigs.Find(name->Config) : nullptr;
}

std::string ConfigsUtils::GetEmbeddedConfigPath(const ConfigSetup& setup, std::string_view variant) {
    return "Configs/" + setup.Pack + "/" + WithVariant(setup.Name, variant);
}

std::string ConfigsUtils::GetEmbeddedConfigPathByFileName(const ConfigsSettings& settings,
                                                          std::string_view fileName) {
    const ConfigSetup* setup = TryCreateSetupByFileName(settings, fileName);
    return setup ? GetEmbeddedConfigPath(*setup, TryParseConfigFileName(fileName)->Variant) : std::string();
}

std::string ConfigsUtils::GetSchemaPath(std::string_view configName) {
    return Runtime::Format("ConfigSchemas/{0}", configName);
}

}  // namespace QL
