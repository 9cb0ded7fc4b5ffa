#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Rerorod {

struct RewardPackInfo;

/// For how long a pack ends the ads. It hides when the pack does not, or the player is rid of them for good.
class NoAdsBundleView : public Engine::Component {
public:
    static constexpr const char* ForeverNoAdsId = "Windows.NoAdsOfferWindow.NoAdsSmallText";
    /// Anything longer is for ever.
    static constexpr int32_t MaxMinutes = 7'200'000;

    Engine::Ref<Engine::Image> Icon;
    Engine::Ref<Engine::Text> TimeText;
    /// May be missing.
    Engine::Ref<Engine::Text> EndlessTimeText;
    bool UseInfiniteSymbol = true;

    void Init(const std::vector<RewardItemInfo>& rewards);
    void Init(const RewardPackInfo& pack, const std::string& outlineMaterial = {});
};

}  // namespace Rerorod
