#pragma once

#include <functional>

#include "engine/ui/Image.h"
#include "game/common_ui/BaseWrapper.h"

namespace Rerorod {

/// Exchanges the picture of the image on its object.
class ImageWrapper : public BaseWrapper<Engine::Image> {
public:
    Engine::Ref<Engine::Image> Image() const { return Value(); }

    virtual void SetupSprite(const Engine::Asset<Engine::Sprite>& sprite, bool setNative = false);
};

/// Lets its image glow: the opacity goes to and fro between two values.
class AlphaAnimationImageWrapper : public ImageWrapper {
public:
    float AlfaFrom = 1;
    float AlfaTo = 0.3f;
    // Seconds
    float DurationFrom = 1;
    float DurationTo = 1;

    void RestartAnimationLoop();
    /// Fades the image in, to AlfaTo, and out again.
    void PlayAnimationOnce(std::function<void()> callback = {});

    void OnStart() override { RestartAnimationLoop(); }

private:
    /// A new sequence of one glow.
    const Engine::Sequence& Glow(float from);
    float GetAlpha() const { return Image()->Color.A; }
    void SetAlpha(float alpha) { Image()->Color.A = alpha; }
};

}  // namespace Rerorod
