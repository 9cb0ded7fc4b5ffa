#pragma once

namespace Rerorod {

struct ScaleUtilsIOS {
    /// Pixels for each point of the area that a banner takes.
    static float GetScaleFactor() { return 1; }
};

}  // namespace Rerorod
