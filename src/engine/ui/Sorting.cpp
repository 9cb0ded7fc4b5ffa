/*
 * Keeps the table of sorting layers and turns names and numbers into them. A layer is only its
 * index in Names(), and layers compare by that index, so the order of the table is the order of
 * drawing.
 */
#include "engine/ui/Sorting.h"

#include <algorithm>

#include "engine/objects/Console.h"
#include "engine/ui/SortingGroup.h"
#include "runtime/Describe.h"

namespace Engine {

static const Runtime::ValueRegistration<SortingLayer> layer("Engine.SortingLayer");

DESCRIBE(SortingGroup, "Engine.SortingGroup") {
    type.base<Component>();
    type.member("SortingLayer", &SortingGroup::SortingLayer);
    type.member("SortingOrder", &SortingGroup::SortingOrder);
}

const std::vector<std::string>& SortingLayer::Names() {
    // Moving a name changes the ids of others and what lies in front. The first entry is also what
    // a default layer means.
    static const std::vector<std::string> names{"Default", "Kitchen/Front", "UI", "UI/Front"};
    return names;
}

std::optional<SortingLayer> SortingLayer::Parse(std::string_view name) {
    const auto& names = Names();
    const auto found = std::find(names.begin(), names.end(), name);
    if (found == names.end()) return {};
    return FromId(static_cast<int>(found - names.begin()));
}

SortingLayer::SortingLayer(std::string_view name) {
    if (const auto layer = Parse(name))
        *this = *layer;
    else
        Console::Warning("There is no sorting layer " + std::string(name));
}

SortingLayer SortingLayer::FromId(int id) {
    SortingLayer layer;
    // Keeps the index valid for Name(): with four names, 9 becomes 3 and -1 becomes 0.
    layer._id = std::clamp(id, 0, static_cast<int>(Names().size()) - 1);
    return layer;
}

}  // namespace Engine
