#include "game/screens/level/win/WinWindowPhraseBlock.h"

#include "engine/motion/FadeTweens.h"
#include "engine/objects/SceneObject.h"
#include "game/basics/motion/TweenHelper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(WinWindowPhraseBlock, "Rerorod.Windows.Kitchen.WinWindow.WinWindowPhraseBlock") {
    type.base<Engine::Component>();
    type.member("PhraseBlock", &WinWindowPhraseBlock::PhraseBlock);
    type.member("PhraseCanvasGroup", &WinWindowPhraseBlock::PhraseCanvasGroup);
    type.member("PhraseText", &WinWindowPhraseBlock::PhraseText);
    type.member("ReferenceText", &WinWindowPhraseBlock::ReferenceText);
    type.member("StretchAndReturnEffect", &WinWindowPhraseBlock::StretchAndReturnEffect);
}

void WinWindowPhraseBlock::Init(const std::string& phraseText, const std::string& referenceText) {
    PhraseCanvasGroup->Alpha = 0;
    PhraseText->Value = phraseText;
    ReferenceText->Value = referenceText;
}

Engine::Sequence WinWindowPhraseBlock::GetAnimationSequence() {
    PhraseCanvasGroup->Alpha = 0;
    return TweenHelper::CreateSequence(this)
        .Append(StretchAndReturnEffect.GetStretchAnimation(*PhraseBlock))
        .Join(FadeTo(*PhraseCanvasGroup, 1, 0.5));
}

}  // namespace Rerorod
