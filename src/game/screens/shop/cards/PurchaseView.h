#pragma once

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Rerorod {

class ShopSpriteSetup;
struct PurchaseViewInfo;
struct RewardPackInfo;

/// The picture of a pack.
class PurchaseView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> Item;
    Engine::Ref<Rerorod::ShopSpriteSetup> ShopSpriteSetup;
    // May be missing
    Engine::Ref<Engine::Image> Back;
    Engine::Ref<Engine::Text> AmountText;

    /// The pack may be null.
    void Init(const RewardPackInfo* pack, const PurchaseViewInfo& view);
    void Deinit();
};

}  // namespace Rerorod
