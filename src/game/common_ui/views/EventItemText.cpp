/*
 * Keeps a text hidden from Init until SetupText shows it with a ready-made amount; another Init
 * hides it again.
 */
#include "game/common_ui/views/EventItemText.h"

#include "game/common_ui/TextWrapper.h"

namespace Rerorod {

DESCRIBE(EventItemText, "Rerorod.Common.UI.Text.EventItemText") {
    type.base<Engine::Component>();
    type.member("Text", &EventItemText::Text);
}

void EventItemText::Init() {
    Text->Hide();
}

void EventItemText::SetupText(const std::string& amount) {
    Text->Show();
    Text->SetupText(amount);
}

}  // namespace Rerorod
