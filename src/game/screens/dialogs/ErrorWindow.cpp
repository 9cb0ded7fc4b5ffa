/*
 * Fills the error window with a picture, a title and a description chosen by the error type. Setup
 * also attaches the button and the hide action, but leaves showing the window to its caller.
 */
#include "game/screens/dialogs/ErrorWindow.h"

#include "engine/objects/Console.h"
#include "game/basics/Configs.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/state/GameState.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(ErrorWindow, "Rerorod.Common.UI.CommonWindows.ErrorWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{.IsCached = true});
    type.member("TitleText", &ErrorWindow::TitleText);
    type.member("DescText", &ErrorWindow::DescText);
    type.member("OkButton", &ErrorWindow::OkButton);
    type.member("Picture", &ErrorWindow::Picture);
    type.member("ErrorSprite", &ErrorWindow::ErrorSprite);
    type.member("OfflineSprite", &ErrorWindow::OfflineSprite);
}

std::string ErrorWindow::TitleLocId(ErrorWindowType type) {
    // The formatted type is part of the key, so a new type needs its own title text and a second
    // one under the same key with "Description" appended.
    return Runtime::Format("Windows.ErrorWindow.{0}", type);
}

void ErrorWindow::Setup(ErrorWindowType type, const std::string& devErrorText,
                        std::function<void()> hideAction) {
    const bool isOffline =
        type == ErrorWindowType::NetworkUnavailable || type == ErrorWindowType::ServerUnavailable;
    Picture->Sprite = isOffline ? OfflineSprite : ErrorSprite;
    TitleText->SetText(TitleLocId(type));
    if (Configs::IsProd()) {
        DescText->SetText(DescriptionLocId(type));
    } else {
        // The text is translated here and set raw, because the added line with the cause has no
        // key of its own.
        DescText->SetTextRaw(GameState::Instance().LocaleController->Translate(DescriptionLocId(type)) +
                             "\n" +
                             Runtime::Format("QA ONLY DEV INFO: {0}. ERROR TYPE: {1}", devErrorText, type));
    }
    SetupButtons(std::move(hideAction));
    Engine::Console::Error("ERROR WINDOW CALLED " + devErrorText);
}

void ErrorWindow::SetupButtons(std::function<void()> hideAction) {
    OkButton->RemoveAllAndAddListener({this, &ErrorWindow::OnOkButtonClick});
    // Tied to hiding and not to the button, so it also runs when the window is hidden another way.
    if (hideAction) Controller()->Hidden().Then(std::move(hideAction));
}

}  // namespace Rerorod
