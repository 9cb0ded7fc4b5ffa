#include "game/screens/phrase/cells/SymbolItem.h"

#include "game/common_ui/TextWrapper.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SymbolItem, "Rerorod.Level.PhraseArea.SymbolItem") {
    type.base<Engine::Component>();
    type.member("Label", &SymbolItem::Label);
}

void SymbolItem::SetText(const std::string& text) {
    Label->SetupText(text);
}

}  // namespace Rerorod
