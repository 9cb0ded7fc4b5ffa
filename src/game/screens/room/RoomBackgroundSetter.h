#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class AspectFitter;
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

struct LevelId;

struct RoomBackgroundPair {
    Engine::Asset<Engine::Sprite> Image;
    std::string Theme;
};

/// Chooses the picture behind a screen by the theme of a level: at first of the one that the player has
/// reached.
class RoomBackgroundSetter : public Engine::Component {
public:
    Engine::Ref<Engine::Image> BackRenderer;
    Engine::Ref<Engine::AspectFitter> AspectRatioFitter;
    /// The last serves all themes that have none.
    std::vector<RoomBackgroundPair> RoomBackgroundPairs;

    void SetupSprite(const LevelId& levelId);

    void OnCreate() override;
};

}  // namespace Rerorod
