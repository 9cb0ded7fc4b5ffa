#pragma once

#include <string>

#include "game/core/windows/GameComponent.h"

namespace Rerorod {

class TextWrapper;

/// Shows one whole number: a price, or how much there is of something.
class BaseCountView : public GameComponent {
public:
    static constexpr const char* DefaultCountFormat = "{0}";

    Engine::Ref<TextWrapper> Text;
    /// "x{0}"
    std::string CountFormat = DefaultCountFormat;

    int32_t Value() const { return _value; }
    virtual void SetupText(int32_t value);

private:
    int32_t _value = 0;
};

}  // namespace Rerorod
