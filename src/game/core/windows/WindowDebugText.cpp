#include "game/core/windows/WindowDebugText.h"

#include "engine/ui/Text.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WindowDebugText, "Rerorod.Behaviour.WindowDebugText") {
    type.base<Engine::Component>();
    type.member("Text", &WindowDebugText::Text);
}

void WindowDebugText::SetText(const std::string& text) {
    Text->Value = text;
}

void WindowDebugText::Append(const std::string& text) {
    Text->Value += text;
}

}  // namespace Rerorod
