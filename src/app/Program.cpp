#include "app/Program.h"

#include <algorithm>
#include <chrono>
#include <optional>
#include <thread>

#include "engine/assets/Look.h"
#include "engine/audio/AudioDevice.h"
#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/input/WindowEvents.h"
#include "engine/net/Http.h"
#include "engine/objects/Console.h"
#include "engine/scenes/Scenes.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Stage.h"
#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/state/GameState.h"
#include "runtime/Numbers.h"

using namespace Engine;

namespace {

constexpr double FrameTime = 1.0 / 60;

struct KnownOption {
    std::string_view Name;
    bool HasValue = true;
};
constexpr KnownOption KnownOptions[] = {
    {"--headless", false}, {"--qa", false}, {"--seconds"},  {"--shot"},   {"--data"},
    {"--platform"},        {"--store"},     {"--language"}, {"--screen"}, {"--cdn"}};

void RefuseUnknown(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string name = arguments[i].substr(0, arguments[i].find('='));
        const auto known = std::ranges::find(KnownOptions, name, &KnownOption::Name);
        if (known == std::end(KnownOptions))
            throw Runtime::ArgumentException("There is no option " + arguments[i]);
        if (known->HasValue && name == arguments[i]) ++i;
    }
}

}  // namespace

Program::Options Program::Parse(const std::vector<std::string>& arguments) {
    RefuseUnknown(arguments);
    Device::Shared() = Device(DeviceProfile::FromCommandLine(arguments));

    Options options;
    options.Headless = std::find(arguments.begin(), arguments.end(), "--headless") != arguments.end();
    options.Screenshot = FindOption(arguments, "--shot").value_or("");
    options.Cdn = FindOption(arguments, "--cdn").value_or("");
    if (const auto text = FindOption(arguments, "--seconds")) {
        const std::optional<double> seconds = Runtime::ParseLenient<double>(*text);
        if (!seconds || *seconds < 0)
            throw Runtime::ArgumentException("--seconds needs a number, not '" + *text + "'");
        options.Seconds = *seconds;
    }
    return options;
}

Program::Program(Options options) : _options(std::move(options)) {
    Device& device = Device::Shared();
    device.AppVersion = ORVANTA_VERSION;
    Preferences::Shared() = Preferences(Files::Combine(device.DataFolder(), "preferences"));
    Resources::Shared().AddArchive(Archive::FromFile(ContentFolder() + "/app.zip"));
    LoadLook();

    if (!_options.Cdn.empty()) Rerorod::Configs::Current().BaseCdns = {_options.Cdn};
    QL::ProjectContextResolver::Use(Rerorod::OrvantaContext::CreateProjectContext());

    OpenScreen();
    Rerorod::GameState::TryCreate();
    _stage = std::make_unique<Stage>(_world, *_graphics);
    Scenes::Get().Build = [](const std::string& name, SceneObject& root) {
        Templates().Build("Scenes/" + name, &root);
    };
    Scenes::Get().Load("EntryPoint").Forget();
}

Program::~Program() = default;

void Program::OpenScreen() {
    Device& device = Device::Shared();
    const int width = device.Profile.Screen.Width, height = device.Profile.Screen.Height;
    if (!_options.Headless) {
        // A phone's screen is larger than most desktops: the window is a smaller one of the same shape.
        const int windowHeight = std::min(height, 900);
        _graphics = GraphicsDevice::OpenWindow("Orvanta", width * windowHeight / height, windowHeight);
        _audio = AudioDevice::Open();
        device.HasWindow = true;
    } else if (!_options.Screenshot.empty()) {
        _graphics = GraphicsDevice::OpenOffscreen(width, height);
    } else {
        _graphics = GraphicsDevice::OpenNull(width, height);
    }
}

void Program::Run() {
    using namespace std::chrono;
    const double end = _world.Clock.RealTime + _options.Seconds;
    auto last = steady_clock::now();
    while (_world.IsPlaying() && _world.Clock.RealTime < end) {
        if (_options.Headless) {
            Frame(FrameTime);
            continue;
        }
        PumpWindowEvents();
        const auto now = steady_clock::now();
        Frame(duration<double>(now - last).count());
        last = now;
        _graphics->Present();
        // A window that nobody sees isn't held back by the display.
        std::this_thread::sleep_until(now +
                                      duration_cast<steady_clock::duration>(duration<double>(FrameTime / 2)));
    }
    if (!_options.Screenshot.empty()) Files::Write(_options.Screenshot, _graphics->Screenshot()->EncodePng());
}

void Program::Frame(double seconds) {
    Runtime::DateTime::LocalOffset = Device::Shared().LocalTimeOffset();
    Http::Shared().Poll();
    _world.Step(seconds);
    if (!_options.Headless) _world.Clock.UtcNow = Clock::SystemUtcNow();
}
