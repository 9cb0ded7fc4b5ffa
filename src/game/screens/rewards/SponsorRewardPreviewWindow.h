#pragma once

#include <functional>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/common_ui/assets/AssetsHolder.h"
#include "game/config/rewards/RewardItemInfo.h"
#include "game/core/windows/BaseWindow.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

class ButtonWrapper;

/// One reward of the sponsor's chest: coins, lives or a booster.
class SponsorRewardItemView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> Icon;
    Engine::Ref<Engine::Text> CounterText;
    Engine::Asset<Engine::Sprite> SoftCurrencySprite;
    std::vector<BoosterEntry> BoosterEntries;
    Engine::Asset<Engine::Sprite> LifeSprite;

    void Init(const RewardItemInfo& reward);
    void Deinit();

    /// None for a name of no booster.
    static BoosterType GetBoosterType(const std::string& name);

private:
    void ShowBooster(const RewardItemInfo& reward);
};

/// Shows what the sponsor's chest holds, and offers it for a video.
class SponsorRewardPreviewWindow : public BaseWindow {
public:
    /// Rewards beyond these are given, but not shown.
    std::vector<Engine::Ref<SponsorRewardItemView>> Views;
    Engine::Ref<ButtonWrapper> AdButton;

    void Init(std::vector<RewardItemInfo> reward, std::function<void()> onPlayerRewarded);

private:
    void OnWatchAdClick();
    void OnAdCompleted(bool success);
    void SetupRewardedView();

    std::vector<RewardItemInfo> _reward;
    std::function<void()> _onPlayerRewarded;
};

}  // namespace Rerorod
