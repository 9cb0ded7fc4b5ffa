#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/SystemLanguage.h"
#include "engine/math/Rect.h"

namespace Engine {

enum class Platform : int32_t { Android, Ios, Windows, WindowsStore, MacOs, Linux, Web };
enum class Store : int32_t { None, Google, Amazon, Apple, RuStore };

struct Screen {
    int Width = 1080;
    int Height = 2340;
    float Dpi = 420;
    int RefreshRate = 60;
    /// The part without notches and rounded corners, in pixels from the lower left.
    Rect SafeArea = {0, 0, 1080, 2340};

    /// To one that is safe all over.
    void Resize(int width, int height);
};

/// Which device the program takes itself for. It decides which branches of the game run: an Android phone
/// with the Google store by default, since that is where most players are.
struct DeviceProfile {
    Engine::Platform Platform = Engine::Platform::Android;
    Engine::Store Store = Engine::Store::Google;
    bool IsProduction = true;
    SystemLanguage Language = SystemLanguage::English;
    Engine::Screen Screen = {};
    /// Where the player's files lie; empty for the user's data folder.
    std::string DataFolder = {};
    /// The whole command line, for whoever has options of their own.
    std::vector<std::string> Arguments = {};

    /// Reads --platform, --store, --qa, --language, --screen=1080x2340 and --data, each as "--name=value" or
    /// "--name value", and leaves other arguments to others. Without --language the user's locale counts. A
    /// value that is none throws an ArgumentException that says what was expected.
    static DeviceProfile FromCommandLine(const std::vector<std::string>& arguments);

    bool IsMobile() const;
    /// A desktop that the game is made for; Linux is not one of them.
    bool IsDesktop() const;
};

/// The value of "--name=value" or "--name value", the last one when there are several. Throws an
/// ArgumentException when the value is missing.
std::optional<std::string> FindOption(const std::vector<std::string>& arguments, std::string_view name);
/// All of them, in order.
std::vector<std::string> FindOptions(const std::vector<std::string>& arguments, std::string_view name);

}  // namespace Engine
