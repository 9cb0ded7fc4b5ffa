/*
 * Sets the sprite of an image and animates its opacity. Both animations are built by Glow as one
 * sequence in the wrapper's single slot, so starting either ends the other, and the loop comes
 * back only when it is restarted.
 */
#include "game/common_ui/ImageWrapper.h"

namespace Rerorod {

DESCRIBE(ImageWrapper, "Rerorod.Utils.ComponentWrappers.ImageWrapper") {
    type.base<Engine::Component>();
}

DESCRIBE(AlphaAnimationImageWrapper, "Rerorod.Utils.ComponentWrappers.AlphaAnimationImageWrapper") {
    type.base<ImageWrapper>();
    type.member("AlfaFrom", &AlphaAnimationImageWrapper::AlfaFrom);
    type.member("AlfaTo", &AlphaAnimationImageWrapper::AlfaTo);
    type.member("DurationFrom", &AlphaAnimationImageWrapper::DurationFrom);
    type.member("DurationTo", &AlphaAnimationImageWrapper::DurationTo);
}

void ImageWrapper::SetupSprite(const Engine::Asset<Engine::Sprite>& sprite, bool setNative) {
    const Engine::Ref<Engine::Image> image = Image();
    if (!image) return;
    image->Sprite = sprite;
    // Has to follow the new sprite, whose size it takes.
    if (setNative) image->SetNativeSize();
}

void AlphaAnimationImageWrapper::RestartAnimationLoop() {
    Glow(AlfaFrom).SetLoops(-1);
}

void AlphaAnimationImageWrapper::PlayAnimationOnce(std::function<void()> callback) {
    // Starts and ends at 0 instead of AlfaFrom; the callback is appended behind the fade out.
    const Engine::Sequence& sequence = Glow(0);
    if (callback) sequence.AppendCallback(std::move(callback));
}

const Engine::Sequence& AlphaAnimationImageWrapper::Glow(float from) {
    const auto fade = [this](float alpha, float seconds) {
        return Engine::TweenTo(*this, &AlphaAnimationImageWrapper::GetAlpha,
                               &AlphaAnimationImageWrapper::SetAlpha, alpha, seconds);
    };
    // CreateSequence does not end the last sequence, and two would both write the opacity.
    ResetSequence();
    // The fade of no length sets the starting opacity. By default the loop then goes from 1 to 0.3
    // and back, one second each way.
    return CreateSequence()
        .Append(fade(from, 0))
        .Append(fade(AlfaTo, DurationTo))
        .Append(fade(from, DurationFrom));
}

}  // namespace Rerorod
