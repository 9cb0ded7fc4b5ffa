#pragma once

#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// What the log lets pass, until the game ends; and faults for the crash reports.
class LogsCheatSubGroup final : public CheatsGroup {
public:
    LogsCheatSubGroup();

    /// No row has it.
    static void StopLogFullSales();

private:
    static void LogAll();
    static void LogOnlyErrors();
    static void DisableAllLogs();
    static void SwitchLog(int32_t tag);
};

}  // namespace Rerorod
