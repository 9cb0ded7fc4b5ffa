/*
 * Switches what the log lets through, using two shared sets: the active message types and the
 * active tags. Some rows add to these sets while others replace or clear them, so the outcome of a
 * click can depend on the clicks before it. Other rows set the size of sales messages and raise a
 * crash or a non-fatal report.
 */
#include "game/debug/cheats/diagnostics/LogsCheatSubGroup.h"

#include "game/basics/CustomCrashlyticsHelper.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/state/GameState.h"
#include "ql/log/Log.h"
#include "ql/log/LogUtility.h"

namespace Rerorod {

using QL::LogType;
using QL::LogUtility;

static void ActivateAllLogTags() {
    for (const int32_t tag : LogUtility::GetAllTags()) LogUtility::ActiveTags().Add(tag);
}

LogsCheatSubGroup::LogsCheatSubGroup() {
    // A compile-time constant, so the lambdas below can use it without capturing it.
    constexpr int32_t sales = RerorodLogTag::SalesManagement;
    AddButton("Log All", LogAll);
    AddButton([] { return LogUtility::IsTagRequired(sales) ? "Disable sales logs" : "Enable sales logs"; },
              [] { SwitchLog(sales); });
    AddIntegerField(
        "set max sales in message", {1, 1000},
        [](int32_t lines) { State().PurchasesController->SalesSubController->LinesPerMessage = lines; },
        std::to_string(State().PurchasesController->SalesSubController->LinesPerMessage));
    AddButton("Disable all logs", DisableAllLogs);
    AddButton("Log Only Errors", LogOnlyErrors);
    AddButton("Force Crash", CustomCrashlyticsHelper::ForceCrash);
    // The exception is built and handed to the log, not thrown, so the game goes on.
    AddButton("Log Non-fatal", [] {
        QL::Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::Exception>("Test Non-fatal exception"),
                                true);
    });
}

void LogsCheatSubGroup::LogAll() {
    ActivateAllLogTags();
    for (const LogType type : LogUtility::GetAllTypes()) LogUtility::ActiveTypes().Add(type);
}

// Opens all tags, so that no error is held back by its tag, then replaces the types outright.
// Plain Log messages drop out, while warnings stay in.
void LogsCheatSubGroup::LogOnlyErrors() {
    ActivateAllLogTags();
    LogUtility::ActiveTypes().Set({LogType::Warning, LogType::Error, LogType::Exception, LogType::Assert});
}

// Takes away just the plain Log type; warnings, errors and the other types stay as they were.
void LogsCheatSubGroup::DisableAllLogs() {
    LogUtility::ActiveTypes().Remove(LogType::Log);
    LogUtility::ActiveTags().Clear();
}

void LogsCheatSubGroup::SwitchLog(int32_t tag) {
    // Added whichever way the tag is switched. After DisableAllLogs this type is missing, and the
    // tag alone would not bring its plain messages back.
    LogUtility::ActiveTypes().Add(LogType::Log);
    if (LogUtility::IsTagRequired(tag))
        LogUtility::ActiveTags().Remove(tag);
    else
        LogUtility::ActiveTags().Add(tag);
}

// Not a toggle, unlike SwitchLog: a second call changes nothing more. Removing the Log type also
// silences the plain messages of other tags.
void LogsCheatSubGroup::StopLogFullSales() {
    LogUtility::ActiveTypes().Remove(LogType::Log);
    LogUtility::ActiveTags().Remove(RerorodLogTag::SalesManagement);
}

}  // namespace Rerorod
