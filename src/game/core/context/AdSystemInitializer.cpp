/*
 * Assembles the ad system from settings structs whose callbacks lead back into the game. One
 * window manager is made first and goes to both the ad network and the ad system; the network is
 * then passed into the system. The callbacks look up the game state when they are called, not when
 * they are set, so assembly can run before a state exists. Of those that read the state,
 * IsAdNetworkWanted alone allows for its absence; the others need it in place by the time they
 * run.
 */
#include "game/core/context/AdSystemInitializer.h"

#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/NetUtils.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/sound/AudioSettings.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/TimeController.h"
#include "libs/ad_common/AdWindowManager.h"
#include "libs/ad_network/AdNetworkFactory.h"
#include "libs/ad_system/AdSystemFactory.h"
#include "libs/cross_promo/AppDetect.h"

namespace Rerorod {

namespace {

Quenlor::AdCommonSettings CreateAdCommonSettings() {
    // The arguments are positional: the mute callback comes first, then the plain log, the
    // formatted log and the exception log.
    return Quenlor::AdCommonSettings(
        AudioSettings::UpdateVideoAdMute, LogInitializer::LogCallback(RerorodLogTag::Ads),
        LogInitializer::LogFormatCallback(RerorodLogTag::Ads), LogInitializer::LogExceptionCallback());
}

Quenlor::AdNetworkSettings CreateAdNetworkSettings(std::shared_ptr<Quenlor::AdWindowManager> windowManager,
                                                   std::function<void(const std::string& ip)> onIpResolved) {
    const ConfigSettings& build = Configs::Current();
    // Designated initializers must keep the order in which the struct declares its fields, or the
    // code does not compile. The addresses are a plain list, so there the position alone tells one
    // from another.
    return {
        .Platform = AdSystemInitializer::Platform(),
        .Addresses = {build.AdNetworkEpomUrl, build.AdNetworkCdnUrl, build.AdNetworkIpEchoUrl,
                      build.AdNetworkIpToCountryUrl},
        .IsTestModeCallback = [] { return GameState::Instance().AdvertisementController->AdNetworkTestMode; },
        .IsDebugModeCallback =
            [] { return GameState::Instance().AdvertisementController->AdNetworkDebugMode; },
        .CustomAdWindowManager = std::move(windowManager),
        .IsAdvertisingTrackingEnabledCallback = AdSystemInitializer::IsAdTrackingEnabled,
        .IsWantedCallback = AdSystemInitializer::IsAdNetworkWanted,
        .OnIpResolved = std::move(onIpResolved),
        .SendAmplitudeEvents = false};
}

Quenlor::AdSystemSettings CreateAdSystemSettings() {
    Quenlor::AdSystemSettings settings;
    // The lambdas in this function capture nothing, so they hold no pointer that could go stale if
    // the game state is replaced.
    settings.IsPlayerPayerCallback = [] { return GameState::Instance().PurchasesController->IsPayer(); };
    settings.TotalMoneySpentCallback = [] {
        return GameState::Instance().PurchasesController->TotalMoneySpent();
    };
    settings.AmplitudeLogEventCallback = [](const std::string& name,
                                            const QL::JsonValue::Object& parameters) {
        // The parameters arrive as a JSON object, and are wrapped in a JsonValue so that
        // ToProperties can turn them into what LogEvent takes.
        GameAnalytics::Facade().LogEvent(name, QL::ToProperties(QL::JsonValue(parameters)));
    };
    settings.SetUserPropertyCallback = [](const std::string& name, const std::string& value) {
        GameAnalytics::Facade().SetUserProperty(name, value);
    };
    settings.SendInternalAdWatchEvents = true;
    settings.SendThirdPartyAdWatchEvents = true;
    settings.IsRemoteAssetDownloadEnabled = true;
    // A callback and not a fixed address, because the answer changes: empty until the privacy flow
    // is settled, the ads folder afterwards.
    settings.RemoteUrlCallback = [] {
        return PrivacyFlow::IsSettled() ? NetUtils::GetConfigsFolderUrl("ads") : std::string();
    };
    settings.GameTimeCallback = [] { return GameState::Instance().TimeController->InterpolatedTime(); };
    settings.IsFeatureEnabledCallback = [] {
        return GameState::Instance().DefsController->FeaturesInfo()->AdSystem;
    };
    settings.SaveCallback = [](const std::string& json) {
        GameState::Instance().AdvertisementController->SaveAdSystemState(json);
    };
    settings.IsAppInstalledCallback = [](const std::string& appId) {
        return QL::AppDetect::IsAppInstalled(appId);
    };
    // This asks for the feature switch alone. The network's own IsWantedCallback is stricter and
    // also waits for the privacy flow.
    settings.IsAdNetworkEnabledCallback = AdSystemInitializer::IsAdNetworkEnabled;
    return settings;
}

}  // namespace

std::shared_ptr<Quenlor::IAdSystem> AdSystemInitializer::InitAdSystem(
    std::function<void(const std::string& ip)> onIpResolved) {
    const Quenlor::AdCommonSettings commonSettings = CreateAdCommonSettings();
    // Made for the first ad: few players ever see one of these, and all would wait for it at the start.
    const Quenlor::AdWindowSettings windowSettings{.PreloadWindows = false};
    const auto windowManager = Quenlor::AdWindowManagerFactory::Create(commonSettings, windowSettings);
    // The window manager is copied here, not moved, since the last factory call needs it again.
    // The IP callback has no further use and is moved.
    const auto network = Quenlor::AdNetworkFactory::Create(
        commonSettings, CreateAdNetworkSettings(windowManager, std::move(onIpResolved)), windowSettings);
    return Quenlor::AdSystemFactory::Create(commonSettings, CreateAdSystemSettings(), network, windowSettings,
                                            windowManager);
}

std::string AdSystemInitializer::Platform() {
    // QA is tested before the platforms, so a QA build on Android answers "QA" and not
    // "GooglePlay".
    if (Configs::IsQa()) return "QA";
    if (Configs::IsAndroid()) return "GooglePlay";
    if (Configs::IsIos()) return "IOS";
    return Configs::IsUWP() ? "UWP" : "";
}

bool AdSystemInitializer::IsAdTrackingEnabled() {
    return PrivacyFlow::IsAdTrackingAllowed();
}

bool AdSystemInitializer::IsAdNetworkEnabled() {
    return GameState::Instance().DefsController->FeaturesInfo()->AdNetwork;
}

bool AdSystemInitializer::IsAdNetworkWanted() {
    // Uses Find and tests both pointers because the network may ask early. With no state, or a
    // state without its DefsController, the answer is false.
    const GameState* state = GameState::Find();
    const DefsController* defs = state ? state->DefsController : nullptr;
    // Its ads come only through the ad system.
    return defs && defs->FeaturesInfo()->AdSystem && defs->FeaturesInfo()->AdNetwork &&
           PrivacyFlow::IsSettled();
}

}  // namespace Rerorod
