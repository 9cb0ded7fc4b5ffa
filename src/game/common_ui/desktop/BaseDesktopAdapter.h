#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

/// Switches one thing of a screen between its layout for phones and its layout for desktops.
class BaseDesktopAdapter : public Engine::Component {
public:
    virtual void ApplyAdapter(bool isMobile) = 0;
};

}  // namespace Rerorod
