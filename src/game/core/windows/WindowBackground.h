#pragma once

#include <vector>

#include "engine/assets/Asset.h"
#include "engine/graphics/Sprite.h"
#include "engine/math/Color.h"
#include "game/core/windows/WindowController.h"

namespace Rerorod {

struct BackSprite {
    BackgroundType Type = BackgroundType::None;
    Engine::Asset<Engine::Sprite> Sprite;
    Engine::Color Color = Engine::Color::Clear();
};

/// The veil between the scene and the window on top. All windows share it; a tap on it may close the window.
/// A fade that is interrupted comes to its end first.
class WindowBackground : public Engine::Component {
public:
    std::vector<BackSprite> Sprites;
    // Seconds
    float FadeTime = 0.5f;
    float WaitTime = 0.15f;
    Engine::Ref<Engine::Canvas> OverrideCanvas;

    void Init();
    /// A veil that is shown already only changes its look.
    void Show(bool force, BackgroundType backgroundType);
    void Hide(bool force);
    /// Takes the veil away at once.
    void Resetup();

private:
    void OnClick();
    void Fade(float alpha);
    void EndFade();

    bool _shown = false;
    Engine::Tween _fade;
};

}  // namespace Rerorod
