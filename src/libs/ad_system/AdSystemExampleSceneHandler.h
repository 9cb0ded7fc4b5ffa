#pragma once

#include <memory>
#include <string>

#include "engine/objects/Component.h"
#include "ql/log/LogType.h"

namespace Engine {
class AudioMixer;
class Button;
class Text;
}  // namespace Engine

namespace Quenlor {

class IAdSystem;
struct AdSystemSettings;

/// Shows how a host sets the ad system up, and lets a tester try it without the game: a button for each
/// kind of ad, and some lines on how things stand. Its scene is "AdSystem/ExampleScene".
class AdSystemExampleSceneHandler : public Engine::Component {
public:
    /// For the ad network, when the scene has an IAdNetworkBuilder beside this.
    std::string Platform;
    /// Empty for the library's own window.
    std::string CustomLayoutPath;
    bool UseRemoteAssets = false;
    std::string RemoteAssetUrl;
    /// Its "Volume" is turned down while a video plays.
    Engine::Ref<Engine::AudioMixer> AudioMixer;
    /// The host keeps the history, and this one throws it away.
    bool UseCustomStateMethods = false;
    QL::LogType MinLogLevel = QL::LogType::Error;

    Engine::Ref<Engine::Button> InterstitialButton;
    Engine::Ref<Engine::Button> RewardedVideoButton;
    std::string InterstitialPlacementName = "test_interstitial";
    std::string RewardedVideoPlacementName = "test_rewarded_video";

    Engine::Ref<Engine::Text> ConfigTypeText;
    Engine::Ref<Engine::Text> ConfigVersionText;
    Engine::Ref<Engine::Text> ShouldShowNextInterstitialText;
    Engine::Ref<Engine::Text> ShouldShowNextRewardedVideoText;
    Engine::Ref<Engine::Text> TotalAdInterstitialWatchedCountText;
    Engine::Ref<Engine::Text> TotalAdRewardedWatchedCountText;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override { _adSystem = nullptr; }

private:
    AdSystemSettings CreateSystemSettings() const;
    void ShowInterstitial();
    void ShowRewardedVideo();

    std::shared_ptr<IAdSystem> _adSystem;
};

}  // namespace Quenlor
