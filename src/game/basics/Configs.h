#pragma once

#include <string>
#include <vector>

#include "engine/device/Device.h"

namespace Rerorod {

/// How this build is set up. Tests and tools change it before the game starts.
struct ConfigSettings {
    /// Writes the save files as Base64 text, which hides them from nobody.
    bool EnableEncryptState = false;
    bool EnableEncryptConfigs = false;
    /// Downloaded configs must fit their schemas.
    bool EnableConfigsRuntimeValidate = true;
    /// Texts come from the configs.
    bool EnableLocales = true;
    /// Gives animations names that tell in the log where they belong.
    bool EnableTweenLogs = false;
    /// The servers with the game's files. Without any the game lives on what it ships with.
    std::vector<std::string> BaseCdns;
};

/// Which build of the game runs, and on which kind of device.
struct Configs {
    static bool IsProd() { return Profile().IsProduction; }
    static bool IsAndroid() { return Profile().Platform == Engine::Platform::Android; }
    static bool IsIos() { return Profile().Platform == Engine::Platform::Ios; }
    static bool IsUWP() { return Profile().Platform == Engine::Platform::WindowsStore; }
    static bool IsGoogle() { return Profile().Store == Engine::Store::Google; }
    static bool IsAmazon() { return Profile().Store == Engine::Store::Amazon; }

    static ConfigSettings& Current() {
        static ConfigSettings settings;
        return settings;
    }

private:
    static const Engine::DeviceProfile& Profile() { return Engine::Device::Shared().Profile; }
};

}  // namespace Rerorod
