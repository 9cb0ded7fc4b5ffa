#pragma once

#include "engine/assets/Asset.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Image;
class Sprite;
}  // namespace Engine

namespace Rerorod {

/// The line on which a letter stands.
class SeparatorView : public Engine::Component {
public:
    Engine::Ref<Engine::Image> Image;
    Engine::Asset<Engine::Sprite> NormalSprite;
    Engine::Asset<Engine::Sprite> HighlightSprite;
    Engine::Asset<Engine::Sprite> BoosterTargetSprite;

    void SetHighlighted(bool isHighlighted) { Show(isHighlighted ? HighlightSprite : NormalSprite); }
    void SetBoosterTarget() { Show(BoosterTargetSprite); }
    void Hide();

private:
    void Show(const Engine::Asset<Engine::Sprite>& sprite);
};

}  // namespace Rerorod
