#pragma once

#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

/// A picture in a leaderboard's row that looks different when the row is the player's.
class PlayerTypeImage : public Engine::Component {
public:
    Engine::Ref<Engine::Image> Image;
    Engine::Asset<Engine::Sprite> DefaultSprite;
    Engine::Asset<Engine::Sprite> PlayerSprite;

    void Init(bool isPlayer);
};

/// The same for a text.
class PlayerTypeTextColor : public Engine::Component {
public:
    Engine::Ref<Engine::Text> Text;
    Engine::Color DefaultColor;
    Engine::Color PlayerColor;

    void Init(bool isPlayer);
};

}  // namespace Rerorod
