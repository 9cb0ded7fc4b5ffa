#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/ids/SoundId.h"

namespace Engine {
class CanvasGroup;
class Slider;
}  // namespace Engine

namespace Rerorod {

class LocaleTextDynamic;

/// A bar that comes up for a few seconds whenever the player chooses a booster or puts one back, and shows
/// how far it still is to all of them.
class KestrimLevelProgressBar : public Engine::Component {
public:
    static constexpr const char* ProgressNotFullTextId = "Windows.StartLevelWindow.KestrimModeProgress_1";
    static constexpr const char* ProgressFullTextId = "Windows.StartLevelWindow.KestrimModeProgress_2";
    // Seconds
    static constexpr float ShowHideAnimationTime = 0.5f;
    static constexpr float FillAnimationTime = 0.3f;
    static constexpr float DisappearDelay = 4;

    Engine::Ref<Rerorod::LocaleTextDynamic> LocaleTextDynamic;
    Engine::Ref<Engine::Slider> Progress;
    Engine::Ref<Engine::CanvasGroup> CanvasGroup;
    /// How full the bar is with no booster, with one, with two, and so on.
    std::vector<float> FillSteps;
    std::vector<SoundId> BarSoundSteps;
    SoundId BarAppearSound;

    void Init() { Deinit(); }
    void Refresh(int32_t selectedCount);
    void Go(int32_t targetCount, int32_t soundStep);
    void Deinit();
    void ResetParams();

private:
    int32_t _lastActiveBoostersCount = 0;
    Engine::Sequence _activeSequence;
};

}  // namespace Rerorod
