#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Engine {
class Slider;
class Text;
}  // namespace Engine

namespace Rerorod {

/// Shows how far something is, as a bar and in percent. The bar is a slider that the player cannot move: its
/// range is that of the progress.
class ProgressBar : public Engine::Component {
public:
    Engine::Ref<Engine::Slider> Bar;
    /// May be missing.
    Engine::Ref<Engine::Text> ProgressBarText;

    float GetProgress() const;
    void SetProgress(float progress);
    void SetText(std::string text);
    /// The text, too, from a progress between 0 and 1.
    void Setup(float progress);

    void OnCreate() override;
};

}  // namespace Rerorod
