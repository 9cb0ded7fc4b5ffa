#pragma once

#include <vector>

#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"

namespace Rerorod {

/// Lets a title pop up letter by letter. A title that is drawn in layers names them all, and they move as
/// one.
class WinWindowTitleWaveAnimation : public Engine::Component {
public:
    std::vector<Engine::Ref<Engine::Text>> TitleTexts;
    // Each letter grows to the first size, shrinks to the second, and rests at the third.
    float maxScale = 1.8f;
    float minScale = 0.65f;
    float finalScale = 1;
    Engine::Ease easeType = Engine::Ease::OutSine;
    // Seconds
    float animationDuration = 0.2f;
    float initialDelay = 0.034f;
    float delayIncrement = 0.01f;

    Engine::Sequence GetTitleAnimation();

private:
    Engine::Tween GetTitleAnimation(Engine::Text& text);
    void Show(Engine::Text& text, float time) const;
    /// So long after the letter's own start.
    float ScaleAt(float time) const;
    float SettleDuration() const { return animationDuration * 1.25f; }
};

}  // namespace Rerorod
