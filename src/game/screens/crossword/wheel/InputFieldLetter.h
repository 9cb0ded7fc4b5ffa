#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "engine/ui/Graphic.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

class SkeletonGraphicsWrapper;
struct VisualVariant;

/// A letter of the wheel. It lights up while it is a part of the word, and is round to the finger.
class InputFieldLetter : public Engine::Component, public Engine::HitFilter {
public:
    static constexpr const char* LetterSelectAnimation = "turn_on";
    static constexpr const char* LetterResetAnimation = "turn_off";
    static constexpr const char* LetterInitAnimation = "off";
    static constexpr float FadeDuration = 0.3f;  // seconds

    Engine::Ref<Engine::Text> Text;
    Engine::Ref<SkeletonGraphicsWrapper> GraphicsWrapper;
    Engine::Color SelectedColor = Engine::Color::White();
    Engine::Color DefaultColor = Engine::Color::Black();

    char16_t Letter = 0;

    void Init(char16_t letter, Engine::Vector2 position);
    void SetVisual(const VisualVariant& variant);
    void SelectLetter() { Turn(LetterSelectAnimation, DefaultColor, SelectedColor); }
    void ResetSelection() { Turn(LetterResetAnimation, SelectedColor, DefaultColor); }

    bool Accepts(Engine::Vector2 pixel) const override;

private:
    void Turn(const char* animation, Engine::Color from, Engine::Color to);

    Engine::Tween _fade;
};

}  // namespace Rerorod
