/*
 * Finds the sorting layer and order that are due at an animation's current time, and applies them.
 * It keeps no state between calls, so the choice follows the time even when that jumps back.
 */
#include "game/kitchen/views/effects/LayerOrderAnimationTimeDepended.h"

#include "game/common_ui/SkeletonAnimationWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LayerOrderAnimationTimeDepended::SettingsInfo,
         "Rerorod.Kitchen.Views.LayerOrderAnimationTimeDepended.SettingsInfo") {
    type.member("Time", &LayerOrderAnimationTimeDepended::SettingsInfo::Time);
    type.member("Layer", &LayerOrderAnimationTimeDepended::SettingsInfo::Layer);
    type.member("Order", &LayerOrderAnimationTimeDepended::SettingsInfo::Order);
}

DESCRIBE(LayerOrderAnimationTimeDepended, "Rerorod.Kitchen.Views.LayerOrderAnimationTimeDepended") {
    type.member("Settings", &LayerOrderAnimationTimeDepended::Settings);
}

void LayerOrderAnimationTimeDepended::TryFindAndSetupLayer(SkeletonAnimationWrapper& animation) const {
    if (Settings.empty() || !animation.Animation()) return;
    const float time = animation.GetCurrentTime();
    const SettingsInfo* due = nullptr;
    // The last match wins, which is why the list must ascend. With entries at 0 and 1.5 seconds, a
    // time of 2 passes both and takes the second.
    for (const SettingsInfo& settings : Settings) {
        if (!settings.IsEmpty() && settings.Time <= time) due = &settings;
    }
    // Before the first entry's time the layer stays as it was.
    if (due) animation.SetupSortingLayer(due->Layer, due->Order);
}

}  // namespace Rerorod
