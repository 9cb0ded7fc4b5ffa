#include "game/screens/phrase/cells/PhraseHintView.h"

#include "engine/objects/SceneObject.h"
#include "game/common_ui/TextWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PhraseHintView, "Rerorod.Level.PhraseArea.PhraseHintView") {
    type.base<Engine::Component>();
    type.member("Root", &PhraseHintView::Root);
    type.member("HintText", &PhraseHintView::HintText);
}

void PhraseHintView::OnCreate() {
    Root->SetActive(false);
}

void PhraseHintView::Init(const std::string& hintText) {
    Root->SetActive(true);
    HintText->SetupText(hintText);
}

}  // namespace Rerorod
