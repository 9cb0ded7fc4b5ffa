#pragma once

#include <vector>

#include "engine/objects/Ref.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class Image;
class Text;
}  // namespace Engine

namespace Rerorod {

struct CrosswordsRidoOpenStarted;
struct CrosswordsRidoUpdated;
class RidoOpenEffectController;

/// Shows the word that is being drawn, above the wheel. The letters of a right one fly from here into the
/// grid.
class CurrentRidoLabel : public BaseLevelComponent {
public:
    Engine::Ref<Engine::Text> LetterTemplate;
    /// Holds the letters, and hides with them.
    Engine::Ref<Engine::Image> RidoBackground;
    Engine::Ref<Rerorod::RidoOpenEffectController> RidoOpenEffectController;

    void PostInit(LevelStarter& starter) override;

private:
    void OnRidoUpdated(const CrosswordsRidoUpdated& event);
    void OnRidoOpenStarted(const CrosswordsRidoOpenStarted& event);

    std::vector<Engine::Ref<Engine::Text>> _letters;
};

}  // namespace Rerorod
