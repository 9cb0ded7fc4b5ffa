#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

struct UpgradePurchased;

/// Plays a sound whenever the player has bought an upgrade: the higher its level, the grander.
class UpgradesSounds : public Engine::Component {
public:
    static constexpr int SoundsCount = 3;

    static void PlaySound(int32_t upgradeLevel);

    void OnStart() override;

private:
    void OnUpgradePurchased(const UpgradePurchased& event);
};

}  // namespace Rerorod
