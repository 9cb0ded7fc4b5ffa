#pragma once

#include <cstdint>
#include <string>

#include "engine/assets/Asset.h"

namespace Engine {
class Sprite;
}

namespace Rerorod {

enum class RewardTitleType : int32_t { Default, CascadeEvent, Tournament };

/// What stands above the rewards in their window.
struct RewardTitleInfo {
    static const RewardTitleInfo Default;
    static const RewardTitleInfo PurchaseResult;

    std::string TextId;
    Engine::Asset<Engine::Sprite> Background;
    RewardTitleType TitleType = RewardTitleType::Default;
};

}  // namespace Rerorod
