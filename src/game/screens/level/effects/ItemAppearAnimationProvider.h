#pragma once

#include "engine/objects/Ref.h"
#include "engine/tasks/Promise.h"
#include "engine/ui/CanvasGroup.h"

namespace Rerorod {

/// Lets its object pop into sight.
class ItemAppearAnimationProvider : public Engine::Component {
public:
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;

    /// Hidden, and ready to appear.
    void Deinit();
    Engine::Promise<bool> AppearAsync();
};

}  // namespace Rerorod
