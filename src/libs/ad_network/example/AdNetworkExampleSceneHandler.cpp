/*
 * Drives the example scene: a choice of platform first, then buttons that call the network by
 * hand. OnCreate wires the fixed buttons, and OnStart makes one button per platform from the
 * config. A click on one of them runs Initialize, which creates _adNetwork, the shared state on
 * which the panels, the texts and the ad handlers depend. OnFrame shows the current state as text.
 * The test and debug flags are switched here and read by the network through callbacks.
 */
#include "libs/ad_network/example/AdNetworkExampleSceneHandler.h"

#include "engine/audio/AudioMixer.h"
#include "engine/files/Resources.h"
#include "engine/objects/Console.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/Button.h"
#include "libs/ad_common/ExampleSettings.h"
#include "libs/ad_network/AdNetworkFactory.h"
#include "libs/ad_network/DescribeRecord.h"
#include "libs/ad_network/Json.h"
#include "libs/ad_network/config/AppConfigProvider.h"

namespace Quenlor {

using Runtime::Format;

DESCRIBE_RECORD(AdNetworkAddresses, "Init", Epom, Cdn, IpEcho, IpToCountry, ExchangeEurope, ExchangeAmerica,
                ExchangeAsia)

DESCRIBE(AdNetworkExampleSceneHandler, "Quenlor.OstrelAdNetwork.Examples.AdNetworkExampleSceneHandler") {
    using Handler = AdNetworkExampleSceneHandler;
    type.base<Engine::Component>();
    // The quoted names are separate from the C++ ones, so renaming a field alone leaves its
    // described name as it was.
    type.member("AudioMixer", &Handler::AudioMixer);
    type.member("Addresses", &Handler::Addresses);
    type.member("MinLogLevel", &Handler::MinLogLevel);
    type.member("InterstitialAdPlacementName", &Handler::InterstitialAdPlacementName);
    type.member("RewardedAdPlacementName", &Handler::RewardedAdPlacementName);
    type.member("UninitializedPanels", &Handler::UninitializedPanels);
    type.member("InitializedPanels", &Handler::InitializedPanels);
    type.member("SelectPlatformButton", &Handler::SelectPlatformButton);
    type.member("SelectPlatformText", &Handler::SelectPlatformText);
    type.member("InterstitialAdButton", &Handler::InterstitialAdButton);
    type.member("RewardedAdButton", &Handler::RewardedAdButton);
    type.member("RegisterIapButton", &Handler::RegisterIapButton);
    type.member("RegisterDlcButton", &Handler::RegisterDlcButton);
    type.member("TestModeSwitchButton", &Handler::TestModeSwitchButton);
    type.member("DebugModeSwitchButton", &Handler::DebugModeSwitchButton);
    type.member("IsReadyToUseText", &Handler::IsReadyToUseText);
    type.member("IsTestModeEnabledText", &Handler::IsTestModeEnabledText);
    type.member("IsDebugModeEnabledText", &Handler::IsDebugModeEnabledText);
}

static Ostrel::RuntimeConfig::Platforms LoadPlatforms() {
    const char* path = Ostrel::AppConfigProvider::RuntimeConfigPath;
    const std::optional<std::string> json = Engine::Resources::Shared().Text(path);
    if (!json) Engine::Console::Error(Format("You need to add config at 'Resources/{0}.json'", path));
    // A missing file is reported and then read as '{}', so it takes the same way as a config
    // without apps and gives no platforms.
    const auto config = Ostrel::ReadJson<Ostrel::RuntimeConfig>(json.value_or("{}"));
    return config && config->Apps ? *config->Apps : Ostrel::RuntimeConfig::Platforms();
}

void AdNetworkExampleSceneHandler::OnCreate() {
    using Handler = AdNetworkExampleSceneHandler;
    // The ad and purchase handlers use _adNetwork without a test, so their buttons belong in
    // InitializedPanels, which are shown only once it exists.
    InterstitialAdButton->Clicked.Add({this, &Handler::ShowInterstitialAd});
    RewardedAdButton->Clicked.Add({this, &Handler::ShowRewardedAd});
    RegisterIapButton->Clicked.Add({this, &Handler::RegisterIap});
    RegisterDlcButton->Clicked.Add({this, &Handler::RegisterDlc});
    TestModeSwitchButton->Clicked.Add({this, &Handler::SwitchTestMode});
    DebugModeSwitchButton->Clicked.Add({this, &Handler::SwitchDebugMode});
    ShowPanels();
}

void AdNetworkExampleSceneHandler::OnStart() {
    // The empty name comes first and gives a choice that is there even when the config lists no
    // platform.
    AddPlatformButton("");
    for (const auto& [platform, app] : LoadPlatforms()) AddPlatformButton(platform);
    // The model is hidden last: the copies are made while it is still active.
    SelectPlatformButton->Owner().SetActive(false);
}

void AdNetworkExampleSceneHandler::AddPlatformButton(const std::string& platform) {
    Engine::SceneObject& model = SelectPlatformButton->Owner();
    // The label is set on the model before the copy is made, so each copy carries the text of its
    // own platform.
    SelectPlatformText->Value = platform.empty() ? "no platform" : platform;
    // The name is captured by value, as the click comes after the config it was read from is gone.
    model.Copy(model.Parent())
        ->GetComponent<Engine::Button>()
        ->Clicked.Add({this, "choose", [this, platform] { Initialize(platform); }});
}

void AdNetworkExampleSceneHandler::Initialize(const std::string& platform) {
    // The flags are read when the network asks, so a later switch needs no new network. The
    // callbacks hold this, and OnDestroy drops the network.
    _adNetwork = AdNetworkFactory::Create(CreateExampleSettings(AudioMixer, MinLogLevel),
                                          {.Platform = platform,
                                           .Addresses = Addresses,
                                           .IsTestModeCallback = [this] { return _isTestMode; },
                                           .IsDebugModeCallback = [this] { return _isDebugMode; }},
                                          {});
    ShowPanels();
}

void AdNetworkExampleSceneHandler::ShowPanels() const {
    for (const auto& panel : UninitializedPanels) panel->SetActive(_adNetwork == nullptr);
    for (const auto& panel : InitializedPanels) panel->SetActive(_adNetwork != nullptr);
}

void AdNetworkExampleSceneHandler::OnFrame() {
    // Before a platform is chosen there is nothing to ask, and the texts stay as they are.
    if (!_adNetwork) return;
    IsReadyToUseText->Value = Format("IsReadyToUse = {0}", _adNetwork->IsReadyToUse());
    IsTestModeEnabledText->Value = Format("TestMode = {0}", _isTestMode);
    IsDebugModeEnabledText->Value = Format("DebugMode = {0}", _isDebugMode);
}

void AdNetworkExampleSceneHandler::ShowInterstitialAd() {
    // The callback captures nothing, so it does not depend on this component still being there
    // when the ad ends.
    _adNetwork->ShowInterstitialAd(InterstitialAdPlacementName, [](CloseReason reason, const AdData&) {
        Engine::Console::Log(
            Format("AdNetwork.ShowInterstitialAd() finished with close reason '{0}'", reason));
    });
}

void AdNetworkExampleSceneHandler::ShowRewardedAd() {
    _adNetwork->ShowRewardedAd(RewardedAdPlacementName, [](CloseReason reason, const AdData&) {
        // Only Completed counts as a reward; any other close reason is logged as without one.
        Engine::Console::Log(
            Format("AdNetwork.ShowRewardedAd() finished with close reason '{0}' (with reward? {1})", reason,
                   reason == CloseReason::Completed));
    });
}

void AdNetworkExampleSceneHandler::RegisterIap() {
    _adNetwork->RegisterIAP(0);
}

void AdNetworkExampleSceneHandler::RegisterDlc() {
    _adNetwork->RegisterDLC("test_dlc");
}

}  // namespace Quenlor
