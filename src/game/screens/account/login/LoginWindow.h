#pragma once

#include "game/core/windows/BaseWindow.h"

namespace Engine {
class VerticalLayout;
}

namespace Rerorod {

class AuthenticationButtonsContainer;
class LocaleTextDynamic;

enum class LoginWindowMode : int32_t { AreYouSure, Reminder, Settings, Launch };

/// Offers the logins: as a warning to a player who has passed the login screen by, as a reminder on the main
/// screen, or from the settings, where the account can also be deleted.
class LoginWindow : public BaseWindow {
public:
    using Mode = LoginWindowMode;

    static constexpr const char* AreYouSureTitleTextId = "Windows.LoginWindow.Title.AreYouSure";
    static constexpr const char* ReminderTitleTextId = "Windows.LoginWindow.Title.Reminder";
    static constexpr const char* SettingsTitleTextId = "Windows.LoginWindow.Title.Settings";

    Engine::Ref<LocaleTextDynamic> TitleText;
    /// It leaves room at its top for the message, or for the line over the picture.
    Engine::Ref<Engine::VerticalLayout> LayoutGroup;
    Engine::Ref<Engine::SceneObject> ImageRoot;
    Engine::Ref<Engine::SceneObject> MessageRoot;
    Engine::Ref<Rerorod::AuthenticationButtonsContainer> AuthenticationButtonsContainer;

    /// Launch has no look of its own, and keeps the last one.
    void Init(Mode mode);
    void DeInit() override;

private:
    void SetLook(const char* titleTextId, bool withImage);
};

/// How a window ends after which the save must be reset or replaced.
void HideAllWindowsAndGoToEntryPoint(BaseWindow& window);

}  // namespace Rerorod
