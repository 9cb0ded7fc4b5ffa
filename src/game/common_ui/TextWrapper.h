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
};

}  // namespace Rerorod
