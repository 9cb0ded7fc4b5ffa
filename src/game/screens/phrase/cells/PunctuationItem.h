#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

/// A full stop, a comma and their kin. It brings the room before the next word along.
class PunctuationItem : public Engine::Component {
public:
    Engine::Ref<Engine::Text> Label;

    void SetText(const std::string& text);
};

}  // namespace Rerorod
