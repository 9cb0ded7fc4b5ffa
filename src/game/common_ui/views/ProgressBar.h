#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class Image;
class Slider;
class Text;
}  // namespace Engine

namespace Rerorod {

/// Shows how far something is, as a bar and in percent. It needs one of its two bars; the text may be
/// missing.
class ProgressBar : public Engine::Component {
public:
    /// A filled image, which is cut off at the progress.
    Engine::Ref<Engine::Image> Bar;
    /// A bar that grows and keeps its round ends: a slider that the player cannot move.
    Engine::Ref<Engine::Slider> BarSliced;
    Engine::Ref<Engine::Text> ProgressBarText;
    float MinValue = 0;
    float MaxValue = 1;

    float GetProgress() const { return _progress; }
    /// Cut to the range, over which the bar goes from empty to full.
    void SetProgress(float progress);
    void SetText(std::string text);
    /// The text, too, from a progress between 0 and 1.
    void Setup(float progress);

    void OnCreate() override;

private:
    float _progress = 0;
};

}  // namespace Rerorod
