#pragma once

#include "game/screens/scene/BaseGameComponent.h"

namespace Rerorod {

class StartStarter;

/// A component of the main screen.
class BaseMetaComponent : public BaseGameComponent<StartStarter> {};

}  // namespace Rerorod
