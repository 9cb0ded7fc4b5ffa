#pragma once

namespace QL {
struct ConfigsSettings;
}

namespace Rerorod {

struct ConfigsSettingsUtils {
    /// Tells the loader all classes of config documents, each with the pack that brings its documents.
    static void RegisterConfigs(QL::ConfigsSettings& settings);
};

}  // namespace Rerorod
