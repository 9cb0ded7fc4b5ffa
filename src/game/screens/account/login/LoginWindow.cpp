/*
 * Dresses one window to suit its mode and leaves the logins to the buttons container. Init sets
 * the look, then passes on two ways out: hiding this window alone, or clearing all windows and
 * going to the entry point. DeInit passes the end on to the container.
 */
#include "game/screens/account/login/LoginWindow.h"

#include "engine/objects/World.h"
#include "engine/ui/layout/LinearLayout.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/windows/HideWhenOnTop.h"
#include "game/core/windows/WindowManager.h"
#include "game/screens/account/login/AuthenticationButtonsContainer.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(LoginWindow, "Rerorod.Common.UI.CommonWindows.LoginWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("TitleText", &LoginWindow::TitleText);
    type.member("LayoutGroup", &LoginWindow::LayoutGroup);
    type.member("ImageRoot", &LoginWindow::ImageRoot);
    type.member("MessageRoot", &LoginWindow::MessageRoot);
    type.member("AuthenticationButtonsContainer", &LoginWindow::AuthenticationButtonsContainer);
}

void LoginWindow::Init(Mode mode) {
    if (mode == Mode::AreYouSure) SetLook(AreYouSureTitleTextId, false);
    if (mode == Mode::Reminder) SetLook(ReminderTitleTextId, true);
    if (mode == Mode::Settings) SetLook(SettingsTitleTextId, false);
    // Settings gets the delete button but not the continue button, AreYouSure and Reminder get the
    // reverse, and Launch gets neither. The first action holds the controller and tests it, as it
    // may be gone when a login ends.
    AuthenticationButtonsContainer->Init(
        [window = Controller()](bool) {
            if (window) HideWhenOnTop(window);
        },
        [this] { HideAllWindowsAndGoToEntryPoint(*this); }, mode == Mode::Settings,
        mode == Mode::AreYouSure || mode == Mode::Reminder);
}

void LoginWindow::DeInit() {
    AuthenticationButtonsContainer->DeInit();
}

void LoginWindow::SetLook(const char* titleTextId, bool withImage) {
    TitleText->SetText(titleTextId);
    // Reminder shows the picture under a padding of 155, the other two looks the message with 600.
    LayoutGroup->Padding.Top = withImage ? 155 : 600;
    ImageRoot->SetActive(withImage);
    MessageRoot->SetActive(!withImage);
}

void HideAllWindowsAndGoToEntryPoint(BaseWindow& window) {
    WindowManager::Get().TryToHideAllWindows();
    // Called whatever the attempt to hide came to, so that the buttons are shut down before the
    // entry point loads.
    window.DeInit();
    // The program's start takes the better save up by itself, and must not run twice.
    if (!Engine::World::Get().FindScene(LoadingService::EntryPointScene))
        OrvantaContext::Instance().LoadingService->GoEntryPoint();
}

}  // namespace Rerorod
