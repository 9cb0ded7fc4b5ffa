#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "libs/ad_network/AdNetworkSettings.h"
#include "ql/log/LogType.h"

namespace Engine {
class AudioMixer;
class Button;
class Text;
}  // namespace Engine

namespace Quenlor {

class IAdNetwork;

/// Lets a developer try the network without the game: choose a platform of the runtime config, then fire ads
/// and purchases by hand. Its scene is "OstrelAdNetwork/ExampleScene"; nothing in the game leads there.
class AdNetworkExampleSceneHandler : public Engine::Component {
public:
    using Objects = std::vector<Engine::Ref<Engine::SceneObject>>;

    /// Required to mute sound while an ad is playing.
    Engine::Ref<Engine::AudioMixer> AudioMixer;
    AdNetworkAddresses Addresses;
    QL::LogType MinLogLevel = QL::LogType::Error;
    std::string InterstitialAdPlacementName = "test_interstitial_placement";
    std::string RewardedAdPlacementName = "test_rewarded_placement";

    Objects UninitializedPanels;
    Objects InitializedPanels;
    /// Is copied for each platform, with its label.
    Engine::Ref<Engine::Button> SelectPlatformButton;
    Engine::Ref<Engine::Text> SelectPlatformText;
    Engine::Ref<Engine::Button> InterstitialAdButton;
    Engine::Ref<Engine::Button> RewardedAdButton;
    Engine::Ref<Engine::Button> RegisterIapButton;
    Engine::Ref<Engine::Button> RegisterDlcButton;
    Engine::Ref<Engine::Button> TestModeSwitchButton;
    Engine::Ref<Engine::Button> DebugModeSwitchButton;
    Engine::Ref<Engine::Text> IsReadyToUseText;
    Engine::Ref<Engine::Text> IsTestModeEnabledText;
    Engine::Ref<Engine::Text> IsDebugModeEnabledText;

    void OnCreate() override;
    void OnStart() override;
    void OnFrame() override;
    void OnDestroy() override { _adNetwork = nullptr; }

private:
    void AddPlatformButton(const std::string& platform);
    void Initialize(const std::string& platform);
    void ShowPanels() const;
    void ShowInterstitialAd();
    void ShowRewardedAd();
    void RegisterIap();
    void RegisterDlc();
    void SwitchTestMode() { _isTestMode = !_isTestMode; }
    void SwitchDebugMode() { _isDebugMode = !_isDebugMode; }

    std::shared_ptr<IAdNetwork> _adNetwork;
    bool _isTestMode = true;
    bool _isDebugMode = false;
};

}  // namespace Quenlor
