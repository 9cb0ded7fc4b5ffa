/*
 * Keeps the chosen page of the main screen and announces real changes only.
 */
#include "game/screens/room/MetaScreenManager.h"

#include <utility>

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(MetaScreenType, "Rerorod.Room.MetaScreenType", Main, Leaderboards, Upgrades, Collections, Teams)

void MetaScreenManager::SelectMetaScreen(MetaScreenType type) {
    // The exchange stores the new page before Fire is entered, so a listener that asks the manager
    // already gets the new one.
    if (type != _selected) OnMetaScreenSelected.Fire({std::exchange(_selected, type), type});
}

}  // namespace Rerorod
