#pragma once

#include "game/core/windows/BaseUI.h"

namespace Rerorod {

/// The bar at the top of the main screen. Reward windows bring it back for their flights.
class MetaTopUI : public BaseUI {};

/// Icons that make way for windows together.
class IconsBlockUI : public BaseUI {};

}  // namespace Rerorod
