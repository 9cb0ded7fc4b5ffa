/*
 * Connects the settings' switches, links and account row to the controllers that own the values.
 * Init reads the present state into the widgets, and each switch writes its change straight back
 * through its callback. The name is the exception: it stays in the input field until the window
 * hides or the game quits, and then StoreName hands it to PlayerInfoController. The account row
 * redraws itself on login events, so DeInit has to undo the subscriptions that Init made.
 */
#include "game/screens/account/SettingsWindow.h"

#include <array>

#include "engine/device/Device.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/PlayerInfoController.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/environment/HelpshiftController.h"
#include "game/core/localization/LocaleTextDynamic.h"
#include "game/core/notifications/NotificationsController.h"
#include "game/core/sound/SoundController.h"
#include "game/core/sound/VibrationController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/screens/account/ToggledSetting.h"
#include "game/screens/account/VersionLabel.h"
#include "game/screens/account/login/LoginWindow.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/dialogs/PrivacyPreviewWindow.h"
#include "game/screens/room/rating/RateDialogManager.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "ql/core/EngineContext.h"
#include "ql/core/PlatformDetector.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE(SettingsWindow, "Rerorod.Common.UI.CommonWindows.SettingsWindow.SettingsWindow") {
    type.base<BaseWindow>();
    type.note(ContentInfo{});
    type.member("SaveProgressButtonContainerRoot", &SettingsWindow::SaveProgressButtonContainerRoot);
    type.member("SaveProgressButton", &SettingsWindow::SaveProgressButton);
    type.member("SaveProgressButtonText", &SettingsWindow::SaveProgressButtonText);
    type.member("IdTextRoot", &SettingsWindow::IdTextRoot);
    type.member("IdText", &SettingsWindow::IdText);
    type.member("CopyIdButton", &SettingsWindow::CopyIdButton);
    type.member("Sound", &SettingsWindow::Sound);
    type.member("Music", &SettingsWindow::Music);
    type.member("Notifications", &SettingsWindow::Notifications);
    type.member("Vibration", &SettingsWindow::Vibration);
    type.member("PrivacyPolicyButton", &SettingsWindow::PrivacyPolicyButton);
    type.member("RateGameButton", &SettingsWindow::RateGameButton);
    type.member("HelpButton", &SettingsWindow::HelpButton);
    type.member("PrivacyOptionsButton", &SettingsWindow::PrivacyOptionsButton);
    type.member("VersionLabel", &SettingsWindow::VersionLabel);
    type.member("NameInputField", &SettingsWindow::NameInputField);
}

void SettingsWindow::Init() {
    InitToggles();
    VersionLabel->Init();
    InitLinks();
    InitAccount();
    NameInputField->SetText(GameState::Instance().PlayerInfoController->PlayerDisplayName());
    // An ordinary close stores the name here; OnGameEnd covers the case in which the game quits
    // while the window is open.
    Controller()->Hidden().Then([this] { StoreName(); });
    QL::EngineContext::Instance().OnQuit.Subscribe(this, {this, &SettingsWindow::OnGameEnd});
}

void SettingsWindow::InitToggles() {
    const GameState& state = GameState::Instance();
    // The callbacks look the controller up through GameState at each switch instead of holding the
    // one that was there at Init.
    Sound->Init(state.SoundController->SoundsEnabled(),
                [](bool isOn) { GameState::Instance().SoundController->SetSoundsEnabled(isOn); });
    Music->Init(state.SoundController->MusicEnabled(),
                [](bool isOn) { GameState::Instance().SoundController->SetMusicEnabled(isOn); });

    // The feature switch decides whether the row is there at all; a hidden row gets neither a
    // state nor a callback.
    Vibration->Owner().SetActive(state.DefsController->FeaturesInfo()->Vibration);
    if (Vibration->Owner().IsActive()) {
        Vibration->Init(state.VibrationController->Enabled(), [](bool isOn) {
            GameState::Instance().VibrationController->SetEnabled(isOn);
            GameAnalytics::Facade().LogEvent(VibrationEnabled(isOn));
        });
    }

    // Desktop platforms get no row for notifications.
    Notifications->Owner().SetActive(!QL::PlatformDetector::IsDesktopRuntimePlatform());
    if (Notifications->Owner().IsActive()) {
        Notifications->Init(state.NotificationsController->IsNotificationsLocallyEnabled(),
                            [this](bool isOn) {
                                GameState::Instance().NotificationsController->SetNotificationsState(isOn);
                                // Only switching on can make the device ask, so only then is there
                                // an answer to wait for.
                                if (isOn) ShowNotificationsAnswer().Forget();
                            });
    }
}

