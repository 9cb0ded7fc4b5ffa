#pragma once

#include "engine/objects/Component.h"

namespace Rerorod {

class BaseTutorialHandler;
class TutorialView;

/// What a step shows beyond the usual. It lives below the overlay, for that step.
class BaseCustomTutorialView : public Engine::Component {
public:
    virtual void Init(TutorialView& view, BaseTutorialHandler& handler) = 0;
    /// The handler may be gone.
    virtual void DeInit(TutorialView&, BaseTutorialHandler*) {}
};

}  // namespace Rerorod
