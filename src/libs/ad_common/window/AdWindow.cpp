/*
 * Takes one ad from opening to release. Init stores the ad and its handler, checks the template,
 * fits the layout to the screen, and then shows a picture or starts a video behind the loader. The
 * player's events come back here and turn into an end card or a request to close. Closing is left
 * to the handler, which has the window let go of the ad through DeInit. InitLoader can come first
 * and show the loader alone; a later Init then goes on in the same open window.
 */
#include "libs/ad_common/window/AdWindow.h"

#include <utility>

#include "engine/input/Input.h"
#include "engine/tasks/Waits.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Image.h"
#include "engine/ui/layout/Fitters.h"
#include "libs/ad_common/window/AdLoader.h"
#include "libs/ad_common/window/AdVideoPlayer.h"
#include "libs/ad_common/window/AdWindowControls.h"
#include "libs/ad_common/window/ValidateHelper.h"
#include "services/Sheet.h"

namespace Quenlor {

DESCRIBE(AdWindow, "Quenlor.AdCommon.UI.AdWindow") {
    type.base<Engine::Component>();
    type.member("StaticImage", &AdWindow::StaticImage);
    type.member("VideoPlayer", &AdWindow::VideoPlayer);
    type.member("Controls", &AdWindow::Controls);
    type.member("Loader", &AdWindow::Loader);
    type.member("OrientationRelatedFitters", &AdWindow::OrientationRelatedFitters);
    type.member("AdjustCanvasOrientation", &AdWindow::AdjustCanvasOrientation);
    type.member("IsPortrait", &AdWindow::IsPortrait);
}

bool AdWindow::Validate(const AdCommonSettings& commonSettings) {
    return ValidateHelper(*this, commonSettings)
        .ValidateReference(StaticImage, "StaticImage")
        .ValidateReference(VideoPlayer, "VideoPlayer")
        .ValidateReference(Controls, "Controls")
        .ValidateReference(Loader, "Loader")
        .IsValid;
}

void AdWindow::Init(const AdCommonSettings& commonSettings, const AdWindowSettings& windowSettings,
                    const ResolutionProvider& resolutionProvider, AdUnit adUnit,
                    std::shared_ptr<IAdUnitHandler> adUnitHandler, LocalizationManager& localizationManager,
                    std::function<void(float)> onVideoPlayerPrepared) {
    _commonSettings = commonSettings;
    commonSettings.Log("Quenlor.AdWindow.Init: started");
    // Ad and handler are stored before the check, because its failure path ends in OnClose, which
    // reads both.
    _adUnit = std::make_shared<const AdUnit>(std::move(adUnit));
    _adUnitHandler = std::move(adUnitHandler);
    _onVideoPlayerPrepared = std::move(onVideoPlayerPrepared);
    if (!Validate(commonSettings)) {
        Owner().SetActive(false);
        commonSettings.LogWarning("Quenlor.AdWindow.Init: finished with error");
        return OnClose(CloseReason::Error_InvalidWindow);
    }

    // After InitLoader the window is open already, so Show does nothing and only the controls,
    // which InitLoader hid, have to be turned back on.
    Show();
    Controls->Owner().SetActive(true);
    // This comes before Controls->Init: it may switch AdPopup to the other card, and
    // Controls->Init fills in the one that AdPopup holds by then.
    SetupOrientation(resolutionProvider.CurrentResolution());
    Controls->Init(commonSettings, _adUnit, _adUnitHandler, localizationManager);
    ShowPicture(_adUnit->StaticAd);
    // StaticAd decides: an ad with both kinds is shown as a picture, and one with neither goes to
    // the player with a default VideoAdUnit.
    if (_adUnit->StaticAd) {
        Loader->Hide();
    } else {
        Loader->Show(localizationManager);
        VideoPlayer->Init(commonSettings, windowSettings, Loader, _adUnit->VideoAd.value_or(VideoAdUnit()));
        VideoPlayer->OnError.Add({this, &AdWindow::OnVideoErrorReceived});
        VideoPlayer->OnPrepared.Add({this, &AdWindow::OnVideoPrepared});
        VideoPlayer->OnVideoFinished.Add({this, &AdWindow::TryShowEndCard});
    }
    commonSettings.Log("Quenlor.AdWindow.Init: finished");
}

void AdWindow::InitLoader(const AdCommonSettings& commonSettings, LocalizationManager& localizationManager) {
    _commonSettings = commonSettings;
    commonSettings.Log("Quenlor.AdWindow.InitLoader: started");
    if (!Validate(commonSettings)) {
        Owner().SetActive(false);
        return commonSettings.LogWarning("Quenlor.AdWindow.InitLoader: finished with error");
    }
    Show();
    Controls->Owner().SetActive(false);
    Loader->Show(localizationManager);
    commonSettings.Log("Quenlor.AdWindow.InitLoader: finished");
}

void AdWindow::DeInit() {
    Owner().SetActive(false);
    _adUnit = nullptr;
    // The handler is taken out of the field before Release runs, so a second DeInit, even one
    // called from inside Release, does not release it twice.
    if (const auto handler = std::exchange(_adUnitHandler, nullptr)) handler->Release();
    _commonSettings.BackgroundMuteCallback(false);
    // A window that failed Validate can be closed this way too, so each part is tested before use.
    if (StaticImage) ShowPicture(std::nullopt);
    if (VideoPlayer) VideoPlayer->DeInit();
    if (Controls) Controls->DeInit();
    _onVideoPlayerPrepared = nullptr;
}

void AdWindow::Show() {
    // An open window already has its WhileShown task; leaving early keeps it from being counted as
    // shown twice.
    if (Owner().IsActive()) return;
    Owner().SetActive(true);
    Services::Sheet::CountAsShown(WhileShown()).Forget();
}

// The window closes when the back key goes down, and the game acts when it comes up.
Engine::Task<> AdWindow::WhileShown() {
    for (bool isBackHeld = false; isBackHeld || (IsRunning() && !IsDestroyed());) {
        co_await Engine::FrameEnd();
        const Engine::Input& input = Engine::Input::Get();
        // If Back goes down in frame 10 and closes the window, isBackHeld keeps the loop going
        // through frame 11. A release in frame 12 clears it and, as the window no longer runs, the
        // loop ends. A press and release within one frame count as not held.
        isBackHeld = (isBackHeld || input.WentDown(Engine::Key::Back)) && !input.WentUp(Engine::Key::Back);
    }
}

void AdWindow::SetupOrientation(const Engine::Rect& resolution) {
    const bool isPortrait = resolution.Width < resolution.Height;
    // The swaps below turn the layout over from whatever it is now, so they must run once for each
    // change, and IsPortrait keeps track of that. A square screen counts as landscape. With
    // AdjustCanvasOrientation off, IsPortrait is left as it was.
    if (!AdjustCanvasOrientation || std::exchange(IsPortrait, isPortrait) == isPortrait) return;
    if (const auto canvas = Owner().GetComponent<Engine::Canvas>())
        std::swap(canvas->ReferenceResolution.X, canvas->ReferenceResolution.Y);
    for (const auto& fitter : OrientationRelatedFitters) {
        // A ratio of 0.5 becomes 2; zero is left alone, as it has no inverse.
        if (fitter->AspectRatio != 0) fitter->AspectRatio = 1 / fitter->AspectRatio;
    }
    Controls->SetupPopupForDifferentOrientation(isPortrait);
}

void AdWindow::ShowPicture(const std::optional<StaticAdUnit>& picture) {
    StaticImage->Sprite = picture ? picture->Sprite : nullptr;
    // A picture without a sprite is hidden just as no picture is.
    StaticImage->Owner().SetActive(StaticImage->Sprite != nullptr);
}

void AdWindow::OnPause(bool isPaused) {
    if (!IsRunning()) return;
    _commonSettings.Log("Quenlor.AdWindow.OnApplicationPause: isPaused = {0}", isPaused);
    TryPause(isPaused);
}

void AdWindow::OnFocus(bool hasFocus) {
    if (!IsRunning()) return;
    _commonSettings.Log("Quenlor.AdWindow.OnApplicationFocus: hasFocus = {0}", hasFocus);
    TryPause(!hasFocus);
}

void AdWindow::TryPause(bool shouldBePaused) {
    const bool isVideo = _adUnit && _adUnit->VideoAd;
    _commonSettings.Log("Quenlor.AdWindow.TryPause: shouldBePaused = {0}, hasAdUnit = {1}, isVideo = {2}",
                        shouldBePaused, _adUnit != nullptr, isVideo);
    if (_adUnit) Controls->SetPaused(shouldBePaused);
    if (isVideo) VideoPlayer->SetPaused(shouldBePaused);
}

void AdWindow::OnClose(CloseReason reason) {
    _commonSettings.Log("Quenlor.AdWindow.OnClose: reason = {0}", reason);
    // Copies: the handler has the window let go of both.
    const auto adUnit = _adUnit;
    // Init sets ad and handler together and DeInit clears both, so a handler here means that there
    // is an ad to pass. After DeInit nothing is left to close, and the call only logs.
    if (const auto handler = _adUnitHandler) handler->OnClose(*adUnit, reason);
}

void AdWindow::OnVideoPrepared(const Engine::VideoPlayer&, float seconds) {
    if (_onVideoPlayerPrepared) _onVideoPlayerPrepared(seconds);
}

void AdWindow::OnVideoErrorReceived(const std::string& error, bool isTimeoutError) {
    _commonSettings.LogError("Quenlor.AdWindow.OnVideoErrorReceived: error = '{0}', isTimeoutError = {1}",
                             error, isTimeoutError);
    OnClose(isTimeoutError ? CloseReason::Error_VideoTimeout : CloseReason::Error_VideoError);
}

void AdWindow::TryShowEndCard() {
    _commonSettings.Log("Quenlor.AdWindow.TryShowEndCard");
    ShowPicture(_adUnit->EndCard);
}

}  // namespace Quenlor
