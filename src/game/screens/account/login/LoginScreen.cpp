/*
 * Gives the login buttons two ways off the screen: Continue, which also records how the login
 * went, and a plain hide, which leaves the recorded result as it was.
 */
#include "game/screens/account/login/LoginScreen.h"

#include "game/core/windows/HideWhenOnTop.h"
#include "game/screens/account/login/AuthenticationButtonsContainer.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LoginScreen, "Rerorod.Common.UI.CommonWindows.LoginScreen") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("AuthenticationButtonsContainer", &LoginScreen::AuthenticationButtonsContainer);
}

void LoginScreen::Init() {
    AuthenticationButtonsContainer->Init(
        Runtime::Delegate<void(bool)>(this, &LoginScreen::Continue), [this] { Controller()->Hide(); }, false,
        true);
}

void LoginScreen::DeInit() {
    AuthenticationButtonsContainer->DeInit();
}

void LoginScreen::Continue(bool noLoginError) {
    // Stored before the hide, so that whoever waits for the screen to close reads the new result.
    _noLoginError = noLoginError;
    HideWhenOnTop(Controller());
}

}  // namespace Rerorod
