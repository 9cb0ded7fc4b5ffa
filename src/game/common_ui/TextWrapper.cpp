/*
 * Writes text, material and colour to the text component, if there is one. Numbers and lists
 * become one string first and end in the same overload, which makes the check.
 */
#include "game/common_ui/TextWrapper.h"

#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Rerorod {

DESCRIBE(TextWrapper, "Rerorod.Utils.ComponentWrappers.TextWrapper") {
    type.base<Engine::Component>();
}

void TextWrapper::SetupText(const std::string& text) {
    if (Text()) Text()->Value = text;
}

void TextWrapper::SetupText(int32_t number) {
    SetupText(std::to_string(number));
}

void TextWrapper::SetupText(float number) {
    // std::to_string would write 0.5 as "0.500000".
    SetupText(Runtime::NumberText(number));
}

void TextWrapper::SetupText(const std::vector<std::string>& texts) {
    SetupText(Runtime::Join("", texts));
}

void TextWrapper::SetupMaterial(const Engine::Material& material) {
    if (Text()) Text()->Material = material;
}

void TextWrapper::SetupColor(Engine::Color color) {
    if (Text()) Text()->Color = color;
}

// The getter reads the text unchecked, so it must exist whenever the tween asks; the setter below
// tolerates its absence. Both hold a bare pointer to this wrapper.
std::function<Engine::Color()> TextWrapper::DoGetterColor() const {
    return [this] { return Text()->Color; };
}

std::function<void(Engine::Color)> TextWrapper::DoSetterColor() {
    return [this](Engine::Color color) { SetupColor(color); };
}

}  // namespace Rerorod
