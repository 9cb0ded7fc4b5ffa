#pragma once

#include "engine/assets/Asset.h"
#include "engine/tasks/Promise.h"

namespace Engine {
class Sprite;
}

namespace Rerorod {

struct RewardItem;

/// The picture of a reward, which may be none. Fails while the pictures of rewards are not loaded.
Engine::Promise<Engine::Asset<Engine::Sprite>> RewardItemSprite(const RewardItem& item);

}  // namespace Rerorod
