#pragma once

#include <string>

#include "game/config/main/DefsConfig.h"
#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

namespace Rerorod {

class OrvantaContext;

/// Hands out the sections of the game's general config, as the newest download has them. A section is never
/// null, and never changes: who keeps one across a refresh keeps the old values.
class DefsController : public StateController<BaseState> {
public:
    DefsController(GameState& owner, OrvantaContext& context);
    ~DefsController() override;

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;

    auto FeaturesInfo() const { return _config->FeaturesInfo; }
    auto AvatarsInfo() const { return _config->AvatarsInfo; }
    auto BoostersInfo() const { return _config->BoostersInfo; }
    auto BrainCloudLoginInfo() const { return _config->BrainCloudLoginInfo; }
    auto PopupSchedulingInfo() const { return _config->PopupSchedulingInfo; }
    auto CommonInfo() const { return _config->CommonInfo; }
    auto BalanceInfo() const { return _config->Balance; }
    auto RateInfos() const { return _config->RateDialogInfos; }
    auto EnergyInfo() const { return _config->EnergyInfo; }
    auto NotificationsInfo() const { return _config->NotificationsInfo; }
    auto AttWindowInfo() const { return _config->AttWindowInfo; }
    auto LevelFontInfo() const { return _config->LevelFontInfo; }

    /// The game's page in the store that the build is for, or the place there to write a review; empty when
    /// it is for none.
    std::string GetAppStoreLink(bool forReview) const;

private:
    QL::IConfigsLoader& _configsLoader;
    std::shared_ptr<const DefsConfig> _config;
};

}  // namespace Rerorod
