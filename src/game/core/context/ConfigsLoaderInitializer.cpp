/*
 * Creates the config loader with its settings and a pack loader that knows two links for a pack.
 * The first link follows the partial rollout when one is enabled, the second always ignores it.
 * The settings object is shared by the pack loader and the config loader, so a later change to it
 * reaches both.
 */
#include "game/core/context/ConfigsLoaderInitializer.h"

#include "game/basics/Configs.h"
#include "game/basics/enums/EnumFactories.h"
#include "game/core/abtests/PartialConfigRolloutController.h"
#include "game/core/context/ConfigsSettingsUtils.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/environment/VersionUtility.h"
#include "game/core/state/GameState.h"
#include "ql/configs/loader/CdnConfigPackLoader.h"

namespace Rerorod {

static std::string LinkOfConfigPack(const std::string& pack) {
    const GameState* state = GameState::Find();
    // With no game state the flag is false and the usual link results. The state is looked up at
    // each call, so a rollout enabled later affects the links asked for after that.
    return NetUtils::GetLegacyConfigsPackLink(
        pack, state && state->PartialConfigRolloutController->IsPartialRolloutEnabled());
}

/// A rollout may hold only some of the packs, or none any more.
static std::string UsualLinkOfConfigPack(const std::string& pack) {
    return NetUtils::GetLegacyConfigsPackLink(pack, false);
}

std::shared_ptr<QL::ConfigsSettings> ConfigsLoaderInitializer::CreateSettings(const QL::CdnSettings& cdn) {
    const ConfigSettings& build = Configs::Current();
    const auto settings = std::make_shared<QL::ConfigsSettings>();
    // Both conditions are needed: a build in Embedded mode stays without remote configs even if it
    // has a CDN.
    settings->EnableConfigs = build.ConfigsMode != ConfigsMode::Embedded && !cdn.OriginCdn().empty();
    settings->EnableEncryptConfigs = build.EnableEncryptConfigs;
    settings->EnableRuntimeValidate = build.EnableConfigsRuntimeValidate;
    settings->Packs = ConfigPackFactory::GetNames();
    settings->PackLink = &LinkOfConfigPack;
    ConfigsSettingsUtils::RegisterConfigs(*settings);
    return settings;
}

std::unique_ptr<RerorodConfigLoader> ConfigsLoaderInitializer::CreateLoader(QL::EngineContext& engineContext,
                                                                            const QL::CdnSettings& cdn) {
    const auto settings = CreateSettings(cdn);
    const auto packLoader = std::make_shared<QL::CdnConfigPackLoader>(settings, QL::CdnRequest(cdn));
    // While no rollout is enabled, this yields the same link as PackLink.
    packLoader->SecondPackLink = &UsualLinkOfConfigPack;
    return std::make_unique<RerorodConfigLoader>(VersionUtility::ProgramVersion(), engineContext, settings,
                                                 packLoader);
}

}  // namespace Rerorod
