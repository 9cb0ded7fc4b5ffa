#include "game/screens/phrase/cells/PunctuationItem.h"

#include "engine/ui/Text.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(PunctuationItem, "Rerorod.Level.PhraseArea.PunctuationItem") {
    type.base<Engine::Component>();
    type.member("Label", &PunctuationItem::Label);
}

void PunctuationItem::SetText(const std::string& text) {
    Label->Value = text;
}

}  // namespace Rerorod
