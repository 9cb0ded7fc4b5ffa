#pragma once

#include "engine/tasks/Task.h"
#include "engine/ui/widgets/TextField.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class LocaleTextDynamic;
class ToggledSetting;
class VersionLabel;

/// Sound, music, vibration and notifications, the player's name, and the ways to the account, the rating, the
/// support desk and the privacy pages. It keeps nothing itself: each switch belongs to a controller.
class SettingsWindow : public BaseWindow {
public:
    static constexpr const char* CurrentLocaleTextIdFormat = "Windows.SettingsWindow.AvailableLanguage.{0}";
    static constexpr const char* SaveProgressButtonAnonymousLoginTextId =
        "Windows.SettingsWindow.SaveProgress.Anonymous";
    static constexpr const char* SaveProgressButtonAuthenticatedLoginTextId =
        "Windows.SettingsWindow.SaveProgress.Authenticated";
    static constexpr const char* IdTextTemplateId = "Windows.SettingsWindow.BrainCloudId";

    // The account; a layout may leave these six out.
    Engine::Ref<Engine::SceneObject> SaveProgressButtonContainerRoot;
    Engine::Ref<ButtonWrapper> SaveProgressButton;
    Engine::Ref<LocaleTextDynamic> SaveProgressButtonText;
    Engine::Ref<Engine::SceneObject> IdTextRoot;
    Engine::Ref<LocaleTextDynamic> IdText;
    Engine::Ref<ButtonWrapper> CopyIdButton;

    Engine::Ref<ToggledSetting> Sound;
    Engine::Ref<ToggledSetting> Music;
    Engine::Ref<ToggledSetting> Notifications;
    Engine::Ref<ToggledSetting> Vibration;
    Engine::Ref<ButtonWrapper> PrivacyPolicyButton;
    Engine::Ref<ButtonWrapper> RateGameButton;
    Engine::Ref<ButtonWrapper> HelpButton;
    Engine::Ref<ButtonWrapper> PrivacyOptionsButton;
    Engine::Ref<Rerorod::VersionLabel> VersionLabel;
    Engine::Ref<Engine::TextField> NameInputField;

    void Init();
    void DeInit() override;
    /// The way to the login window is there only while a login is on offer.
    void UpdateProgressView();

private:
    void InitToggles();
    Engine::Task<> ShowNotificationsAnswer();
    void InitLinks();
    void InitAccount();
    void UpdateBrainCloudView();
    void OnRateGameClick();
    void StoreName();
    void OnGameEnd();
};

}  // namespace Rerorod
