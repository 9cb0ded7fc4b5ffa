/*
 * Keeps the player's country in the saved state and decides which answers may replace it. A load
 * announces the saved country, then starts both detectors side by side; each answer passes through
 * Accept to TrySetCountryCode, which checks its form and the rank of its source. One cancellation
 * source covers both requests, and starting anew or resetting cancels it.
 */
#include "game/core/environment/GeoInformationController.h"

#include <algorithm>

#include "game/basics/TaskUtils.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/UserProperties.h"
#include "game/core/environment/CountryDetectors.h"
#include "game/core/environment/GeoTierInfo.h"
#include "game/core/state/GameState.h"

namespace Rerorod {

static bool IsCountryCode(const std::string& text) {
    return text.size() == 2 && std::ranges::all_of(text, [](char c) { return c >= 'A' && c <= 'Z'; });
}

bool GeoInformationController::IsUserCountryInCurrentLimitations(std::string_view countryCodes) const {
    if (countryCodes.empty()) return true;
    // Comes after the check for an empty list: an unknown country passes that one, but fails even
    // "!US".
    if (!HasUserCode()) return false;

    const std::string code = UserCountryCode();
    const std::string_view tier = GeoTierInfo::TierOf(code);
    bool hasInclusions = false;
    bool isIncluded = false;
    for (const std::string& item : Runtime::Split(countryCodes, ",")) {
        if (item.starts_with('!')) {
            // The tier must not be empty here, since any text ends with an empty string and the
            // first exclusion would then hit a country in no tier. With "tier1,BR,!US", DE is
            // included by its tier, while US matches tier1 too but is turned away by "!US".
            if (item.ends_with(code) || (!tier.empty() && item.ends_with(tier))) return false;
        } else {
            hasInclusions = true;
            isIncluded |= item == code || (!tier.empty() && item == tier);
        }
    }
    // A list with exclusions alone admits the rest: "!US" lets JP in, "BR,!US" does not.
    return isIncluded || !hasInclusions;
}

void GeoInformationController::TrySetCountryCode(const std::string& code, UserCountrySource source) {
    // An equal source may replace its own earlier answer. After FromStoreInfo (1), FromWebInfo (2)
    // is refused, as 1 < 2.
    if (!IsCountryCode(code) || (HasUserCode() && Source() < source)) return;
    // Set before the code, so that listeners to the change see the matching source.
    _localState->CountrySource = source;
    SetUserCountryCode(code);
    GameAnalytics::Facade().SetUserProperty(UserProperties::InGameCountryCode, code);
    Owner.Save(false);
}

void GeoInformationController::ClearCountryCode() {
    _localState->CountrySource = UserCountrySource::None;
    SetUserCountryCode({});
}

void GeoInformationController::SetUserCountryCode(const std::string& code) {
    if (code == UserCountryCode()) return;
    _localState->UserCountryCode = code;
    OnUserCountryCodeChanged.Fire();
}

void GeoInformationController::RequestUserCountryCodeFromExternalSources() {
    CancelAllRequests();
    const Engine::CancellationToken token = _cancellation.emplace().Token();
    Accept(IpCountryDetector::RequestCountryCode(token), UserCountrySource::FromWebInfo, token).Forget();
    Accept(StoreCountryDetector::Instance().RequestCountryCode(token), UserCountrySource::FromStoreInfo,
           token)
        .Forget();
}

Engine::Task<void> GeoInformationController::Accept(Engine::Task<std::string> detection,
                                                    UserCountrySource source,
                                                    Engine::CancellationToken cancellation) {
    const std::string code = co_await TaskUtils::SafeInvoke(detection);
    // Checked again after the wait: the store detector returns a remembered country even when the
    // token is cancelled.
    if (!cancellation.IsCancelled()) TrySetCountryCode(code, source);
}

void GeoInformationController::CancelAllRequests() {
    if (_cancellation) _cancellation->Cancel();
    _cancellation.reset();
}

void GeoInformationController::PostLoad() {
    StateController::PostLoad();
    if (HasUserCode()) {
        // Loading fills the state without SetUserCountryCode, so listeners have to be told here.
        OnUserCountryCodeChanged.Fire();
        GameAnalytics::Facade().SetUserProperty(UserProperties::InGameCountryCode, UserCountryCode());
    }
    RequestUserCountryCodeFromExternalSources();
}

void GeoInformationController::Reset() {
    CancelAllRequests();
    StateController::Reset();
}

}  // namespace Rerorod
