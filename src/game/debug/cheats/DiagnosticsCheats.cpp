/*
 * Fills the debug menu's rows for logging, A/B tests, analytics and the player's country. The
 * constructors add the rows, and the rows reach the game's controllers through State() or the
 * shared analytics facade. A row that is given a function asks for its value when that function
 * runs, while a row that is given a text keeps what was true when it was built. The A/B test group
 * also listens for a change of variant and then builds its rows anew, so it has to be unsubscribed
 * before it goes.
 */
#include "game/debug/cheats/DiagnosticsCheats.h"

#include "engine/device/Device.h"
#include "game/basics/CustomCrashlyticsHelper.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/abtests/AbTestConfigSelectionController.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/abtests/PartialConfigRolloutController.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/environment/GeoInformationController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/events/ServiceEvents.h"
#include "libs/analytics/client/CustomAnalytics.h"
#include "ql/core/EventManager.h"
#include "ql/core/Log.h"
#include "ql/core/LogUtility.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

using QL::LogType;
using QL::LogUtility;
using Runtime::Format;

// Adds to the active tags and leaves the types alone, so LogAll and LogOnlyErrors can share it and
// choose their types afterwards.
static void ActivateAllLogTags() {
    for (const int32_t tag : LogUtility::GetAllTags()) LogUtility::ActiveTags().Add(tag);
}

LogsCheatSubGroup::LogsCheatSubGroup() {
    // Being constexpr, it can be used in the lambdas below without a capture.
    constexpr int32_t sales = RerorodLogTag::SalesManagement;
    AddButton("Log All", LogAll);
    AddButton([] { return LogUtility::IsTagRequired(sales) ? "Disable sales logs" : "Enable sales logs"; },
              [] { SwitchLog(sales); });
    // The starting text is read once, here; the setter writes straight into the sales controller,
    // so the lower bound of 1 belongs to this field and not to LinesPerMessage itself.
    AddIntegerField(
        "set max sales in message", {1, 1000},
        [](int32_t lines) { State().PurchasesController->SalesSubController->LinesPerMessage = lines; },
        std::to_string(State().PurchasesController->SalesSubController->LinesPerMessage));
    AddButton("Disable all logs", DisableAllLogs);
    AddButton("Log Only Errors", LogOnlyErrors);
    AddButton("Force Crash", CustomCrashlyticsHelper::ForceCrash);
    AddButton("Log Non-fatal", [] {
        // The exception is made and handed to the log without being thrown, so the game goes on
        // after the press.
        QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::Exception>("Test Non-fatal exception"),
                                true);
    });
}

void LogsCheatSubGroup::LogAll() {
    ActivateAllLogTags();
    for (const LogType type : LogUtility::GetAllTypes()) LogUtility::ActiveTypes().Add(type);
}

void LogsCheatSubGroup::LogOnlyErrors() {
    ActivateAllLogTags();
    // Set names the whole list, where LogAll adds to it. LogType::Log is left out, so plain
    // messages stop even if LogAll let them through before.
    LogUtility::ActiveTypes().Set({LogType::Warning, LogType::Error, LogType::Exception, LogType::Assert});
}

// Takes away the plain messages and the tags. The types for warnings, errors, exceptions and
// asserts stay as they were.
void LogsCheatSubGroup::DisableAllLogs() {
    LogUtility::ActiveTypes().Remove(LogType::Log);
    LogUtility::ActiveTags().Clear();
}

// Flips one tag. The Log type is added in both directions, so switching a tag off leaves plain
// messages on for the other active tags.
void LogsCheatSubGroup::SwitchLog(int32_t tag) {
    LogUtility::ActiveTypes().Add(LogType::Log);
    if (LogUtility::IsTagRequired(tag))
        LogUtility::ActiveTags().Remove(tag);
    else
        LogUtility::ActiveTags().Add(tag);
}

// Goes further than switching the sales tag off with SwitchLog: the Log type goes too, which
// silences plain messages of other tags as well.
void LogsCheatSubGroup::StopLogFullSales() {
    LogUtility::ActiveTypes().Remove(LogType::Log);
    LogUtility::ActiveTags().Remove(RerorodLogTag::SalesManagement);
}

AbTestCheatsSubGroup::AbTestCheatsSubGroup() {
    RefreshAbTestCheats();
    // Deinit has to name the same object and method to undo this.
    QL::EventManager::Subscribe<AbTestChangedVariant>(this, {this, &AbTestCheatsSubGroup::OnVariantChanged});
}

// The destructor calls this too, so it may run twice on one object, and both steps have to bear a
// repeat.
void AbTestCheatsSubGroup::Deinit() {
    CheatsGroup::Deinit();
    QL::EventManager::Unsubscribe<AbTestChangedVariant>({this, &AbTestCheatsSubGroup::OnVariantChanged});
}

