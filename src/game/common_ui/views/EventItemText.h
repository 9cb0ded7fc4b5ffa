#pragma once

#include <string>

#include "engine/objects/Component.h"

namespace Rerorod {

class TextWrapper;

/// Says how many things of an event there are; hidden until it knows.
class EventItemText : public Engine::Component {
public:
    Engine::Ref<TextWrapper> Text;

    void Init();
    void SetupText(const std::string& amount);
};

}  // namespace Rerorod
