#pragma once

#include <optional>

#include "engine/objects/Component.h"
#include "libs/ad_common/AdCommonSettings.h"
#include "libs/ad_common/IAdUnitHandler.h"

namespace Engine {
class Button;
class Image;
class Text;
class VideoPlayer;
}  // namespace Engine

namespace Quenlor {

class AdVideoPlayer;
class AdWindowPopup;
class LocalizationManager;

/// What lies over an ad: the countdown that turns into the close button, the switch for a video's sound, and
/// the popup that comes after a while. The countdown is as long as the ad's handler says, or else as the
/// video, but no longer than a minute, and stands still while the player is away.
class AdWindowControls : public Engine::Component {
public:
    // Seconds
    static constexpr float DefaultPopupTimer = 5;
    /// After these any ad can be closed.
    static constexpr float LongestWait = 60;

    using Component::Validate;
    bool Validate(const AdCommonSettings& commonSettings) const;

    void Init(const AdCommonSettings& commonSettings, std::shared_ptr<const AdUnit> adUnit,
              std::shared_ptr<IAdUnitHandler> adUnitHandler, LocalizationManager& localizationManager);
    void DeInit();
    void SetupPopupForDifferentOrientation(bool isPortrait);
    void SetPaused(bool isPaused);

    Engine::Ref<Engine::Button> CloseAdButton;
    /// Covers the whole ad.
    Engine::Ref<Engine::Button> ConsumeAdButton;
    Engine::Ref<Engine::Button> DisableSoundButton;
    Engine::Ref<Engine::Button> EnableSoundButton;
    Engine::Ref<Engine::Image> ProgressImage;
    Engine::Ref<Engine::Text> ProgressText;
    Engine::Ref<Quenlor::AdVideoPlayer> AdVideoPlayer;
    Engine::Ref<AdWindowPopup> LandscapeAdPopup;
    Engine::Ref<AdWindowPopup> PortraitAdPopup;
    /// The one of the two that is in use.
    Engine::Ref<AdWindowPopup> AdPopup;

    void OnCreate() override;
    void OnFrame() override;

private:
    float TakePauseAwareUnscaledDeltaTime();
    void StartCountdown(float seconds);
    void UpdateCountdown(float passed);
    void ShowCloseButton(bool isShown);
    void UpdatePopup(float passed);

    void OnVideoPlayerPrepared(const Engine::VideoPlayer& player, float seconds);
    void OnVideoFinished();
    void ChangeVideoSound(bool isEnabled);
    void OpenAdUrl();
    void OnClose(CloseReason reason);

    AdCommonSettings _commonSettings;
    std::shared_ptr<const AdUnit> _adUnit;
    std::shared_ptr<IAdUnitHandler> _adUnitHandler;
    bool _isClosableByBackButton = false;
    std::optional<float> _closeAdButtonShowDelay;  // nothing while the video's length is not known
    float _closeAdButtonShowTimer = 0;
    bool _countsVideo = false;
    float _popupShowTimer = 0;
    bool _isPaused = false;
    bool _shouldSkipNextDeltaTime = false;
};

}  // namespace Quenlor
