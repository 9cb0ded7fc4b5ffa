#pragma once

#include <vector>

#include "engine/objects/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Rerorod {

/// What a rewarded break offers: lives, coins or a booster, and how many.
class AdBreakV2RewardItemView : public Engine::Component {
public:
    using Sprite = Engine::Asset<Engine::Sprite>;
    struct BoosterEntry {
        BoosterType Type = BoosterType::None;
        Sprite BundleIcon;
        Sprite BundleBack;
    };

    Engine::Ref<Engine::Image> Icon;
    Engine::Ref<Engine::Image> Back;
    Engine::Ref<Engine::Text> CounterText;
    Sprite LifeIconSprite;
    Sprite LifeBackSprite;
    Sprite SoftCurrencyIconSprite;
    Sprite SoftCurrencyBackSprite;
    std::vector<BoosterEntry> BoosterEntries;

    /// It stays as it is for what it has no picture of.
    void Init(const RewardItemInfo& item);
    void Deinit() { Owner().SetActive(false); }
    /// None for a name that is no booster's.
    static BoosterType GetBoosterType(const std::string& name);

private:
    void ShowBooster(const RewardItemInfo& item);
    void Show(const RewardItemInfo& item, const Sprite& icon, const Sprite& back);
};

}  // namespace Rerorod
