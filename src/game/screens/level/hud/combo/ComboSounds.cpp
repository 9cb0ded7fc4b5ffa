/*
 * Plays one sound for each step that ComboBlock announces through ComboStepView.
 */
#include "game/screens/level/hud/combo/ComboSounds.h"

#include <algorithm>

#include "game/core/sound/SoundHelper.h"
#include "game/events/KitchenEvents.h"
#include "ql/core/EventManager.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"

namespace Rerorod {

DESCRIBE(ComboSounds, "Rerorod.Kitchen.UI.ComboSounds") {
    type.base<Engine::Component>();
}

void ComboSounds::OnStart() {
    QL::EventManager::Subscribe<ComboStepView>(this, {this, &ComboSounds::OnStep});
}

void ComboSounds::OnStep(const ComboStepView& event) {
    // Step 0 would play Combo_1 and step 1 plays Combo_2. From step 4 on the number stays at 5,
    // and a negative step is silent.
    if (event.Step < 0) return;
    SoundHelper::PlaySound(
        {Runtime::Format(SoundNameFormat, std::min(event.Step + 1, SoundsCount)), "Common"});
}

}  // namespace Rerorod
