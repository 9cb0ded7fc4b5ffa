#pragma once

#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/math/Color.h"
#include "engine/objects/Ref.h"
#include "game/screens/level/BaseLevelComponent.h"

namespace Engine {
class AspectFitter;
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

/// One look of the crossword level.
struct VisualVariant {
    /// The name by which levels ask for the look.
    std::string Name;
    /// The skin of the wheel's letters.
    std::string LetterSelector;
    Engine::Color LineColor;
    /// The picture of an opened cell.
    Engine::Asset<Engine::Sprite> LetterBackground;
    /// The picture behind the word that is being drawn.
    Engine::Asset<Engine::Sprite> RidoBackground;
    Engine::Asset<Engine::Sprite> SceneBackground;
};

/// Chooses the look for the level: the one that its config names, or else any.
class VisualVariantsHolder : public BaseLevelComponent {
public:
    std::vector<VisualVariant> Variants;

    /// Null before Init, and when there are no variants.
    const VisualVariant* CurrentVariant() const { return _current; }
    void Init(LevelStarter& starter) override;

private:
    const VisualVariant* _current = nullptr;
};

/// Shows that look's background, in its own proportions.
class BackgroundHolder : public BaseLevelComponent {
public:
    Engine::Ref<Engine::Image> BackRenderer;
    Engine::Ref<Engine::AspectFitter> AspectRatioFitter;

    void PostInit(LevelStarter& starter) override;
};

}  // namespace Rerorod
