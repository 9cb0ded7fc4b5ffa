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
    /// What follows "Kitchen_" in a kitchen's name; empty for other scenes.
    std::string GetRestaurantName() const {
        constexpr size_t prefixLength = std::string_view("Kitchen_").size();
        return Type == SceneType::Kitchen && Value.size() > prefixLength ? Value.substr(prefixLength) : "";
    }

    /// The name, or "none".
    std::string ToString() const { return IsValid() ? Value : "none"; }
};

/// Both kinds of level share their music; scenes that only lead to others have none.
constexpr MusicSceneType ToMusicSceneType(SceneType type) {
    if (type == SceneType::Level || type == SceneType::CrosswordsLevel) return MusicSceneType::Level;
    return type == SceneType::Start ? MusicSceneType::Start : MusicSceneType::NotSupported;
}

}  // namespace Rerorod
