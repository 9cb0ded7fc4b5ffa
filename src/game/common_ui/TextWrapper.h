#pragma once

#include "engine/ui/Text.h"
#include "game/common_ui/BaseWrapper.h"

namespace Rerorod {

/// Shows words and numbers in the text on its object; without one it does nothing.
class TextWrapper : public BaseWrapper<Engine::Text> {
public:
    Engine::Ref<Engine::Text> Text() const { return Value(); }

    void SetupText(const std::string& text);
    void SetupText(int32_t number);
    /// "0.5", whatever the language.
    void SetupText(float number);
    /// Shows the texts one behind the other.
    void SetupText(const std::vector<std::string>& texts);
    void SetupMaterial(const Engine::Material& material);
    void SetupColor(Engine::Color color);

    // For tweens of the colour, which must end with the wrapper.
    std::function<Engine::Color()> DoGetterColor() const;
    std::function<void(Engine::Color)> DoSetterColor();
};

}  // namespace Rerorod
