/*
 * Plays an ad's video and watches that it really starts. Init resets the state, mutes the host and
 * has the player prepare the video; OnVideoPrepared then starts it, hides the loader and tells the
 * listeners. Meanwhile OnFrame counts the wait and reports an error once it reaches the limit.
 * DeInit stops the counting and unloads the video.
 */
#include "libs/ad_common/window/AdVideoPlayer.h"

#include <algorithm>
#include <utility>

#include "engine/tasks/Clock.h"
#include "engine/video/VideoPlayer.h"
#include "libs/ad_common/window/AdLoader.h"
#include "libs/ad_common/window/ValidateHelper.h"

namespace Quenlor {

DESCRIBE(AdVideoPlayer, "Quenlor.AdCommon.UI.AdVideoPlayer") {
    type.base<Engine::Component>();
    type.member("VideoPlayer", &AdVideoPlayer::VideoPlayer);
}

bool AdVideoPlayer::Validate(const AdCommonSettings& commonSettings) const {
    return ValidateHelper(*this, commonSettings).ValidateReference(VideoPlayer, "VideoPlayer").IsValid;
}

void AdVideoPlayer::Init(const AdCommonSettings& commonSettings, const AdWindowSettings& windowSettings,
                         Engine::Ref<AdLoader> loader, const VideoAdUnit& videoAdUnit) {
    _commonSettings = commonSettings;
    _videoPrepareTimeOut = windowSettings.VideoPrepareTimeOut;
    _loader = std::move(loader);
    _isPaused = _isVideoFinished = false;
    _videoSafeCheckTimer = 0;
    _isInitialized = true;  // also without a video: the time limit then ends the wait
    _commonSettings.Log("Quenlor.AdVideoPlayer.Init");

    const bool hasVideo = videoAdUnit.VideoClip || !videoAdUnit.VideoUrl.empty();
    VideoPlayer->Owner().SetActive(hasVideo);
    if (!hasVideo) return _commonSettings.Log("Quenlor.AdVideoPlayer.Init: no video found");

    // The host is muted only when there is a video. DeInit below does not undo this; the sound
    // comes back with the window's own DeInit.
    _commonSettings.BackgroundMuteCallback(true);
    if (videoAdUnit.VideoClip) {
        _commonSettings.Log("Quenlor.AdVideoPlayer.Init: init video with video clip = '{0}'",
                            videoAdUnit.VideoClip->Name);
        VideoPlayer->Prepare(videoAdUnit.VideoClip);
    } else {
        _commonSettings.Log("Quenlor.AdVideoPlayer.Init: init video with video url = '{0}'",
                            videoAdUnit.VideoUrl);
        VideoPlayer->Prepare(videoAdUnit.VideoUrl);
    }
    _commonSettings.Log("Quenlor.AdVideoPlayer.Init: prepare video player is called");
    VideoPlayer->Prepared.Add({this, &AdVideoPlayer::OnVideoPrepared});
    VideoPlayer->Ended.Add({this, &AdVideoPlayer::OnVideoFinishedHandler});
    VideoPlayer->Failed.Add({this, &AdVideoPlayer::OnVideoErrorReceived});
}

void AdVideoPlayer::DeInit() {
    // The exchange makes a repeated DeInit log nothing, and keeps one without an Init before it
    // from logging at all.
    if (std::exchange(_isInitialized, false)) _commonSettings.Log("Quenlor.AdVideoPlayer.DeInit");
    // A template may lack the player, and DeInit also runs on windows that failed validation.
    if (!VideoPlayer) return;
    VideoPlayer->Unload();
    VideoPlayer->Owner().SetActive(false);
}

void AdVideoPlayer::SetPaused(bool isPaused) {
    if (!_isInitialized) return;
    // Kept also while the video is being prepared, as OnVideoPrepared reads it to decide whether
    // to play.
    _isPaused = isPaused;
    if (isPaused) {
        _commonSettings.Log("Quenlor.AdVideoPlayer.IsPaused: pause video");
        VideoPlayer->Pause();
    } else if (_isVideoFinished) {
        // Play is left out here, so that coming back to the app does not start a finished video
        // again.
        _commonSettings.Log("Quenlor.AdVideoPlayer.IsPaused: do nothing, video is finished");
    } else {
        VideoPlayer->Play();
    }
}

void AdVideoPlayer::SetDirectAudioMute(bool isMuted) {
    VideoPlayer->SetMuted(isMuted);
}

// A video that the player holds up by looking away is not late.
void AdVideoPlayer::OnFrame() {
    // The wait ends with the first frame past 0, not with Prepared: a video that was prepared but
    // never moves on still runs into the limit.
    if (!_isInitialized || _isPaused || _isVideoFinished || VideoPlayer->Frame() > 0) return;
    // With a limit of 5 and each frame counted as at most 1, a freeze of 10 seconds adds only 1;
    // at least five counted frames must pass before the error.
    if (_videoSafeCheckTimer >= _videoPrepareTimeOut) {
        return OnError.Call(
            "Quenlor.AdVideoPlayer.TryPerformVideoSafeCheck: failed to start video in safe time interval, "
            "force close window",
            true);
    }
    // Nor is one after a single long frame.
    _videoSafeCheckTimer += std::min(Engine::Clock::Get().RealFrameTime, 1.f);
}

void AdVideoPlayer::OnVideoPrepared() {
    _commonSettings.Log("Quenlor.AdVideoPlayer.OnVideoPrepared");
    // If paused, the video starts later, from SetPaused(false).
    if (!_isPaused) VideoPlayer->Play();
    _loader->Hide();
    // Listeners get the counted wait, which leaves out pauses and the excess of long frames.
    OnPrepared.Call(*VideoPlayer, _videoSafeCheckTimer);
}

void AdVideoPlayer::OnVideoFinishedHandler() {
    _commonSettings.Log("Quenlor.AdVideoPlayer.OnVideoFinishedHandler");
    // Set before the listeners are called, so that a SetPaused(false) from one of them does not
    // play the video again.
    _isVideoFinished = true;
    OnVideoFinished.Call();
}

}  // namespace Quenlor
