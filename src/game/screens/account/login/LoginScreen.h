#pragma once

#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class AuthenticationButtonsContainer;

/// Offers the logins while the game starts. The start waits for it, and sees to the save afterwards.
class LoginScreen : public BaseWindow {
public:
    Engine::Ref<Rerorod::AuthenticationButtonsContainer> AuthenticationButtonsContainer;

    void Init();
    void DeInit() override;
    /// The player last went on by choice or after a login, and not after an error.
    bool NoLoginError() const { return _noLoginError; }

private:
    void Continue(bool noLoginError);

    bool _noLoginError = false;
};

}  // namespace Rerorod
