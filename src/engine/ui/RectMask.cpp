/*
 * Describes the mask without fields, as its rectangle is its object's own.
 */
#include "engine/ui/RectMask.h"

#include "runtime/Describe.h"

namespace Engine {

DESCRIBE(RectMask, "Engine.RectMask") {
    type.base<Component>();
}

}  // namespace Engine
