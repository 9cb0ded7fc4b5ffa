#pragma once

#include "engine/objects/SceneObject.h"
#include "engine/tasks/Task.h"
#include "game/basics/ids/SoundId.h"

namespace Rerorod {

class BasicInOutAnimationEffect;
class CounterAnimationProvider;
class ItemAppearAnimationProvider;

/// One reward of a result window: its picture and its number pop up on a glow, and the number can count on.
class WinWindowRewardItemView : public Engine::Component {
public:
    Engine::Ref<BasicInOutAnimationEffect> BackgroundAnimationWrapper;
    Engine::Ref<ItemAppearAnimationProvider> IconAppearAnimationProvider;
    Engine::Ref<ItemAppearAnimationProvider> CounterAppearAnimationProvider;
    Engine::Ref<Rerorod::CounterAnimationProvider> CounterAnimationProvider;
    Engine::Vector3 DefaultPosition;
    SoundId AppearSound;

    void ResetView();
    Engine::Task<> PlayAppearingAnimationAsync(int32_t initialValue);
    Engine::Promise<bool> PlaySetNewValueAnimation(int32_t newValue);
};

}  // namespace Rerorod
