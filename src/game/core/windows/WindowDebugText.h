#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class Text;
}  // namespace Engine

namespace Rerorod {

/// A line behind the windows in which their manager tells developers what it is doing.
class WindowDebugText : public Engine::Component {
public:
    Engine::Ref<Engine::Text> Text;

    void SetText(const std::string& text);
    void Append(const std::string& text);
    void AppendLine(const std::string& text) { Append("\n" + text + "\n"); }
    void ResetText() { SetText({}); }
};

}  // namespace Rerorod
