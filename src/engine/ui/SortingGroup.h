#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/Sorting.h"

namespace Engine {

/// Keeps together what lies on its object and below it: nothing from outside is drawn in between. Inside the
/// group its members are sorted among themselves.
class SortingGroup final : public Component, public Sortable {};

}  // namespace Engine
