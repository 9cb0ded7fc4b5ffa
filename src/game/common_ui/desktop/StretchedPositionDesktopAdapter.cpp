/*
 * Looks up the offsets for the platform in a list and sets them on a stretched object. A platform
 * without an entry is logged as an error and changes nothing.
 */
#include "game/common_ui/desktop/StretchedPositionDesktopAdapter.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "game/basics/RerorodLogTag.h"
#include "ql/log/Log.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(StretchedPositionEntry, "Rerorod.Kitchen.UI.DesktopAdapter.StretchedPositionEntry") {
    type.member("IsMobile", &StretchedPositionEntry::IsMobile);
    type.member("OffsetMin", &StretchedPositionEntry::OffsetMin);
    type.member("OffsetMax", &StretchedPositionEntry::OffsetMax);
}

DESCRIBE(StretchedPositionDesktopAdapter,
         "Rerorod.Kitchen.UI.DesktopAdapter.StretchedPositionDesktopAdapter") {
    type.base<BaseDesktopAdapter>();
    type.member("Transform", &StretchedPositionDesktopAdapter::Transform);
    type.member("Entries", &StretchedPositionDesktopAdapter::Entries);
}

void StretchedPositionDesktopAdapter::ApplyAdapter(bool isMobile) {
    // Entries are searched in order and the first match counts, so a duplicate for the same
    // platform has no effect.
    const auto entry = std::ranges::find(Entries, isMobile, &StretchedPositionEntry::IsMobile);
    // Both offsets are handed over in one call. Returning here keeps the error below for the
    // failed search.
    if (entry != Entries.end()) return Transform->Transform.SetOffsets(entry->OffsetMin, entry->OffsetMax);
    QL::Log::TraceErrorFormat(RerorodLogTag::Behaviour,
                              "Can't find entry in desktop adapter on GO: {0}. Is mobile: {1}", Owner().Name,
                              isMobile);
}

}  // namespace Rerorod
