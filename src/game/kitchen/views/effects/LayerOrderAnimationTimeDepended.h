#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Rerorod {

class SkeletonAnimationWrapper;

/// Moves an animation to the front or the back as it runs, like a lid that opens over what stands before it.
struct LayerOrderAnimationTimeDepended {
    struct SettingsInfo {
        /// Seconds of the main track from which it holds.
        float Time = 0;
        std::string Layer;
        int32_t Order = 0;

        bool IsEmpty() const { return Layer.empty(); }
    };

    /// Ascending.
    std::vector<SettingsInfo> Settings;

    /// For its owner to call in every frame.
    void TryFindAndSetupLayer(SkeletonAnimationWrapper& animation) const;
};

}  // namespace Rerorod
