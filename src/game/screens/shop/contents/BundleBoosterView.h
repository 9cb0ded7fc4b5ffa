#pragma once

#include <string>

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "game/basics/enums/RewardEnums.h"

namespace Engine {
class Image;
class Sprite;
class Text;
}  // namespace Engine

namespace Rerorod {

class EndlessBoosterTimer;
class ShopMultiBoosterSpriteSetup;
struct RewardItemInfo;

/// One booster among the contents of a pack: its picture, and how many there are.
class BundleBoosterView : public Engine::Component {
public:
    Engine::Ref<Engine::Text> CounterText;
    Engine::Ref<Engine::Image> Image;
    /// May be missing. Tells in the counter's place for how long a booster is endless.
    Engine::Ref<EndlessBoosterTimer> Timer;
    int32_t EndlessTextSize = 90;
    int32_t DefaultTextSize = 60;
    bool DisableSetNativeSize = false;
    bool AddXToCounter = false;
    bool IsForceLeftAlignment = false;

    /// Materials go by their names here; an empty one leaves the picture plain.
    void Init(int32_t count, const Engine::Asset<Engine::Sprite>& sprite, const std::string& outlineMaterial,
              RewardItemType type);
    /// Hides for a booster that is unknown or has no picture.
    void Init(const RewardItemInfo& booster, const ShopMultiBoosterSpriteSetup& sprites,
              const std::string& outlineMaterial);
};

}  // namespace Rerorod
