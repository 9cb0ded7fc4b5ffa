#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Rerorod {

class TextWrapper;

/// An apostrophe or a bracket.
class SymbolItem : public Engine::Component {
public:
    Engine::Ref<TextWrapper> Label;

    void SetText(const std::string& text);
};

}  // namespace Rerorod
