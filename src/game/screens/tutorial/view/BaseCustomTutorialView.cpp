/*
 * Registers the abstract base of the custom step views as an engine component.
 */
#include "game/screens/tutorial/view/BaseCustomTutorialView.h"

#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BaseCustomTutorialView, "Rerorod.Tutorial.BaseCustomTutorialView") {
    type.base<Engine::Component>();
}

}  // namespace Rerorod
