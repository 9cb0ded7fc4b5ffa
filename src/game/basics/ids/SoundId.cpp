/*
 * Describes a sound id to the runtime through its two text members.
 */
#include "game/basics/ids/SoundId.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SoundId, "Rerorod.Common.SoundId") {
    type.member("Value", &SoundId::Value);
    type.member("RestaurantName", &SoundId::RestaurantName);
}

}  // namespace Rerorod
