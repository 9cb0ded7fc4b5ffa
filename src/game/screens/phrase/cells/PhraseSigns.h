#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
class Text;
}  // namespace Engine

namespace Rerorod {

class TextWrapper;

/// A full stop, a comma and their kin. It brings the room before the next word along.
class PunctuationItem : public Engine::Component {
public:
    Engine::Ref<Engine::Text> Label;

    void SetText(const std::string& text);
};

/// An apostrophe or a bracket.
class SymbolItem : public Engine::Component {
public:
    Engine::Ref<TextWrapper> Label;

    void SetText(const std::string& text);
};

/// A few words above the phrase that put the player on its track. Hidden until it has some.
class PhraseHintView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<TextWrapper> HintText;

    void Init(const std::string& hintText);
    void OnCreate() override;
};

}  // namespace Rerorod
