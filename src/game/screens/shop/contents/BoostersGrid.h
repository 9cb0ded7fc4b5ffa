#pragma once

#include <string>
#include <vector>

#include "engine/objects/Component.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BundleBoosterView;
class ShopMultiBoosterSpriteSetup;
class TypedBoosterGrid;
struct RewardPackInfo;

struct BoostersPreset {
    std::vector<Engine::Ref<BundleBoosterView>> BoosterIcons;
    Engine::Ref<Engine::SceneObject> PresetObjects;
    /// When set, it fills the icons.
    Engine::Ref<TypedBoosterGrid> grid;
};

/// The boosters of a pack, in the arrangement that suits their number.
class BoostersGrid : public Engine::Component {
public:
    std::vector<BoostersPreset> Presets;
    Engine::Ref<ShopMultiBoosterSpriteSetup> BoosterSprites;

    void Init(const RewardPackInfo& pack, const std::string& outlineMaterial);
};

}  // namespace Rerorod
