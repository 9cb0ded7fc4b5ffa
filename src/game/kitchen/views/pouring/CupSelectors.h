#pragma once

#include <string>
#include <vector>

#include "game/basics/ids/KitchenModels.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class GraphicsOrderer;
class SkeletonAnimationWrapper;

/// Dress a cup when the level begins. The first rule for the present upgrade levels counts, or else the last
/// of all.

struct AnimationSelectionData {
    int32_t CupUpgradeLevel = 0;
    int32_t TeapotUpgradeLevel = 0;
    std::string AnimationName;
};

class CupAnimationAnimationSelector : public BaseLevelComponent {
public:
    UpgradeModel CupUpgradeModel;
    UpgradeModel TeapotUpgradeModel;
    std::vector<AnimationSelectionData> AnimationRules;
    Engine::Ref<SkeletonAnimationWrapper> Animation;

    /// Before the machine, which measures the animation.
    int32_t RunOrder() const override { return -1; }
    void Init(LevelStarter&) override;
};

class CupAnimationSkinSelector : public BaseLevelComponent {
public:
    struct Data {
        int32_t UpgradeLevel = 0;
        std::string SkinName;
    };

    Rerorod::UpgradeModel UpgradeModel;
    std::vector<Data> AnimationRules;
    Engine::Ref<SkeletonAnimationWrapper> Animation;

    void Init(LevelStarter&) override;
};

class CupAnimationGraphicsOrdererSetter : public BaseLevelComponent {
public:
    Engine::Ref<Rerorod::GraphicsOrderer> GraphicsOrderer;
    int32_t Index = 0;

    void Init(LevelStarter&) override;
};

}  // namespace Rerorod
