#pragma once

#include <string>

namespace Rerorod {

/// Names a sound by its own name and its group: the restaurant that it belongs to, or "Common".
struct SoundId {
    std::string Value;
    std::string RestaurantName;

    bool IsValid() const { return !Value.empty() && !RestaurantName.empty(); }
    bool IsCommon() const { return RestaurantName == "Common"; }
    bool operator==(const SoundId&) const = default;
    /// "(Common, Window_Open)"
    std::string ToString() const { return IsValid() ? "(" + RestaurantName + ", " + Value + ")" : "none"; }
};

}  // namespace Rerorod
