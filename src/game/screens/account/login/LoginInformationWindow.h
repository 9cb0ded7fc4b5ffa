#pragma once

#include <functional>
#include <string>

#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class LocaleTextDynamic;

/// Asks whether the player means to log out or to delete the account, and tells when that is done.
class LoginInformationWindow : public BaseWindow {
public:
    /// With the occasion, "LogoutAreYouSure", and the part: "Title", "Message", "AddMessage" or "Confirm".
    static constexpr const char* TextIdTemplate = "Windows.LoginInformationWindow.{0}.{1}";
    static constexpr const char* AuthenticationTypeNameIdTemplate =
        "Windows.LoginInformationWindow.AuthenticationTypes.{0}";

    Engine::Ref<LocaleTextDynamic> TitleText;
    Engine::Ref<LocaleTextDynamic> MessageText;
    Engine::Ref<LocaleTextDynamic> AddMessageText;
    Engine::Ref<Engine::SceneObject> AddMessageTextRoot;
    Engine::Ref<Engine::SceneObject> ChoiceRoot;
    Engine::Ref<Engine::SceneObject> ContinueRoot;
    Engine::Ref<ButtonWrapper> ConfirmButton;
    Engine::Ref<LocaleTextDynamic> ConfirmText;

    void InitLogoutChoice(std::function<void()> confirmAction, const std::string& authenticationTypeName);
    void InitLogoutInformation(const std::string& authenticationTypeName);
    void InitDeleteUserChoice(std::function<void()> confirmAction);
    void InitDeleteUserInformation();
    void DeInit() override { _confirmAction = nullptr; }

private:
    void ShowTexts(const char* occasion, bool isChoice, const std::string& authenticationTypeName = {});
    void Confirm();

    std::function<void()> _confirmAction;
};

/// Tells where a player signs out of Google, which the game cannot do.
class GoogleLogoutInstructionWindow : public BaseWindow {
public:
    const Runtime::TypeInfo& WindowType() const override;
};

}  // namespace Rerorod
