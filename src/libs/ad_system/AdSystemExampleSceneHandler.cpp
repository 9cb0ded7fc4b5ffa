#include "libs/ad_system/AdSystemExampleSceneHandler.h"

#include "engine/audio/AudioMixer.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "libs/ad_common/AdWindowManager.h"
#include "libs/ad_common/ExampleSettings.h"
#include "libs/ad_common/IAdNetworkBuilder.h"
#include "libs/ad_system/AdSystemFactory.h"
#include "libs/ad_system/DebugContainer.h"

namespace Quenlor {

DESCRIBE(AdSystemExampleSceneHandler, "Quenlor.AdSystem.Examples.AdSystemExampleSceneHandler") {
    type.base<Engine::Component>();
    type.member("Platform", &AdSystemExampleSceneHandler::Platform);
    type.member("CustomLayoutPath", &AdSystemExampleSceneHandler::CustomLayoutPath);
    type.member("UseRemoteAssets", &AdSystemExampleSceneHandler::UseRemoteAssets);
    type.member("RemoteAssetUrl", &AdSystemExampleSceneHandler::RemoteAssetUrl);
    type.member("AudioMixer", &AdSystemExampleSceneHandler::AudioMixer);
    type.member("UseCustomStateMethods", &AdSystemExampleSceneHandler::UseCustomStateMethods);
    type.member("MinLogLevel", &AdSystemExampleSceneHandler::MinLogLevel);
    type.member("InterstitialButton", &AdSystemExampleSceneHandler::InterstitialButton);
    type.member("RewardedVideoButton", &AdSystemExampleSceneHandler::RewardedVideoButton);
    type.member("InterstitialPlacementName", &AdSystemExampleSceneHandler::InterstitialPlacementName);
    type.member("RewardedVideoPlacementName", &AdSystemExampleSceneHandler::RewardedVideoPlacementName);
    type.member("ConfigTypeText", &AdSystemExampleSceneHandler::ConfigTypeText);
    type.member("ConfigVersionText", &AdSystemExampleSceneHandler::ConfigVersionText);
    type.member("ShouldShowNextInterstitialText",
                &AdSystemExampleSceneHandler::ShouldShowNextInterstitialText);
    type.member("ShouldShowNextRewardedVideoText",
                &AdSystemExampleSceneHandler::ShouldShowNextRewardedVideoText);
    type.member("TotalAdInterstitialWatchedCountText",
                &AdSystemExampleSceneHandler::TotalAdInterstitialWatchedCountText);
    type.member("TotalAdRewardedWatchedCountText",
                &AdSystemExampleSceneHandler::TotalAdRewardedWatchedCountText);
}

void AdSystemExampleSceneHandler::OnCreate() {
    InterstitialButton->Clicked.Add({this, &AdSystemExampleSceneHandler::ShowInterstitial});
    RewardedVideoButton->Clicked.Add({this, &AdSystemExampleSceneHandler::ShowRewardedVideo});
}

void AdSystemExampleSceneHandler::OnStart() {
    const AdCommonSettings commonSettings = CreateExampleSettings(AudioMixer, MinLogLevel);
    AdWindowSettings windowSettings;
    if (!CustomLayoutPath.empty()) windowSettings.AdWindowTemplatePath = CustomLayoutPath;
    const auto windowManager = AdWindowManagerFactory::Create(commonSettings, windowSettings);
    const auto builder = Owner().GetComponent<IAdNetworkBuilder>();
    const auto network =
        builder ? builder->Build(commonSettings, windowSettings, windowManager, Platform) : nullptr;
    _adSystem = AdSystemFactory::Create(commonSettings, CreateSystemSettings(), network, windowSettings,
                                        windowManager);
    _adSystem->Init();
    if (UseCustomStateMethods) _adSystem->LoadGlobalState("");
}

AdSystemSettings AdSystemExampleSceneHandler::CreateSystemSettings() const {
    AdSystemSettings settings{.IsPlayerPayerCallback = [] { return false; },
                              .TotalMoneySpentCallback = [] { return 0.f; },
                              .IsRemoteAssetDownloadEnabled = UseRemoteAssets,
                              .RemoteUrlCallback = [url = RemoteAssetUrl] { return url; }};
    if (UseCustomStateMethods) settings.SaveCallback = [](const std::string&) {};
    return settings;
}

void AdSystemExampleSceneHandler::OnFrame() {
    using Runtime::Format;
    const DebugContainer info = _adSystem->CollectDebugInfo();
    ConfigTypeText->Value = "Config type = '" + info.ConfigType + "'";
    ConfigVersionText->Value = "Config version = '" + info.ConfigVersion + "'";
    ShouldShowNextInterstitialText->Value =
        Format("ShouldShowNextInterstitial = {0}", _adSystem->ShouldShowNextInterstitial());
    ShouldShowNextRewardedVideoText->Value =
        Format("ShouldShowNextRewardedVideo = {0}", _adSystem->ShouldShowNextRewardedVideo());
    TotalAdInterstitialWatchedCountText->Value =
        Format("TotalAdInterstitialWatchedCount = {0}", _adSystem->TotalAdInterstitialWatchedCount());
    TotalAdRewardedWatchedCountText->Value =
        Format("TotalAdRewardedWatchedCount = {0}", _adSystem->TotalAdRewardedWatchedCount());
}

void AdSystemExampleSceneHandler::ShowInterstitial() {
    const bool result = _adSystem->TryShowInterstitial(InterstitialPlacementName, true, false, std::nullopt);
    Engine::Console::Log(Runtime::Format(
        "AdSystemExampleSceneHandler: Method call 'AdSystem.TryShowInterstitial' finished with result: {0}",
        result));
}

void AdSystemExampleSceneHandler::ShowRewardedVideo() {
    const bool result =
        _adSystem->TryShowRewardedVideo(RewardedVideoPlacementName, true, false, nullptr, std::nullopt);
    Engine::Console::Log(Runtime::Format(
        "AdSystemExampleSceneHandler: Method call 'AdSystem.TryShowRewardedVideo' finished with result: {0}",
        result));
}

}  // namespace Quenlor
