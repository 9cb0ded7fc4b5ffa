#include "game/screens/phrase/cells/PhraseSigns.h"

#include "engine/objects/SceneObject.h"
#include "engine/ui/Text.h"
#include "game/common_ui/TextWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PunctuationItem, "Rerorod.Level.PhraseArea.PunctuationItem")
{
    type.base<Engine::Component>();
    type.member("Label", &PunctuationItem::Label);
}

DESCRIBE(SymbolItem, "Rerorod.Level.PhraseArea.SymbolItem")
{
    type.base<Engine::Component>();
    type.member("Label", &SymbolItem::Label);
}

DESCRIBE(PhraseHintView, "Rerorod.Level.PhraseArea.PhraseHintView")
{
    type.base<Engine::Component>();
    type.member("Root", &PhraseHintView::Root);
    type.member("HintText", &PhraseHintView::HintText);
}

void PunctuationItem::SetText(const std::string& text) {
    Label->Value = text;
}

void SymbolItem::SetText(const std::string& text) {
    Label->SetupText(text);
}

void PhraseHintView::OnCreate() {
    Root->SetActive(false);
}

void PhraseHintView::Init(const std::string& hintText) {
    Root->SetActive(true);
    HintText->SetupText(hintText);
}

}  // namespace Rerorod
