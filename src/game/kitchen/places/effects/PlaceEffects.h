#pragma once

#include <string>

#include "game/screens/level/BaseLevelComponent.h"

namespace Rerorod {

class SkeletonAnimationInOutEffect;
class SkeletonAnimationWrapper;

/// Stars and a glow over a place, each hidden again at its own end.
class KitchenKnightEffect : public Engine::Component {
public:
    Engine::Ref<SkeletonAnimationWrapper> Stars;
    Engine::Ref<SkeletonAnimationWrapper> Glow;
    std::string Animation;

    void Play();
    void HideStars();
    void HideGlow();

    void OnCreate() override;
};

/// Keeps the knight's decoration of a food hidden.
class KitchenKnightFoodPatch : public Engine::Component {
public:
    void OnStart() override { Owner().SetActive(false); }
};

/// The same for that of a level.
class LevelKnightPatch : public BaseLevelComponent {
public:
    void PostInit(LevelStarter&) override { Hide(); }
};

/// Stands over food that is done, until it is taken.
class NonStickShieldEffect : public BaseLevelComponent {
public:
    Engine::Ref<SkeletonAnimationInOutEffect> Effect;

    void Appear();
    void Disappear();

    void PostInit(LevelStarter&) override;
};

}  // namespace Rerorod
