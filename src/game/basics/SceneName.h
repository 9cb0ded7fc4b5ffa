#pragma once

#include <string>

#include "game/basics/enums/SceneEnums.h"

namespace Rerorod {

/// A scene by the name that the engine knows, together with its type. A default one names no scene.
struct SceneName {
    SceneType Type = SceneType::Unknown;
    std::string Value;

    bool IsValid() const { return !Value.empty() && Type != SceneType::Unknown; }
    bool operator==(const SceneName&) const = default;
    /// The name, or "none".
    std::string ToString() const { return IsValid() ? Value : "none"; }
};

}  // namespace Rerorod
