#pragma once

#include "engine/tasks/Task.h"
#include "game/debug/cheats/CheatsGroup.h"

/// Cheats that start the game anew, shift its clock, and try out the device.
namespace Rerorod {

class ConfigsCheatsSubGroup final : public CheatsGroup {
public:
    ConfigsCheatsSubGroup();

    /// Deletes the saves and goes on without them. No row has it.
    static void ResetProfile();

private:
    /// When the download fails, the game stays where it is.
    static void ReloadGameConfigs();
};

class TimeCheatsSubGroup final : public CheatsGroup {
public:
    TimeCheatsSubGroup();
};

class StateCheatsSubMenu final : public CheatsGroup {
public:
    StateCheatsSubMenu();

private:
    /// Logs out first, or the cloud would bring the progress back. A tester who skips ads goes on skipping
    /// them.
    static Engine::Task<> ResetProfile(bool complete);
};

class RateWindowCheatGroup final : public CheatsGroup {
public:
    RateWindowCheatGroup();
};

class VibrationCheatsSubGroup final : public CheatsGroup {
public:
    VibrationCheatsSubGroup() { DrawAndroidGroup(); }

    /// Adds the feelings that some phones have of their own. No menu has them.
    void DrawIosGroup();

private:
    void DrawAndroidGroup();
    /// False, and nothing is played, unless the text is milliseconds between commas.
    static bool PlayPattern(const std::string& text);
};

/// The game's language. No menu has it.
class LocalesCheatsSubGroup final : public CheatsGroup {
public:
    LocalesCheatsSubGroup();
};

/// How login and cloud save stand. No menu has it.
class BrainCloudCheatsGroup final : public CheatsGroup {
public:
    BrainCloudCheatsGroup();

private:
    static std::string LoginReport();
    static std::string UploadReport();
};

}  // namespace Rerorod
