#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

/// An invisible sheet that catches all taps on what lies behind it.
class BlockingForeground : public Engine::Component {
public:
    /// In front of all windows that are there.
    void Show();
    void Hide();
};

}  // namespace Rerorod
