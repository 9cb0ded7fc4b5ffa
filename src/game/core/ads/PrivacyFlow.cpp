#include "game/core/ads/PrivacyFlow.h"

#include "game/basics/Configs.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/ads/AdvertisementController.h"
#include "game/core/state/GameState.h"
#include "ql/core/PlatformDetector.h"
#include "ql/log/Log.h"
#include "services/Services.h"
#include "services/ad_mediation/IAdMediation.h"
#include "services/consent/IConsent.h"

namespace Rerorod {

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
        const Engine::Promise<> answered;
        Services::Get<Services::IConsent>().GatherConsent([answered](const auto&) { answered.Resolve(); });
        co_await answered;
    }
    co_await GameState::Instance().AdvertisementController->TryInitializeAdaptersAsync();
}

Engine::Task<> PrivacyFlow::RequestAdditionalPrivacyForm() {
    if (!QL::PlatformDetector::IsMobileRuntimePlatform()) co_return;
    const Engine::Promise<std::optional<Services::ConsentError>> answer;
    Services::Get<Services::IConsent>().ShowCmpForExistingUser(
        [answer](const auto& error) { answer.Resolve(error); });
    const std::optional<Services::ConsentError> error = co_await answer;
    if (error)
        QL::Log::TraceErrorFormat(RerorodLogTag::Ads, "RequestAdditionalPrivacyForm: error: {0} / {1}",
                                  error->Code, error->Message);
    else
        Services::Get<Services::IAdMediation>().SetHasUserConsent(IsAdTrackingAllowed());
}

bool PrivacyFlow::IsGdpr() {
    return QL::PlatformDetector::IsMobileRuntimePlatform() &&
           Services::Get<Services::IConsent>().IsGdprRegion();
}

bool PrivacyFlow::IsAdTrackingAllowed() {
    constexpr int storeAndAccessOnDevice = 1;
    return !IsGdpr() || Services::Get<Services::IConsent>()
                            .GetPurposeConsentStatus(storeAndAccessOnDevice)
                            .value_or(false);
}

std::string PrivacyFlow::GetConsentResult(std::string_view consentString) {
    if (consentString.empty()) return "not_available";
    if (consentString.front() == '0') return "no_consent";
    return consentString.find('0') == std::string_view::npos ? "consent" : "custom";
}

}  // namespace Rerorod
