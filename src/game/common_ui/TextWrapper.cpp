#include "game/common_ui/TextWrapper.h"

#include "runtime/Numbers.h"

namespace Rerorod {

DESCRIBE(TextWrapper, "Rerorod.Utils.ComponentWrappers.TextWrapper")
{ type.base<Engine::Component>(); }

void TextWrapper::SetupText(const std::string& text) {
    if (Text()) Text()->Value = text;
}

void TextWrapper::SetupText(int32_t number) {
    SetupText(std::to_string(number));
}

void TextWrapper::SetupText(float number) {
    SetupText(Runtime::NumberText(number));
}

}  // namespace Rerorod
