#pragma once

#include <string>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"

namespace Engine {
class SceneObject;
}  // namespace Engine

namespace Rerorod {

class TextWrapper;

/// A few words above the phrase that put the player on its track. Hidden until it has some.
class PhraseHintView : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> Root;
    Engine::Ref<TextWrapper> HintText;

    void Init(const std::string& hintText);
    void OnCreate() override;
};

}  // namespace Rerorod
