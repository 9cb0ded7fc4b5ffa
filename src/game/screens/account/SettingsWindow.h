#pragma once

#include "engine/ui/widgets/TextField.h"
#include "game/common_ui/ButtonWrapper.h"
#include "game/core/windows/BaseWindow.h"

namespace Rerorod {

class ToggledSetting;
class VersionLabel;

/// Sound, music, vibration and notifications, the player's name, and the ways to the rating, the support desk
/// and the privacy pages. It keeps nothing itself: each switch belongs to a controller.
class SettingsWindow : public BaseWindow {
public:
    static constexpr const char* CurrentLocaleTextIdFormat = "Windows.SettingsWindow.AvailableLanguage.{0}";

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

private:
    void InitToggles();
    void InitLinks();
    void OnRateGameClick();
    void StoreName();
};

}  // namespace Rerorod
