#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Text.h"
#include "game/screens/level/win/WinWindowStretchAndReturnEffect.h"

namespace Rerorod {

/// The solved phrase, and who said it.
class WinWindowPhraseBlock : public Engine::Component {
public:
    Engine::Ref<Engine::SceneObject> PhraseBlock;
    Engine::Ref<Engine::CanvasGroup> PhraseCanvasGroup;
    Engine::Ref<Engine::Text> PhraseText;
    Engine::Ref<Engine::Text> ReferenceText;
    WinWindowStretchAndReturnEffect StretchAndReturnEffect;

    void Init(const std::string& phraseText, const std::string& referenceText);
    Engine::Sequence GetAnimationSequence();
    void DeInit() { PhraseCanvasGroup->Alpha = 0; }
};

}  // namespace Rerorod
