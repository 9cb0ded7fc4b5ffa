#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"

namespace Rerorod {

struct RoomBackground {
    std::string PackName;
    Engine::Asset<Engine::Sprite> NormalBackgroundSprite;
    Engine::Asset<Engine::Sprite> PrestigeBackgroundSprite;
};

/// The room behind each pack of levels; for a pack without one, that of the first.
class RoomBackSpriteSetup : public Engine::Component {
public:
    std::vector<RoomBackground> RoomBackgrounds;

    Engine::Asset<Engine::Sprite> GetNormalBackground(std::string_view packName) const;
    Engine::Asset<Engine::Sprite> GetPrestigeBackground(std::string_view packName) const;

private:
    RoomBackground Find(std::string_view packName) const;
};

}  // namespace Rerorod
