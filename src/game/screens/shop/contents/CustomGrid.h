#pragma once

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"

namespace Rerorod {

/// Puts its children into rows, once; a last row that is not full stands in the middle.
class CustomGrid : public Engine::Component {
public:
    Engine::Vector2 CellSize;
    Engine::Vector2 Spacing;
    int32_t ElementsInRow = 1;

    void Init();
};

}  // namespace Rerorod
