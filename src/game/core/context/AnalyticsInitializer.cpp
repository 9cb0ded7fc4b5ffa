/*
 * Builds the crash logger, the advertising id resolver and the analytics client. What depends on
 * consent or on feature switches is passed as function pointers, so it is asked anew when needed
 * and not fixed at creation. The crash logger differs from the other two in that it must find the
 * application's log already set up as a CompositeExtendedLogger. The device's unique id goes to
 * both the crash logger and the analytics, so that records of the two can be matched.
 */
#include "game/core/context/AnalyticsInitializer.h"

#include "game/basics/Configs.h"
#include "game/core/ads/PrivacyFlow.h"
#include "game/core/analytics/CustomCrashlyticsLogger.h"
#include "game/core/analytics/FirebaseController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/UserProperties.h"
#include "game/core/context/CompositeExtendedLogger.h"
#include "game/core/context/LogInitializer.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "libs/analytics/AdvertisingIdResolver.h"
#include "libs/analytics/CustomAnalyticsSettings.h"
#include "ql/core/EngineContext.h"
#include "ql/core/PlatformDetector.h"
#include "ql/log/LogTag.h"

namespace Rerorod {

/// Until there is a game state to ask it is on.
static bool IsCustomAnalyticsEnabled() {
    const GameState* state = GameState::Find();
    const DefsController* defs = state ? state->DefsController : nullptr;
    // Also on while a state exists but has no DefsController yet; the feature switch counts only
    // once it can be read.
    return !defs || defs->FeaturesInfo()->CustomAnalytics;
}

/// Events wait for the answer as they wait for a connection.
static Engine::NetworkReachability ReachabilityAfterConsent() {
    // Before consent the real connection is not even looked at; afterwards the device's own answer
    // is passed through unchanged.
    return PrivacyFlow::IsSettled() ? Engine::Device::Shared().Reachability()
                                    : Engine::NetworkReachability::NotReachable;
}

/// "Android_GP"
static std::string DevicePlatformName() {
    if (Configs::IsIos()) return "IOS_AS";
    if (Configs::IsAndroid()) return "Android_GP";
    if (Configs::IsOSX()) return "MacOS_GP";
    // UWP and ordinary Windows share one name. A platform that matches none of the tests ends up
    // as "Unknown_GP".
    const bool isWindows =
        Configs::IsUWP() || QL::PlatformDetector::GetPlatform() == Engine::Platform::Windows;
    return isWindows ? "Win_GP" : "Unknown_GP";
}

std::shared_ptr<CustomCrashlyticsLogger> AnalyticsInitializer::CreateCrashlyticsLogger() {
    // The cast gives null both when there is no logger and when it is of another class; either way
    // no crash logger is added.
    auto* loggers = dynamic_cast<CompositeExtendedLogger*>(QL::ProjectContextResolver::Logger().get());
    if (!loggers) return nullptr;
    // Has to come before the lookup below, which finds the crash logger only after it has been
    // added to the list.
    FirebaseController::Instance().AddCrashlyticsToLogger(*loggers);
    const auto logger = loggers->TryGetLogger<CustomCrashlyticsLogger>();
    // The lookup may still find nothing, in which case null is returned to the caller.
    if (logger) logger->SetUserId(Engine::Device::Shared().UniqueId());
    return logger;
}

std::unique_ptr<QL::AdvertisingIdResolver> AnalyticsInitializer::CreateAdvertisingIdResolver() {
    return std::make_unique<QL::AdvertisingIdResolver>(QL::AdvertisingIdResolverSettings{
        .IsTrackingEnabled = &PrivacyFlow::IsAdTrackingAllowed,
        .LogCallback = LogInitializer::LogCallback(QL::LogTag::Analytics),
        .LogFormatCallback = LogInitializer::LogFormatCallback(QL::LogTag::Analytics),
        .LogExceptionCallback = LogInitializer::LogExceptionCallback()});
}

std::unique_ptr<GameAnalytics> AnalyticsInitializer::CreateGameAnalytics() {
    const ConfigSettings& build = Configs::Current();
    // The settings name the functions without calling them, so creating the client reads neither
    // the feature switches nor the consent.
    auto analytics = std::make_unique<GameAnalytics>(QL::CustomAnalyticsSettings{
        .Context = &QL::EngineContext::Instance().Owner(),
        .Store = QL::StoreDetector::CurrentStore(),
        .Endpoint = build.CustomAnalyticsEndpoint,
        .AppId = build.CustomAnalyticsAppId,
        .ApiKey = build.CustomAnalyticsApiKey,
        .AppVersion = OrvantaContext::Version().ClientShortVerString(),
        .IsEnabled = &IsCustomAnalyticsEnabled,
        .LogCallback = LogInitializer::LogCallback(QL::LogTag::Analytics),
        .LogFormatCallback = LogInitializer::LogFormatCallback(QL::LogTag::Analytics),
        .LogExceptionCallback = LogInitializer::LogExceptionCallback(),
        .InternetReachabilityCallback = &ReachabilityAfterConsent});
    analytics->Amplitude.SetCrashlyticsId(Engine::Device::Shared().UniqueId());
    analytics->Amplitude.SetUserProperty(UserProperties::DevicePlatform, DevicePlatformName());
    return analytics;
}

}  // namespace Rerorod