void AbTestCheatsSubGroup::RefreshAbTestCheats() {
    const PartialConfigRolloutController& rollout = *State().PartialConfigRolloutController;
    // This also runs on a change of variant; without the clearing, the new rows would pile up
    // below the old ones.
    ChildElements.clear();
    AddLabel(VariantsReport);
    AddLabel([] { return "ua campaign: " + State().AbTestConfigSelectionController->UaCampaign(); });
    AddLabel([] { return "Payer info: " + State().AbTestConfigSelectionController->GetDebugInfo(); });
    AddTextField("Set ua campaign", [](const std::string& name) {
        State().AbTestConfigSelectionController->OverrideUaCampaign(name);
    });
    // This text and the next are made now, so a press on "Force recheck rollout" does not alter
    // them until the rows are built again.
    AddLabel("Partial rollout debug info:\n " + rollout.GetPartialRolloutDebugInfo());
    AddLabel(Format("Is partial rollout used: {0}", rollout.IsPartialRolloutEnabled()));
    AddButton("Force recheck rollout", [] { State().PartialConfigRolloutController->IsDeviceInRollout(); });
    for (const auto& [test, group] : State().AbTestController->ActiveTests()) AddActiveTest(test, group);
}

void AbTestCheatsSubGroup::AddActiveTest(const std::string& test, const std::string& currentGroup) {
    const std::vector<std::string> groups = State().AbTestController->GetTestGroups(test);
    AddLabel(Format("{0}. available groups: {1}", test, groups.size()));
    // A test without groups keeps its label, which then says 0, but gets no choice.
    if (groups.empty()) return;
    // The lambda copies the test's name, because the reference may be gone by the time a group is
    // picked. The game is saved if the controller accepts the change, and not otherwise.
    AddChoice(groups, currentGroup, 2, [test](const std::string& group) {
        if (State().AbTestController->Cheat_TryChangeActiveTestGroup(test, group)) State().Save(false);
    });
}

std::string AbTestCheatsSubGroup::VariantsReport() {
    const auto orDash = [](const std::string& text) { return text.empty() ? "-" : text; };
    const AbTestController& tests = *State().AbTestController;
    return Format("<b>Tests config variant:</b> {0}\n<b>ConfigVariants:</b> {1}\n<b>ActiveTest:</b> {2}\n",
                  tests.AfCampaignTestConfigVariant(), orDash(tests.ConfigVariants()),
                  orDash(Runtime::Join("\n", tests.ActiveTestNames())));
}

/// What the analytics client says, for a label.
static std::string WarpParam(std::string (*ask)(const QL::CustomAnalytics& client)) {
    // The client may be missing. Then "ask" is not called, which is why the functions passed in
    // can take a reference and need no check of their own.
    const auto& client = GameAnalytics::Facade().CustomAnalytics;
    return client ? ask(*client) : "N/A";
}

CustomAnalyticsCheatsGroup::CustomAnalyticsCheatsGroup() {
    using Client = const QL::CustomAnalytics&;
    AddLabel(
        [] { return Format("Is enabled {0}", State().DefsController->FeaturesInfo()->CustomAnalytics); });
    AddButton(
        [] {
            // "Empty" means a client without a user id, and "N/A" means no client.
            return "User id: " + WarpParam([](Client client) { return client.UserId().value_or("Empty"); }) +
                   " [click to copy]";
        },
        [] {
            // WarpParam would turn a missing client into "N/A" and that word would land in the
            // clipboard, so the client is checked here.
            const auto& client = GameAnalytics::Facade().CustomAnalytics;
            Engine::Device::Shared().SetClipboard(client ? client->UserId().value_or("") : "");
        });
    AddLabel([] {
        return "Time To Flush: " + WarpParam([](Client client) { return client.TimeToFlush().ToString(); });
    });
    AddLabel([] {
        return "Event Queue Size: " +
               WarpParam([](Client client) { return std::to_string(client.QueueSize()); });
    });
}

GeolocationCheats::GeolocationCheats() {
    AddLabel([] {
        const GeoInformationController& geo = *State().GeoInformationController;
        return Format("Current geo info:\nCountry: {0}\nCountry info source: {1}", geo.UserCountryCode(),
                      geo.Source());
    });
    AddCheckedField("Change country", "two capital letters, or nothing", ChangeCountry,
                    State().GeoInformationController->UserCountryCode());
}

// Tells the field whether the entry was accepted. Clearing the code reports success without
// looking at which country the request brings.
bool GeolocationCheats::ChangeCountry(const std::string& code) {
    GeoInformationController& geo = *State().GeoInformationController;
    if (code.empty()) {
        geo.ClearCountryCode();
        geo.RequestUserCountryCodeFromExternalSources();
        return true;
    }
    geo.TrySetCountryCode(code, UserCountrySource::ManualOverride);
    // Success is judged by reading the code back. If "US" stays in force after "usa" is typed, the
    // two differ and the entry fails; typing the code that is already in force succeeds.
    return geo.UserCountryCode() == code;
}

}  // namespace Rerorod
