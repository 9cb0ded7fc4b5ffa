/*
 * Switches the tap-catching sheet on and off with its object.
 */
#include "game/core/windows/BlockingForeground.h"

#include "engine/objects/SceneObject.h"
#include "game/core/windows/ContentInfo.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(BlockingForeground, "Rerorod.Common.UI.BlockingForeground") {
    type.base<Engine::Component>();
    type.note(ContentInfo{.IsCached = true});
}

void BlockingForeground::Show() {
    // Done at each showing, since siblings added after the last one would otherwise lie in front.
    Owner().SetAsLastSibling();
    Owner().SetActive(true);
}

void BlockingForeground::Hide() {
    Owner().SetActive(false);
}

}  // namespace Rerorod
