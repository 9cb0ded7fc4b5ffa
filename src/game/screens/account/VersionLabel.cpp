/*
 * Writes the client's version and the configs' version into one text when the label is
 * initialised.
 */
#include "game/screens/account/VersionLabel.h"

#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/VersionController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(VersionLabel, "Rerorod.Common.UI.VersionLabel") {
    type.base<Engine::Component>();
    type.member("TextWrapper", &VersionLabel::TextWrapper);
}

void VersionLabel::Init() {
    // With versions 1.4 and 27 it reads "ver. 1.4" and below it, smaller, "Configs: 27".
    TextWrapper->SetupText("ver. " + OrvantaContext::Version().ClientVerString() +
                           "\n<size=60%>Configs: " + GameState::Instance().VersionController->Version());
}

}  // namespace Rerorod
