/*
 * Picks the first entry for the platform, then walks through the objects of all entries and
 * activates only those of the picked one.
 */
#include "game/common_ui/desktop/DesktopAdapterObjectSelector.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ObjectSelectorEntry, "Rerorod.Kitchen.UI.DesktopAdapter.ObjectSelectorEntry") {
    type.member("IsMobile", &ObjectSelectorEntry::IsMobile);
    type.member("Objects", &ObjectSelectorEntry::Objects);
}

DESCRIBE(DesktopAdapterObjectSelector, "Rerorod.Kitchen.UI.DesktopAdapter.DesktopAdapterObjectSelector") {
    type.base<BaseDesktopAdapter>();
    type.member("SelectorEntries", &DesktopAdapterObjectSelector::SelectorEntries);
}

void DesktopAdapterObjectSelector::ApplyAdapter(bool isMobile) {
    const auto chosen = std::ranges::find(SelectorEntries, isMobile, &ObjectSelectorEntry::IsMobile);
    // Leaving here matters: with nothing chosen, the loop would have no entry to show.
    if (chosen == SelectorEntries.end()) return;
    for (const ObjectSelectorEntry& entry : SelectorEntries) {
        // Entries are compared by address, so a second one for the same platform is hidden too. An
        // object listed twice keeps the state set last.
        for (const auto& object : entry.Objects) object->SetActive(&entry == &*chosen);
    }
}

}  // namespace Rerorod
