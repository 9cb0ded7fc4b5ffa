#pragma once

#include "game/core/state/BaseManager.h"
#include "game/screens/room/MetaScreenType.h"
#include "ql/core/EventBus.h"

namespace Rerorod {

/// Knows which page of the main screen is chosen. The strip of pages and the bar of tabs both follow it.
class MetaScreenManager : public BaseManager {
public:
    QL::EventBus<MetaScreenSelected> OnMetaScreenSelected;

    MetaScreenType SelectedMetaScreenType() const { return _selected; }
    bool IsOnMainMetaScreen() const { return _selected == MetaScreenType::Main; }
    /// Locks are for the tabs to respect.
    void SelectMetaScreen(MetaScreenType type);
    static bool IsMetaScreenLocked(MetaScreenType type) {
        return type != MetaScreenType::Main && type != MetaScreenType::Upgrades;
    }

private:
    MetaScreenType _selected = MetaScreenType::Main;
};

}  // namespace Rerorod
