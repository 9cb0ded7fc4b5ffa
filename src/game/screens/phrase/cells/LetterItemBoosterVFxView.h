#pragma once

#include <string>
#include <vector>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class CanvasGroup;
class ParticleSystem;
}  // namespace Engine

namespace Rerorod {

class TextWrapper;

/// The flash on a cell that a booster opens: its letter once more, shining, among sparks.
class LetterItemBoosterVFxView : public Engine::Component {
public:
    // Seconds
    float FadeInDuration = 0.2f;
    float FadeOutDuration = 0.4f;
    float FadeOutDelay = 0.9f;
    std::vector<Engine::Ref<Engine::ParticleSystem>> ParticleSystems;
    Engine::Ref<TextWrapper> Text;
    Engine::Ref<Engine::CanvasGroup> TextCanvasGroup;

    void Play(const std::string& letter);
    void OnStart() override;

private:
    Engine::Sequence _sequence;
};

}  // namespace Rerorod
