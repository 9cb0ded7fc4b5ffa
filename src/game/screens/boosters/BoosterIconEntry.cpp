/*
 * Registers the type and the icon of an entry under the names by which described data refers to
 * them.
 */
#include "game/screens/boosters/BoosterIconEntry.h"

#include "engine/graphics/Sprite.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BoosterIconEntry, "Rerorod.Common.UI.BoosterIconEntry") {
    type.member("Type", &BoosterIconEntry::Type);
    type.member("Icon", &BoosterIconEntry::Icon);
}

}  // namespace Rerorod
