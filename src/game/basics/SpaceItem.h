#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

/// Marks the item of a phrase's line that stands for a space, so that no line ends with one.
class SpaceItem : public Engine::Component {};

}  // namespace Rerorod
