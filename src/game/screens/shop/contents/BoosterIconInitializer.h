#pragma once

#include <string>
#include <vector>

#include "engine/math/Vector.h"
#include "engine/objects/Component.h"
#include "game/config/rewards/RewardItemInfo.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class BundleBoosterView;
class EndlessBoosterTimer;
class ShopMultiBoosterSpriteSetup;

/// A group of booster icons. It must be reset before it is filled again.
class BoosterIconInitializerBase : public Engine::Component {
public:
    virtual void Init(const std::vector<RewardItemInfo>& boosters, const std::string& outlineMaterial) = 0;
    virtual void ResetPreset() = 0;
};

/// A row of icons, which make way for a timer when a booster is endless.
class BoosterIconInitializer : public BoosterIconInitializerBase {
public:
    std::vector<Engine::Ref<BundleBoosterView>> BoosterIcons;
    Engine::Ref<EndlessBoosterTimer> Timer;
    std::vector<Engine::Ref<Engine::SceneObject>> BoostersCanBeOffsetByTimer;
    float BoosterYOffset = 0;
    Engine::Ref<ShopMultiBoosterSpriteSetup> ShopIconsBoosterSprites;

    void Init(const std::vector<RewardItemInfo>& boosters, const std::string& outlineMaterial) override;
    void ResetPreset() override;
    void HideBoosters();

    void Validate() override;

private:
    std::vector<Engine::Vector3> _originalPositions;
};

/// Shows a booster that is alone in large.
class BoosterIcon6ImagesInitializer : public BoosterIconInitializerBase {
public:
    Engine::Ref<BundleBoosterView> BigBoosterView;
    Engine::Ref<Rerorod::BoosterIconInitializer> BoosterIconInitializer;

    void Init(const std::vector<RewardItemInfo>& boosters, const std::string& outlineMaterial) override;
    void ResetPreset() override;
};

}  // namespace Rerorod
