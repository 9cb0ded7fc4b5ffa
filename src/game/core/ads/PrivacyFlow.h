#pragma once

#include <string>
#include <string_view>

#include "engine/tasks/Task.h"

namespace QL {
struct AppsFlyerExternalStartData;
}

namespace Rerorod {

/// Asks the player what ads may know, before anything is tracked. The form is the ad mediation's, and is
/// shown where the law wants it. Devices that are no phones have no ads, and are asked nothing.
struct PrivacyFlow {
    /// Opens a window, and calls the action when that has closed.
    using ShowWindow = void (*)(std::function<void()> hideAction);

    /// Runs once, at the program's start. On Apple's phones a window of the game explains the question first.
    static Engine::Task<> RunPrivacyFlow(ShowWindow showAttPreview);
    /// Lets a player who has answered think again. Whoever acts on the answer hears the new one at once.
    static Engine::Task<> RequestAdditionalPrivacyForm();

    /// The player has answered, or need not be asked. Before that no ad is fetched, and nothing about the
    /// player or the device is sent.
    static bool IsSettled();

    /// The player lives where consent is needed.
    static bool IsGdpr();
    static bool NeedAdditionalPrivacyOptionsButton() { return IsGdpr(); }
    /// Whether the device's own question about tracking has been answered: the game does not ask it.
    static bool IsDeterminedAtt() { return false; }
    /// What is reported to those who would track the player.
    static bool IsAdTrackingAllowed();
    /// What of the player's consent concerns the attribution service.
    static QL::AppsFlyerExternalStartData CreateAppsFlyerExternalStartData();
    /// Tells analytics the device's advertising id, if the player allows that.
    static void ReportAdvertisingId();

    /// Of a row of "0" and "1": "not_available", "no_consent", "consent" or "custom".
    static std::string GetConsentResult(std::string_view consentString);
};

}  // namespace Rerorod
