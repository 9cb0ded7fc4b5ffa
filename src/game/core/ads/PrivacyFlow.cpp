#include "game/core/ads/PrivacyFlow.h"

#include "engine/objects/Console.h"
#include "engine/objects/World.h"
#include "engine/tasks/Clock.h"
#include "engine/tasks/Waits.h"
#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/state/GameState.h"
#include "libs/analytics/AdvertisingIdResolver.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "ql/core/PlatformDetector.h"
#include "ql/log/Log.h"
#include "services/Services.h"
#include "services/Sheet.h"
#include "services/ad_mediation/IAdMediation.h"
#include "services/consent/IConsent.h"

namespace Rerorod {

namespace {

/// Seconds in which a form that should be shown neither appears nor tells why.
constexpr double ConsentPatience = 10;

/// The questions of this start have been put, whatever came of them.
struct PrivacyQuestions {
    bool AreOver = false;
};

/// Nothing before the player has answered the form.
std::optional<bool> ConsentToStorage() {
    constexpr int storeAndAccessOnDevice = 1;
    return Services::Get<Services::IConsent>().GetPurposeConsentStatus(storeAndAccessOnDevice);
}

using FormAnswer = Engine::Promise<std::optional<Services::ConsentError>>;

/// Lets whoever acts on the answer hear one that comes while the game is running.
Engine::Task<> PassOn(FormAnswer answer) {
    const std::optional<Services::ConsentError> error = co_await answer;
    if (error) co_return;
    Services::Get<Services::IAdMediation>().SetHasUserConsent(PrivacyFlow::IsAdTrackingAllowed());
    if (const auto attribution = QL::AppsflyerWrapper::SafeInstance())
        attribution->SetConsent(PrivacyFlow::CreateAppsFlyerExternalStartData());
    if (PrivacyFlow::IsAdTrackingAllowed())
        PrivacyFlow::ReportAdvertisingId();
    else
        GameAnalytics::Facade().SetAdvertisingId("");
    co_await GameState::Instance().AdvertisementController->TryInitializeAdaptersAsync();
}

/// Settles the answer, and logs what went wrong.
Services::IConsent::Done Report(const FormAnswer& answer, const char* flow) {
    return [answer, flow](const std::optional<Services::ConsentError>& error) {
        if (error)
            QL::Log::TraceErrorFormat(RerorodLogTag::Ads, "{0}: error: {1} / {2}", flow, error->Code,
                                      error->Message);
        answer.Resolve(error);
    };
}

}  // namespace

Engine::Task<> PrivacyFlow::RunPrivacyFlow(ShowWindow showAttPreview) {
    if (!QL::PlatformDetector::IsMobileRuntimePlatform()) co_return;
    if (Configs::IsIos()) {
        const Engine::Promise<> closed;
        showAttPreview([closed] { closed.Resolve(); });
        co_await closed;
    }
    if (IsGdpr()) {
        // The mediation would ask by itself, but its start has a time limit, and the player's answer has
        // none.
        const FormAnswer answer;
        Services::Get<Services::IConsent>().GatherConsent(Report(answer, "RunPrivacyFlow"));
        for (double silence = 0; !answer.IsSettled() && silence < ConsentPatience;) {
            co_await Engine::NextFrame();
            if (!Services::Sheet::IsShown()) silence += Engine::Clock::Get().RealFrameTime;
        }
        if (!answer.IsSettled()) {
            QL::Log::TraceError(RerorodLogTag::Ads,
                                "The consent form does not answer. The game goes on without it.");
            PassOn(answer).Forget();
        }
    }
    Engine::World::Get().Part<PrivacyQuestions>().AreOver = true;
    co_await GameState::Instance().AdvertisementController->TryInitializeAdaptersAsync();
}

Engine::Task<> PrivacyFlow::RequestAdditionalPrivacyForm() {
    if (!QL::PlatformDetector::IsMobileRuntimePlatform()) co_return;
    const FormAnswer answer;
    Services::Get<Services::IConsent>().ShowCmpForExistingUser(
        Report(answer, "RequestAdditionalPrivacyForm"));
    co_await PassOn(answer);
}

bool PrivacyFlow::IsSettled() {
    if (IsGdpr() && !ConsentToStorage()) return false;  // the form may have failed
    const bool hasQuestions =
        QL::PlatformDetector::IsMobileRuntimePlatform() && (Configs::IsIos() || IsGdpr());
    return !hasQuestions || Engine::World::Get().Part<PrivacyQuestions>().AreOver;
}

bool PrivacyFlow::IsGdpr() {
    return QL::PlatformDetector::IsMobileRuntimePlatform() &&
           Services::Get<Services::IConsent>().IsGdprRegion();
}

bool PrivacyFlow::IsAdTrackingAllowed() {
    return !IsGdpr() || ConsentToStorage().value_or(false);
}

QL::AppsFlyerExternalStartData PrivacyFlow::CreateAppsFlyerExternalStartData() {
    if (!IsGdpr()) return {false, true, true};

    constexpr int appsflyerProviderId = 2577;
    const Services::IConsent& consent = Services::Get<Services::IConsent>();
    const std::optional<bool> vendor = consent.GetAdditionalConsentStatus(appsflyerProviderId);
    const auto purpose = [&](int id) { return consent.GetPurposeConsentStatus(id); };
    const auto text = [](std::optional<bool> status) { return !status ? "" : *status ? "True" : "False"; };
    Engine::Console::Log(
        Runtime::Format("Analytics: AppsFlyer params check. vendor consent: '{0}', purpose1: '{1}', "
                        "purpose2: '{2}', purpose3: '{3}', purpose4: '{4}')",
                        vendor ? text(vendor) : "null", text(purpose(1)), text(purpose(2)), text(purpose(3)),
                        text(purpose(4))));

    const auto allows = [&](int id) { return vendor.value_or(false) && purpose(id).value_or(false); };
    return {true, allows(1) && allows(3), allows(1) && allows(2) && allows(4)};
}

void PrivacyFlow::ReportAdvertisingId() {
    OrvantaContext::Instance().AdvertisingIdResolver->DetectAdvertisingId([](const std::string& id) {
        // An Android phone tells its id whatever the player has answered.
        if (!id.empty() && IsAdTrackingAllowed()) GameAnalytics::Facade().SetAdvertisingId(id);
    });
}

std::string PrivacyFlow::GetConsentResult(std::string_view consentString) {
    if (consentString.empty()) return "not_available";
    if (consentString.front() == '0') return "no_consent";
    return consentString.find('0') == std::string_view::npos ? "consent" : "custom";
}

}  // namespace Rerorod
