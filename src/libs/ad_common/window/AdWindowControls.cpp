/*
 * Runs what lies over an ad, frame by frame. Init sets up the state for one ad; OnFrame then moves
 * two timers, one that ends in the close button and one that ends in the popup, and watches the
 * back key. For a video they may start only once the player reports that it is prepared. Clicks on
 * the ad and requests to close go on to the ad's handler. A null _adUnit means that there is no
 * ad: frames and player events are then ignored, which is how DeInit stops everything.
 */
#include "libs/ad_common/window/AdWindowControls.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/input/Input.h"
#include "engine/tasks/Clock.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "engine/video/VideoPlayer.h"
#include "libs/ad_common/LocalizationManager.h"
#include "libs/ad_common/window/AdVideoPlayer.h"
#include "libs/ad_common/window/AdWindowPopup.h"
#include "libs/ad_common/window/ValidateHelper.h"
#include "runtime/Numbers.h"

namespace Quenlor {

DESCRIBE(AdWindowControls, "Quenlor.AdCommon.UI.AdWindowControls") {
    type.base<Engine::Component>();
    type.member("CloseAdButton", &AdWindowControls::CloseAdButton);
    type.member("ConsumeAdButton", &AdWindowControls::ConsumeAdButton);
    type.member("DisableSoundButton", &AdWindowControls::DisableSoundButton);
    type.member("EnableSoundButton", &AdWindowControls::EnableSoundButton);
    type.member("ProgressImage", &AdWindowControls::ProgressImage);
    type.member("ProgressText", &AdWindowControls::ProgressText);
    type.member("AdVideoPlayer", &AdWindowControls::AdVideoPlayer);
    type.member("LandscapeAdPopup", &AdWindowControls::LandscapeAdPopup);
    type.member("PortraitAdPopup", &AdWindowControls::PortraitAdPopup);
    type.member("AdPopup", &AdWindowControls::AdPopup);
}

bool AdWindowControls::Validate(const AdCommonSettings& commonSettings) const {
    return ValidateHelper(*this, commonSettings)
        .ValidateReference(AdVideoPlayer, "AdVideoPlayer")
        .ValidateReference(AdPopup, "AdPopup")
        .ValidateReference(CloseAdButton, "CloseAdButton")
        .ValidateReference(ConsumeAdButton, "ConsumeAdButton")
        .ValidateReference(DisableSoundButton, "DisableSoundButton")
        .ValidateReference(EnableSoundButton, "EnableSoundButton")
        .ValidateReference(ProgressImage, "ProgressImage")
        .ValidateReference(ProgressText, "ProgressText")
        .IsValid;
}

// Nothing here relies on Validate having run: a missing part is merely left unwired. All three
// cards get the action, because AdPopup can later be switched to either of the other two.
void AdWindowControls::OnCreate() {
    const Runtime::Action open(this, &AdWindowControls::OpenAdUrl);
    if (ConsumeAdButton) ConsumeAdButton->Clicked.Add(open);
    for (const auto& popup : {LandscapeAdPopup, PortraitAdPopup, AdPopup}) {
        if (popup) popup->SubscribeButton(open);
    }
    if (CloseAdButton)
        CloseAdButton->Clicked.Add({this, "close", [this] { OnClose(CloseReason::Completed); }});
    if (DisableSoundButton)
        DisableSoundButton->Clicked.Add({this, "mute", [this] { ChangeVideoSound(false); }});
    if (EnableSoundButton)
        EnableSoundButton->Clicked.Add({this, "unmute", [this] { ChangeVideoSound(true); }});
    if (!AdVideoPlayer) return;
    AdVideoPlayer->OnPrepared.Add({this, &AdWindowControls::OnVideoPlayerPrepared});
    AdVideoPlayer->OnVideoFinished.Add({this, &AdWindowControls::OnVideoFinished});
}

void AdWindowControls::Init(const AdCommonSettings& commonSettings, std::shared_ptr<const AdUnit> adUnit,
                            std::shared_ptr<IAdUnitHandler> adUnitHandler,
                            LocalizationManager& localizationManager) {
    _commonSettings = commonSettings;
    _adUnit = std::move(adUnit);
    _adUnitHandler = std::move(adUnitHandler);
    _isClosableByBackButton = _adUnitHandler->IsClosableByBackButton(*_adUnit);
    _isPaused = _countsVideo = false;

    // Zero keeps the popup's timer at rest; for a video OnVideoPlayerPrepared sets it.
    _popupShowTimer = _adUnit->StaticAd ? DefaultPopupTimer : 0;
    AdPopup->Init(_adUnit->AppMetadata, localizationManager.GetLocalizedValueByKey(LocaleKeys::CallToAction));
    AdPopup->Owner().SetActive(false);
    ChangeVideoSound(true);

    ShowCloseButton(false);
    ProgressImage->FillAmount = 0;
    ProgressText->Value.clear();
    _closeAdButtonShowDelay.reset();
    _closeAdButtonShowTimer = 0;
    // A picture has no length to wait for.
    const std::optional<float> delay = _adUnitHandler->GetCloseAdButtonShowTimer(*_adUnit);
    // A delay from the handler starts at once, and a picture without one gets 5 seconds. A video
    // without one shows no number until OnVideoPlayerPrepared has its length.
    if (delay || _adUnit->StaticAd) StartCountdown(delay.value_or(DefaultPopupTimer));
}

void AdWindowControls::DeInit() {
    _adUnit = nullptr;
    _adUnitHandler = nullptr;
}

void AdWindowControls::SetupPopupForDifferentOrientation(bool isPortrait) {
    if (!PortraitAdPopup || !LandscapeAdPopup) return;
    // Both are hidden, so that the card of the old orientation does not stay on the screen.
    PortraitAdPopup->Owner().SetActive(false);
    LandscapeAdPopup->Owner().SetActive(false);
    AdPopup = isPortrait ? PortraitAdPopup : LandscapeAdPopup;
}

void AdWindowControls::SetPaused(bool isPaused) {
    _isPaused = isPaused;
    _shouldSkipNextDeltaTime = !isPaused;
}

void AdWindowControls::OnFrame() {
    if (!_adUnit) return;
    const float passed = TakePauseAwareUnscaledDeltaTime();
    if (_closeAdButtonShowDelay) UpdateCountdown(_isPaused ? 0 : passed);
    UpdatePopup(passed);
    // The back key does not wait for the close button. It is handled last because the ad may be
    // gone once the handler has been told.
    if (_isClosableByBackButton && Engine::Input::Get().WentDown(Engine::Key::Back))
        OnClose(CloseReason::Cancelled);
}

// The first frame after a pause is as long as the player was away.
float AdWindowControls::TakePauseAwareUnscaledDeltaTime() {
    const Engine::Clock& clock = Engine::Clock::Get();
    // The mark that SetPaused(false) leaves is used up by one frame. After 30 seconds away that
    // frame would count as 30 and end a countdown of 20 at once; it counts as 0 instead.
    if (!std::exchange(_shouldSkipNextDeltaTime, false)) return clock.RealFrameTime;
    _commonSettings.Log(
        "Quenlor.AdWindowControls.UpdatePauseAwareUnscaledDeltaTime: skip frame {0} (unscaledDeltaTime = "
        "{1})",
        clock.FrameCount, clock.RealFrameTime);
    return 0;
}

// Times come from configs and from the ads' own files, which may claim anything.
void AdWindowControls::StartCountdown(float seconds) {
    // A claim of 300 seconds becomes 60. The update with 0 that follows shows the result without
    // waiting for a frame, be it the number or, for zero and less, the close button.
    _closeAdButtonShowDelay = _closeAdButtonShowTimer = std::min(seconds, LongestWait);
    UpdateCountdown(0);
}

void AdWindowControls::UpdateCountdown(float passed) {
    _closeAdButtonShowTimer -= passed;
    // Put as a negation so that a time that is not a number ends the wait too: comparing it with
    // zero gives false.
    if (!(_closeAdButtonShowTimer > 0)) return ShowCloseButton(true);
    const int32_t secondsLeft = Runtime::TruncateToInt32(_closeAdButtonShowTimer);
    ProgressText->Value = Runtime::ToText(secondsLeft);
    // With a delay of 5 and 3.5 seconds left, secondsLeft is 3 and the image is filled to 1 - 3 /
    // 5 = 0.4. The delay is above zero here, because the timer starts from it and has not run out.
    ProgressImage->FillAmount = 1 - static_cast<float>(secondsLeft) / *_closeAdButtonShowDelay;
}

void AdWindowControls::ShowCloseButton(bool isShown) {
    CloseAdButton->Owner().SetActive(isShown);
    ProgressImage->Owner().SetActive(!isShown);
    ProgressText->Owner().SetActive(!isShown);
}

void AdWindowControls::UpdatePopup(float passed) {
    // Once it has run out the timer stays at or below zero, so the popup comes once for each time
    // that the timer is set.
    if (_popupShowTimer <= 0) return;
    _popupShowTimer -= passed;
    if (_popupShowTimer <= 0 && !AdPopup->IsShowing()) AdPopup->Show();
}

void AdWindowControls::OnVideoPlayerPrepared(const Engine::VideoPlayer& player, float) {
    if (!_adUnit) return;
    _popupShowTimer = DefaultPopupTimer;
    // A delay from the handler stands, and _countsVideo stays false, so the video's end does not
    // shorten it. The popup's timer is set before this line and runs in either case.
    if (_closeAdButtonShowDelay) return;
    const float length = static_cast<float>(player.Length());
    const float loadingDelay = _adUnitHandler->GetLoadingDelay(*_adUnit);
    // A video of 30.5 seconds with a loading delay of 2 leaves 28.5, which is rounded down to 28
    // below. A loading delay longer than the video gives 0, and the close button comes at once.
    const float actualLength = std::max(length - loadingDelay, 0.f);
    _commonSettings.Log(
        "Quenlor.AdWindowControls.SetupCloseAdButtonShowDelay: length = {0}, loadingDelay = {1}, "
        "actualLength = {2}",
        length, loadingDelay, actualLength);
    _countsVideo = true;
    StartCountdown(std::floor(actualLength));
}

void AdWindowControls::OnVideoFinished() {
    // Only a countdown made from the video's length is cut short here; zero brings up the close
    // button.
    if (_adUnit && _countsVideo) StartCountdown(0);
}

void AdWindowControls::ChangeVideoSound(bool isEnabled) {
    const bool hasSound = _adUnit->VideoAd.has_value();
    DisableSoundButton->Owner().SetActive(hasSound && isEnabled);
    EnableSoundButton->Owner().SetActive(hasSound && !isEnabled);
    if (!hasSound) return;
    _commonSettings.Log("Quenlor.AdWindowControls.ChangeVideoSound: isEnabled = '{0}'", isEnabled);
    AdVideoPlayer->SetDirectAudioMute(!isEnabled);
}

void AdWindowControls::OpenAdUrl() {
    if (_adUnit) _adUnitHandler->OpenAdUrl(*_adUnit);
}

void AdWindowControls::OnClose(CloseReason reason) {
    // Copies: the handler has the window let go of both.
    const auto handler = _adUnitHandler;
    // The handler needs no test of its own, as Init and DeInit set and clear it together with the
    // ad.
    if (const auto adUnit = _adUnit) handler->OnClose(*adUnit, reason);
}

}  // namespace Quenlor
