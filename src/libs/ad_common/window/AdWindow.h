#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"
#include "libs/ad_common/IAdWindow.h"

namespace Engine {
class AspectFitter;
class Image;
class VideoPlayer;
}  // namespace Engine

namespace Quenlor {

class AdLoader;
class AdVideoPlayer;
class AdWindowControls;

/// Shows a picture or a video over the whole game, which meanwhile hears neither taps nor the back key. It
/// turns itself to suit the screen, pauses while the player is away, and asks the ad's handler to close it
/// when the video fails.
class AdWindow : public Engine::Component, public IAdWindow {
public:
    using Component::Validate;
    bool Validate(const AdCommonSettings& commonSettings) override;
    void Init(const AdCommonSettings& commonSettings, const AdWindowSettings& windowSettings,
              const ResolutionProvider& resolutionProvider, AdUnit adUnit,
              std::shared_ptr<IAdUnitHandler> adUnitHandler, LocalizationManager& localizationManager,
              std::function<void(float seconds)> onVideoPlayerPrepared) override;
    void InitLoader(const AdCommonSettings& commonSettings,
                    LocalizationManager& localizationManager) override;
    void DeInit() override;

    Engine::Ref<Engine::Image> StaticImage;
    Engine::Ref<AdVideoPlayer> VideoPlayer;
    Engine::Ref<AdWindowControls> Controls;
    Engine::Ref<AdLoader> Loader;
    std::vector<Engine::Ref<Engine::AspectFitter>> OrientationRelatedFitters;
    bool AdjustCanvasOrientation = true;
    /// How it is laid out at present.
    bool IsPortrait = true;

    void OnPause(bool isPaused) override;
    void OnFocus(bool hasFocus) override;

private:
    void Show();
    Engine::Task<> WhileShown();
    void SetupOrientation(const Engine::Rect& resolution);
    void ShowPicture(const std::optional<StaticAdUnit>& picture);
    void TryPause(bool shouldBePaused);
    void OnClose(CloseReason reason);

    void OnVideoPrepared(const Engine::VideoPlayer& player, float seconds);
    void OnVideoErrorReceived(const std::string& error, bool isTimeoutError);
    void TryShowEndCard();

    AdCommonSettings _commonSettings;
    std::shared_ptr<const AdUnit> _adUnit;
    std::shared_ptr<IAdUnitHandler> _adUnitHandler;
    std::function<void(float)> _onVideoPlayerPrepared;
};

}  // namespace Quenlor
