#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/objects/Component.h"

namespace Rerorod {

struct AvatarEntry {
    std::string Id;
    Engine::Asset<Engine::Sprite> Sprite;
};

/// Names the pictures in the bundle of the avatars.
class AvatarsSetup : public Engine::Component {
public:
    std::vector<AvatarEntry> Entries;

    /// Empty for an unknown id.
    Engine::Asset<Engine::Sprite> TryGetAvatar(const std::string& id) const;
};

}  // namespace Rerorod
