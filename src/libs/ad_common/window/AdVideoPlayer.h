#pragma once

#include "engine/objects/Component.h"
#include "engine/ui/widgets/Listeners.h"
#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/AdUnit.h"
#include "libs/ad_common/AdWindowSettings.h"

namespace Engine {
class VideoPlayer;
}

namespace Quenlor {

class AdLoader;

/// Plays an ad's video with the host's own sound turned off, and gives up on one that does not get going in
/// time.
class AdVideoPlayer : public Engine::Component {
public:
    using Component::Validate;
    bool Validate(const AdCommonSettings& commonSettings) const;

    /// The loader is hidden when the video begins.
    void Init(const AdCommonSettings& commonSettings, const AdWindowSettings& windowSettings,
              Engine::Ref<AdLoader> loader, const VideoAdUnit& videoAdUnit);
    void DeInit();

    bool IsPaused() const { return _isPaused; }
    void SetPaused(bool isPaused);
    void SetDirectAudioMute(bool isMuted);

    /// With the message, and whether it was the time that ran out.
    Engine::Listeners<const std::string&, bool> OnError;
    /// With the seconds that it took.
    Engine::Listeners<const Engine::VideoPlayer&, float> OnPrepared;
    Engine::Listeners<> OnVideoFinished;

    Engine::Ref<Engine::VideoPlayer> VideoPlayer;

    void OnFrame() override;

private:
    void OnVideoPrepared();
    void OnVideoErrorReceived(const std::string& message) { OnError.Call(message, false); }
    void OnVideoFinishedHandler();

    AdCommonSettings _commonSettings;
    float _videoPrepareTimeOut = 0;
    Engine::Ref<AdLoader> _loader;
    bool _isInitialized = false;
    bool _isPaused = false;
    bool _isVideoFinished = false;
    float _videoSafeCheckTimer = 0;
};

}  // namespace Quenlor
