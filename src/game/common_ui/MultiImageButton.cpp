/*
 * Hands each tint of the button on to the graphics found from the target's object downwards,
 * inactive ones included, all over the same time.
 */
#include "game/common_ui/MultiImageButton.h"

#include "engine/ui/Graphic.h"

namespace Rerorod {

DESCRIBE(MultiImageButton, "Rerorod.Utils.ComponentWrappers.MultiImageButton") {
    type.base<Engine::Button>();
}

void MultiImageButton::ShowTint(Engine::Graphic& target, Engine::Color tint, float seconds) {
    for (const auto& part :
         target.Owner().GetComponentsInChildren<Engine::Graphic>(Engine::Inactive::Include))
        part->CrossFadeColor(tint, seconds);
}

}  // namespace Rerorod
