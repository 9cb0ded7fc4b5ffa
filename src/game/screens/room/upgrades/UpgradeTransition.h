/*
 * Declares the component that sets an upgrade's current step against its next one. Init chooses
 * which change to show and Show puts it into two counters and a caption.
 */
#pragma once

#include <cstdint>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/screens/room/upgrades/UpgradeCounterView.h"
#include "game/screens/room/upgrades/UpgradeManager.h"

namespace Rerorod {

class LocaleTextDynamic;

/// What the next step changes: from this value to that one.
class UpgradeTransition : public Engine::Component {
public:
    // The placeholder takes the UpgradeType, so each type shown needs its own text id.
    static constexpr const char* UpgradeNameIdFormat = "Windows.UpgradeWindow.{0}";

    Engine::Ref<UpgradeCounterView> OldUpgradeView;
    Engine::Ref<UpgradeCounterView> NewUpgradeView;
    Engine::Ref<LocaleTextDynamic> UpgradeTypeText;

    void Init(const UpgradeManager::Upgrade& upgrade);

private:
    void Show(UpgradeType type, int32_t oldValue, int32_t newValue);
};

}  // namespace Rerorod
