#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/common_ui/assets/AssetsHolder.h"
#include "game/common_ui/assets/BaseAssetView.h"

namespace Rerorod {

/// A booster's picture.
class BoosterView : public BaseAssetView<BoosterAssetsHolder, BoosterAsset> {
public:
    virtual void SetupDefaultView(BoosterType type) { SetupSpriteByType(type); }
    /// Shows the booster as long as it is locked.
    virtual void SetupInactiveView(BoosterType type);
    /// The player has chosen the booster; a plain picture does not show that.
    virtual void OnSelectView(BoosterType) {}
    void SetupView(BoosterType type, bool isActive);
};

}  // namespace Rerorod
