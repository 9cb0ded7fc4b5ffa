#include "game/screens/crossword/wheel/InputFieldLetter.h"

#include <algorithm>

#include "engine/objects/SceneObject.h"
#include "engine/objects/Transform.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Text.h"
#include "game/common_ui/SkeletonGraphicsWrapper.h"
#include "game/screens/crossword/VisualVariantsHolder.h"
#include "runtime/Describe.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(InputFieldLetter, "Rerorod.CrosswordLevel.InputFieldLetter") {
    type.base<Engine::Component>();
    type.member("Text", &InputFieldLetter::Text);
    type.member("GraphicsWrapper", &InputFieldLetter::GraphicsWrapper);
    type.member("SelectedColor", &InputFieldLetter::SelectedColor);
    type.member("DefaultColor", &InputFieldLetter::DefaultColor);
}

void InputFieldLetter::Init(char16_t letter, Engine::Vector2 position) {
    Letter = letter;
    Owner().Transform.AnchoredPosition = position;
    Text->Value = Runtime::ToUpper(Runtime::ToText(letter));
    Turn(LetterInitAnimation, DefaultColor, DefaultColor);
}

void InputFieldLetter::SetVisual(const VisualVariant& variant) {
    GraphicsWrapper->SetupSkin(variant.LetterSelector);
}

void InputFieldLetter::Turn(const char* animation, Engine::Color from, Engine::Color to) {
    GraphicsWrapper->PlayAnimation(animation);
    _fade.Kill();
    Text->Color = from;
    _fade = Engine::TweenTo(*Text, &Engine::Text::Color, to, FadeDuration);
}

bool InputFieldLetter::Accepts(Engine::Vector2 pixel) const {
    const Engine::Transform& transform = Owner().Transform;
    const Engine::Vector2 size = transform.GetSize();
    return transform.ToLocal(Engine::ScreenToWorld(Owner(), pixel)).Length() <= std::min(size.X, size.Y) / 2;
}

}  // namespace Rerorod
