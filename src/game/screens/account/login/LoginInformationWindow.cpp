/*
 * Fills one window either as a question, which the player can confirm, or as a plain notice. Each
 * Init method names an occasion, and ShowTexts builds the text ids from it and switches the roots
 * to match. A question also stores an action, which Confirm runs and DeInit drops.
 */
#include "game/screens/account/login/LoginInformationWindow.h"

#include "game/core/localization/LocaleController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/state/GameState.h"
#include "game/screens/dialogs/ErrorWindow.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LoginInformationWindow, "Rerorod.Common.UI.CommonWindows.LoginInformationWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("TitleText", &LoginInformationWindow::TitleText);
    type.member("MessageText", &LoginInformationWindow::MessageText);
    type.member("AddMessageText", &LoginInformationWindow::AddMessageText);
    type.member("AddMessageTextRoot", &LoginInformationWindow::AddMessageTextRoot);
    type.member("ChoiceRoot", &LoginInformationWindow::ChoiceRoot);
    type.member("ContinueRoot", &LoginInformationWindow::ContinueRoot);
    type.member("ConfirmButton", &LoginInformationWindow::ConfirmButton);
    type.member("ConfirmText", &LoginInformationWindow::ConfirmText);
}

DESCRIBE(GoogleLogoutInstructionWindow, "Rerorod.Common.UI.CommonWindows.GoogleLogoutInstructionWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
}

void LoginInformationWindow::InitLogoutChoice(std::function<void()> confirmAction,
                                              const std::string& authenticationTypeName) {
    _confirmAction = std::move(confirmAction);
    ShowTexts("LogoutAreYouSure", true, authenticationTypeName);
}

void LoginInformationWindow::InitLogoutInformation(const std::string& authenticationTypeName) {
    ShowTexts("LogoutInformation", false, authenticationTypeName);
}

void LoginInformationWindow::InitDeleteUserChoice(std::function<void()> confirmAction) {
    _confirmAction = std::move(confirmAction);
    ShowTexts("DeleteUserAreYouSure", true);
}

void LoginInformationWindow::InitDeleteUserInformation() {
    // The deletion state is read once, as the window is filled. If the deletion closes while the
    // window is up, the text stays.
    ShowTexts(QL::BrainCloudAuthService::IsDeletionOpen() ? "DeleteUserPending" : "DeleteUserInformation",
              false);
}

void LoginInformationWindow::ShowTexts(const char* occasion, bool isChoice,
                                       const std::string& authenticationTypeName) {
    // The occasion "LogoutInformation" with the part "Title" gives
    // "Windows.LoginInformationWindow.LogoutInformation.Title".
    const auto id = [occasion](const char* part) { return Runtime::Format(TextIdTemplate, occasion, part); };
    TitleText->SetText(id("Title"));
    if (authenticationTypeName.empty()) {
        MessageText->SetText(id("Message"));
    } else {
        // The provider's name is a text id too, so it is translated before it goes into the
        // message.
        const std::string providerId =
            Runtime::Format(AuthenticationTypeNameIdTemplate, authenticationTypeName);
        MessageText->SetTextFormat(id("Message"),
                                   GameState::Instance().LocaleController->Translate(providerId));
    }
    // A notice skips these two texts, which keep whatever they held before.
    if (isChoice) {
        AddMessageText->SetText(id("AddMessage"));
        ConfirmText->SetText(id("Confirm"));
    }
    AddMessageTextRoot->SetActive(isChoice);
    ChoiceRoot->SetActive(isChoice);
    ContinueRoot->SetActive(!isChoice);
    // Earlier listeners are removed first, so a window that is filled again still confirms once
    // for each click.
    ConfirmButton->RemoveAllAndAddListener({this, &LoginInformationWindow::Confirm});
}

// The action runs while the window is still up, and the hide follows. Without an action, the
// button only hides.
void LoginInformationWindow::Confirm() {
    if (_confirmAction) _confirmAction();
    Hide();
}

// Code that goes by WindowType takes this window for an ErrorWindow, though its described type is
// its own.
const Runtime::TypeInfo& GoogleLogoutInstructionWindow::WindowType() const {
    return Runtime::TypeOf<ErrorWindow>();
}

}  // namespace Rerorod
