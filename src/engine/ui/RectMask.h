#pragma once

#include "engine/objects/Component.h"

namespace Engine {

/// Cuts off what its object and those below it show outside the object's rectangle, which must stand upright.
/// Taps are cut off too.
class RectMask final : public Component {};

}  // namespace Engine
