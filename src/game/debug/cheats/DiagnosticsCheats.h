#pragma once

#include "game/debug/cheats/CheatsGroup.h"

/// Cheats for what the game tells its makers, and for what it takes the player to be.
namespace Rerorod {

struct AbTestChangedVariant;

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

/// The player's A/B tests, each with a choice of its groups. Another variant of their document brings other
/// tests, and so other rows.
class AbTestCheatsSubGroup final : public CheatsGroup {
public:
    AbTestCheatsSubGroup();
    ~AbTestCheatsSubGroup() override { AbTestCheatsSubGroup::Deinit(); }
    void Deinit() override;

private:
    static std::string VariantsReport();
    void OnVariantChanged(const AbTestChangedVariant&) { RefreshAbTestCheats(); }
    void RefreshAbTestCheats();
    void AddActiveTest(const std::string& test, const std::string& currentGroup);
};

class CustomAnalyticsCheatsGroup final : public CheatsGroup {
public:
    CustomAnalyticsCheatsGroup();
};

/// Sets the player's country; an empty field has it found out again.
class GeolocationCheats final : public CheatsGroup {
public:
    GeolocationCheats();

private:
    static bool ChangeCountry(const std::string& code);
};

}  // namespace Rerorod
