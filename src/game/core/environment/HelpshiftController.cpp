/*
 * Connects the game with the support desk, either through the SDK's own screens or through a web
 * page. PostLoad installs the desk once and publishes its pointer, on which the other calls
 * depend; without it they do nothing, unless the web page serves instead. Screens opened from here
 * carry a config built afresh from the player's current data. An event from the desk leads back
 * into the game state and starts an upload.
 */
#include "game/core/environment/HelpshiftController.h"

#include "game/basics/Configs.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/account/CloudController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/environment/VersionController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/state/GameState.h"
#include "libs/analytics/client/CustomAnalytics.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "ql/core/PlatformDetector.h"
#include "ql/log/Log.h"
#include "services/Services.h"
#include "services/support_desk/ISupportDesk.h"

namespace Rerorod {

namespace {

using Services::ISupportDesk;

/// The desk is installed once in a run, however often the controller is replaced.
struct InstalledDesk : QL::SingleInstance<InstalledDesk> {
    // Borrowed from Services, not owned. It stays null until the installation has gone through.
    ISupportDesk* Desk = nullptr;
};

/// Null when none is installed.
ISupportDesk* Desk() {
    return InstalledDesk::Instance().Desk;
}

// Both conditions count: a phone uses the SDK even if a page is set, and a desktop build without a
// page has no web support.
bool UsesWebPage() {
    return !QL::PlatformDetector::IsMobileRuntimePlatform() &&
           !Configs::Current().HelpshiftDesktopUrl.empty();
}

// Takes the screen as a member pointer, so that FAQ and conversation share one choice. The web
// page goes first and ignores the config; with neither page nor desk the call has no effect.
void Show(void (ISupportDesk::*screen)(const QL::JsonValue&), const QL::JsonValue& config) {
    if (UsesWebPage())
        Engine::Device::Shared().OpenUrl(Configs::Current().HelpshiftDesktopUrl);
    else if (Desk())
        (Desk()->*screen)(config);
}

void HandleHelpshiftEvent(const std::string& eventName) {
    if (eventName != "conversationStart") return;
    GameState& state = GameState::Instance();
    // Set before saving, so that the state which goes up already holds the override.
    state.CloudController->SetAnonymousStateUploadOverrideEnabled(true);
    state.SaveAndUpload(true);
}

const char* StoreName() {
    if (Configs::IsIos()) return "App Store";
    if (Configs::IsUWP()) return "Microsoft Store";
    // Google Play is also the answer for platforms that none of the checks name.
    return Configs::IsAmazon() ? "Amazon" : "Google Play";
}

}  // namespace

void HelpshiftController::PostLoad() {
    StateController::PostLoad();
    // Runs after every load, but a desk that is already there must not be installed again.
    if (Desk() || UsesWebPage()) return;
    ISupportDesk& desk = Services::Get<ISupportDesk>();
    if (!desk.HasInstance()) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Make<HelpshiftException>(
                                    "HelpshiftX SDK is available but instance is null"),
                                true);
        // Desk stays null, so IsActive reports false on phones and the next load tries again.
        return;
    }
    desk.Install(Configs::Current().HelpshiftAppId, Configs::Current().HelpshiftDomainName,
                 {{"enableInAppNotification", "yes"}, {"enableLogging", "yes"}});
    desk.SetEventsListener(&HandleHelpshiftEvent);
    // Published last, once the desk is installed and its listener set.
    InstalledDesk::Instance().Desk = &desk;
}

void HelpshiftController::Reset() {
    StateController::Reset();
    // Logs the player out but keeps the desk installed, so the next PostLoad has nothing to set
    // up.
    if (Desk()) Desk()->Logout();
}

bool HelpshiftController::IsActive() const {
    return Desk() || UsesWebPage();
}

void HelpshiftController::ShowFaq() {
    Show(&ISupportDesk::ShowFaq, CreateIssueConfig());
}

void HelpshiftController::ShowConversation(const QL::JsonValue& conversationConfig) {
    Show(&ISupportDesk::ShowConversation, conversationConfig);
}

void HelpshiftController::ShowDefaultConversation() {
    ShowConversation(CreateIssueConfig());
}

void HelpshiftController::ShowReviewConversation() {
    QL::JsonValue config = CreateIssueConfig();
    // Added beside customIssueFields, not inside it, and only to this call's own config.
    config.AsDict()->Add("tags", QL::JsonValue::List{"feedback_button"});
    ShowConversation(config);
}

void HelpshiftController::RegisterPushToken(const std::string& token) {
    // Without a desk the token is dropped, not kept for later, so a caller has to pass it again
    // after installation.
    if (Desk()) Desk()->RegisterPushToken(token);
}

void HelpshiftController::HandlePushNotification(const QL::TextMap& hsPushData) {
    if (Desk()) Desk()->HandlePush(hsPushData);
}

// Gathers what the desk should know about the player. Every field becomes an object of type and
// value, with the value as text whatever its type: for a player in Germany the country entry is
// {"type": "singleline", "value": "DE"}.
QL::JsonValue HelpshiftController::CreateIssueConfig() const {
    std::vector<std::string> tests;
    for (const auto& [test, group] : Owner.AbTestController->ActiveTests())
        tests.push_back(Runtime::Format("group '{0}' name '{1}'", test, group));

    QL::JsonValue::Object fields;
    const auto add = [&](const char* name, const char* type, const QL::AnalyticsValue& value) {
        fields.Add(name, QL::JsonValue::Object{{"type", type}, {"value", value.Text}});
    };
    add("paid", "boolean", Owner.PurchasesController->IsPayer());
    add("total_spent", "number", Owner.PurchasesController->TotalMoneySpent());
    add("system_total_ram", "number", Engine::Device::Shared().MemoryMb);
    // Empty while the country is not known; the field is sent all the same.
    add("country", "singleline", Owner.GeoInformationController->UserCountryCode());
    add("a_b_tests", "multiline", Runtime::Join(", ", tests));
    add("build_version", "singleline", OrvantaContext::Version().ClientVerString());
    add("config_version", "singleline", Owner.VersionController->Version());
    add("apps_list", "dropdown", Configs::Current().HelpshiftAppLabel);
    // Whatever is neither Android nor iOS counts as PC.
    add("os_list", "dropdown", Configs::IsAndroid() ? "Android" : Configs::IsIos() ? "iOS" : "PC");
    add("id", "singleline", QL::BrainCloudAuthService::ProfileId());
    add("store_name", "dropdown", StoreName());
    add("analytics_id", "singleline", GameAnalytics::Facade().CustomAnalytics->UserId());
    return QL::JsonValue::Object{{"customIssueFields", std::move(fields)}};
}

}  // namespace Rerorod
