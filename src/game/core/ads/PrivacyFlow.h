#pragma once

#include <string>
#include <string_view>

#include "engine/tasks/Task.h"

namespace Rerorod {

/// Asks the player what ads may know, before anything is tracked. The form is the ad mediation's, and is
/// shown where the law wants it. Devices that are no phones have no ads, and are asked nothing.
struct PrivacyFlow {
    /// Opens a window, and calls the action when that has closed.
    using ShowWindow = void (*)(std::function<void()> hideAction);

    /// Runs once, at the program's start. On Apple's phones a window of the game explains the question first.
    static Engine::Task<> RunPrivacyFlow(ShowWindow showAttPreview);
    /// Lets a player who has answered think again.
    static Engine::Task<> RequestAdditionalPrivacyForm();

    /// The player lives where consent is needed.
    static bool IsGdpr();
    static bool NeedAdditionalPrivacyOptionsButton() { return IsGdpr(); }
    /// Whether the device's own question about tracking has been answered: the game does not ask it.
    static bool IsDeterminedAtt() { return false; }
    /// What is reported to those who would track the player.
    static bool IsAdTrackingAllowed();

    /// Of a row of "0" and "1": "not_available", "no_consent", "consent" or "custom".
    static std::string GetConsentResult(std::string_view consentString);
};

}  // namespace Rerorod
