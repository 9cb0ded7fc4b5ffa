#pragma once

#include <functional>
#include <string>
#include <utility>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Ref.h"
#include "engine/tasks/Task.h"
#include "game/basics/enums/RewardEnums.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class CanvasGroup;
class SceneObject;
}  // namespace Engine

namespace Rerorod {

struct BoosterActivated;
class BoosterEffectItemView;
class BoosterEffectItemViewPool;
class SkeletonGraphicsWrapper;

/// What the player sees when a booster opens cells: the level dims and cannot be touched, a picture for each
/// cell pops up, and one after the other they fly onto their cells, which open as they land. Phrases and
/// crosswords say what opening a cell means.
class BaseBoosterEffectController : public BaseLevelComponent {
public:
    float BackgroundAlpha = 0.7f;
    // Seconds
    float BackgroundFadeInDuration = 0.2f;
    float BackgroundFadeOutDuration = 0.4f;
    float BoosterInAnimationDuration = 0.6f;
    float DelayOnStart = 0.2f;
    float DelayBetweenLetters = 0.3f;
    float DelayToScroll = 1;
    float DelayBeforeLetterIn = 0.6f;
    float DelayBeforeBackgroundFadeOut = 0.2f;

    std::string GlowAnimationName = "in";
    Engine::Ref<BoosterEffectItemViewPool> ViewsPool;
    Engine::Ref<SkeletonGraphicsWrapper> GlowAnimation;
    Engine::Ref<Engine::CanvasGroup> BackgroundCanvasGroup;

    /// Forgets the cells, and lets the player at the level.
    void Reset();
    /// For the cells that were added since. An effect that still runs ends at once, and opens nothing more.
    Engine::Task<> PlayEffect(BoosterType boosterType);
    bool IsPlaying() const;
    void PlayGlowAnimation();

    /// For a booster that was used when there was nothing to open.
    static void GiveBack(const BoosterActivated& booster);

    void Init(LevelStarter&) override { Reset(); }

protected:
    struct Target {
        Engine::Ref<Engine::SceneObject> Cell;
        std::function<void()> Open;
        /// Empty when the cell is in sight anyway.
        std::function<void()> ScrollTo;
    };

    void AddTarget(Target target) { _targets.push_back(std::move(target)); }

private:
    void InsertFlight(const Target& target, BoosterType boosterType, float delay);

    std::vector<Target> _targets;
    std::vector<Engine::Ref<BoosterEffectItemView>> _views;
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
