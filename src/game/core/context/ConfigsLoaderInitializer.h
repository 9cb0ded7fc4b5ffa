#pragma once

#include <memory>

namespace QL {
class CdnSettings;
class EngineContext;
struct ConfigsSettings;
}  // namespace QL

namespace Rerorod {

class RerorodConfigLoader;

/// How this game gets its configs. Without a CDN it keeps to those that ship.
struct ConfigsLoaderInitializer {
    static std::shared_ptr<QL::ConfigsSettings> CreateSettings(const QL::CdnSettings& cdn);
    static std::unique_ptr<RerorodConfigLoader> CreateLoader(QL::EngineContext& engineContext,
                                                             const QL::CdnSettings& cdn);
};

}  // namespace Rerorod