/// The device may ask the player, and then its answer counts.
Engine::Task<> SettingsWindow::ShowNotificationsAnswer() {
    // A reset of the save replaces the controller.
    const auto controller = [] { return GameState::Instance().NotificationsController; };
    // Waits until the permission has a value, be it yes or no. The result is false when the
    // window's life ends first, and then the switch must not be touched.
    const bool isAnswered = co_await Engine::Until(
        [=] { return controller()->IsNotificationsPermitted().has_value(); }, LifeToken());
    // The switch was turned on ahead of the answer. If the controller reports notifications as off
    // after a refusal, this turns it back.
    if (isAnswered) Notifications->Toggle->ForceState(controller()->IsNotificationsLocallyEnabled());
}

void SettingsWindow::InitLinks() {
    PrivacyPolicyButton->RemoveAllAndAddListener(&OpenPrivacyPolicy);
    RateGameButton->RemoveAllAndAddListener({this, &SettingsWindow::OnRateGameClick});
    HelpButton->RemoveAllAndAddListener(+[] { GameState::Instance().HelpshiftController->ShowFaq(); });
    // The button is shown only where PrivacyFlow asks for it, though its listener is set either
    // way.
    PrivacyOptionsButton->Owner().SetActive(PrivacyFlow::NeedAdditionalPrivacyOptionsButton());
    PrivacyOptionsButton->RemoveAllAndAddListener(
        +[] { PrivacyFlow::RequestAdditionalPrivacyForm().Forget(); });
}

// One list for InitAccount and DeInit, so that what is subscribed and what is unsubscribed cannot
// drift apart. An event added here reaches both.
static std::array<QL::EventBus<>*, 3> AccountChanges() {
    using Cloud = QL::BrainCloudAuthService;
    return {&Cloud::OnLoggedIn(), &Cloud::OnLoggedOut(), &Cloud::OnCachedAuthTypesChanged()};
}

void SettingsWindow::InitAccount() {
    // The account widgets count as one group: if a single one is missing, none of them is filled
    // and no event is subscribed, so UpdateBrainCloudView can use them without checks.
    if (!SaveProgressButtonContainerRoot || !SaveProgressButton || !SaveProgressButtonText || !IdTextRoot ||
        !IdText || !CopyIdButton)
        return;
    UpdateProgressView();
    UpdateBrainCloudView();
    // The id is read at the click, so a login made while the window is open copies the new one.
    CopyIdButton->RemoveAllAndAddListener(
        +[] { Engine::Device::Shared().SetClipboard(QL::BrainCloudAuthService::ProfileId()); });
    for (QL::EventBus<>* change : AccountChanges())
        change->Subscribe(this, {this, &SettingsWindow::UpdateBrainCloudView});
}

// Runs the same way for a layout without the account row, where InitAccount returned before it
// subscribed.
void SettingsWindow::DeInit() {
    for (QL::EventBus<>* change : AccountChanges())
        change->Unsubscribe({this, &SettingsWindow::UpdateBrainCloudView});
    QL::EngineContext::Instance().OnQuit.Unsubscribe({this, &SettingsWindow::OnGameEnd});
}

void SettingsWindow::UpdateProgressView() {
    SaveProgressButtonContainerRoot->SetActive(
        GameState::Instance().CloudController->IsAnyAuthenticatedLoginEnabled());
    SaveProgressButton->RemoveAllAndAddListener(
        +[] { CommonWindowsHelper::TryShowLoginWindow(LoginWindow::Mode::Settings).Forget(); });
}

// Called once by InitAccount and again on each account event. With an empty profile id the whole
// id row is hidden, so the text never shows a blank id.
void SettingsWindow::UpdateBrainCloudView() {
    SaveProgressButtonText->SetText(QL::BrainCloudAuthService::HasIdentity()
                                        ? SaveProgressButtonAuthenticatedLoginTextId
                                        : SaveProgressButtonAnonymousLoginTextId);
    const std::string profileId = QL::BrainCloudAuthService::ProfileId();
    IdTextRoot->SetActive(!profileId.empty());
    if (!profileId.empty()) IdText->SetTextFormat(IdTextTemplateId, profileId);
}

void SettingsWindow::OnRateGameClick() {
    Controller()->Hide();
    // The manager may not be there; then the click just closes the settings.
    if (const auto manager = GameState::TryGetManager<RateDialogManager>())
        manager->ShowRateDialogFromSettings();
}

void SettingsWindow::StoreName() {
    // Cleans the text as the profile window does. If nothing is left, the stored name stays as it
    // was.
    const std::string name = PlayerInfoController::CleanTypedName(NameInputField->GetText());
    if (!name.empty()) GameState::Instance().PlayerInfoController->SetPlayerName(name);
}

/// The window does not hide any more, and the game's last save is over.
void SettingsWindow::OnGameEnd() {
    // The hide has already stored the name in that case, through the continuation set in Init.
    if (Controller()->State() == WindowState::Hidden) return;  // it ended with its scene, without DeInit
    // The name must be set before the save, or the save would go out without it.
    StoreName();
    GameState::Instance().SaveIfNeeded();
}

}  // namespace Rerorod
