#include "app/Program.h"

#include <algorithm>
#include <csignal>
#include <optional>

#include "engine/assets/Look.h"
#include "engine/audio/AudioDevice.h"
#include "engine/bundles/Bundle.h"
#include "engine/device/Device.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Texture.h"
#include "engine/input/FramePacer.h"
#include "engine/input/WindowEvents.h"
#include "engine/net/Http.h"
#include "engine/objects/Console.h"
#include "engine/scenes/Scenes.h"
#include "engine/templates/TemplateLibrary.h"
#include "engine/ui/Stage.h"
#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/context/SettingsFile.h"
#include "game/core/state/GameStateSerializer.h"
#include "game/core/state/UnusableSaves.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"
#include "services/Sheet.h"

using namespace Engine;

namespace {

struct KnownOption {
    std::string_view Name;
    bool HasValue = true;
};
constexpr KnownOption KnownOptions[] = {
    {"--headless", false}, {"--qa", false}, {"--seconds"}, {"--shot"}, {"--data"},     {"--platform"},
    {"--store"},           {"--language"},  {"--screen"},  {"--cdn"},  {"--settings"}, {"--flag"}};

void RefuseUnknown(const std::vector<std::string>& arguments) {
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string name = arguments[i].substr(0, arguments[i].find('='));
        const auto known = std::ranges::find(KnownOptions, name, &KnownOption::Name);
        if (known == std::end(KnownOptions))
            throw Runtime::ArgumentException("There is no option " + arguments[i]);
        if (known->HasValue && name == arguments[i]) ++i;
    }
}

volatile std::sig_atomic_t isToldToEnd = 0;

/// The game then ends as if its window was closed, with its last save. A second signal ends it at once.
void ListenForSignals() {
    for (const int number : {SIGHUP, SIGINT, SIGTERM}) {
        struct sigaction action = {};
        sigaction(number, nullptr, &action);
        if (action.sa_handler == SIG_IGN) continue;  // whoever started the game wants it so
        action.sa_handler = [](int) { isToldToEnd = 1; };
        action.sa_flags = SA_RESETHAND | SA_RESTART;
        sigaction(number, &action, nullptr);
    }
}

/// Only the room in which every start begins, and a sheet over it: nothing of the game runs.
Task<> ShowNotice(std::string text) {
    Templates().Build("Scenes/Notice");
    const Services::Sheet sheet{"Your save can't be opened", std::move(text), "Close"};
    co_await Services::Sheet::Show(sheet);
    World::Get().Quit();
}

}  // namespace

Program::Options Program::Parse(const std::vector<std::string>& arguments) {
    RefuseUnknown(arguments);
    Device::Shared() = Device(DeviceProfile::FromCommandLine(arguments));

    Options options;
    options.Headless = std::find(arguments.begin(), arguments.end(), "--headless") != arguments.end();
    options.Screenshot = FindOption(arguments, "--shot").value_or("");
    options.Cdn = FindOption(arguments, "--cdn").value_or("");
    options.Settings = FindOption(arguments, "--settings").value_or("");
    options.Flags = FindOptions(arguments, "--flag");
    if (const auto text = FindOption(arguments, "--seconds")) {
        const std::optional<double> seconds = Runtime::ParseLenient<double>(*text);
        if (!seconds || *seconds < 0)
            throw Runtime::ArgumentException("--seconds needs a number, not '" + *text + "'");
        options.Seconds = *seconds;
    }
    return options;
}

Program::Program(Options options) : _options(std::move(options)), _dataFolder(Device::Shared().DataFolder()) {
    Device& device = Device::Shared();
    if (!_dataFolder.IsWritable())
        Console::Warning("Nothing can be written to '" + device.DataFolder() +
                         "': progress will not be saved");
    device.AppVersion = ORVANTA_VERSION;
    Runtime::DateTime::LocalOffset = device.LocalTimeOffset();  // the log begins before the first frame
    Preferences::Shared() = {};
    if (_options.Notice.empty()) {
        Rerorod::GameStateSerializer::RequireReadableSaves(device.DataFolder());
        Preferences::Shared() = Preferences(Files::Combine(device.DataFolder(), "preferences"));
    }
    Resources::Shared() = {};
    Resources::Shared().AddArchive(Archive::FromFile(ContentFolder() + "/app.zip"));
    LoadLook();

    ReadSettings();
    QL::ProjectContextResolver::Use(Rerorod::OrvantaContext::CreateProjectContext());
    if (!_options.Headless) OpenWindow();
    if (!_options.Notice.empty()) {
        ShowNotice(_options.Notice).Forget();
        return;
    }

    Scenes::Get().Build = [](const std::string& name, SceneObject& root) {
        Templates().Build("Scenes/" + name, &root);
    };
    Scenes::Get().Load("EntryPoint").Result().Catch([this](const Runtime::ExceptionPtr& failure) {
        Console::Exception(failure);
        _startFailure = failure;
    });
}

Program::~Program() = default;

Program::LastPreferences::~LastPreferences() {
    Preferences::Shared().Save();
}

Program::ProjectContextEnd::~ProjectContextEnd() {
    QL::ProjectContextResolver::Use({});
}

void Program::ReadSettings() const {
    using Rerorod::SettingsFile;
    Rerorod::ConfigSettings settings = SettingsFile::Load(_options.Settings);
    if (!_options.Cdn.empty()) SettingsFile::SetServers(settings, _options.Cdn);
    for (const std::string& flag : _options.Flags) {
        const std::vector<std::string> parts = Runtime::Split(flag, "=");
        if (parts.size() != 2)
            throw Runtime::ArgumentException("--flag needs NAME=VALUE, not '" + flag + "'");
        SettingsFile::SetFlag(settings, parts[0], parts[1]);
    }
    Rerorod::Configs::Current() = std::move(settings);
}

void Program::OpenWindow() {
    Device& device = Device::Shared();
    const Screen& screen = device.Profile.Screen;
    _graphics = GraphicsDevice::OpenWindow("Orvanta", screen.Width, screen.Height);
    _graphics->SetIcon(*Texture::Decode(Resources::Shared().Bytes("icon_puzzle").value()));
    _audio = AudioDevice::Open();
    _stage = std::make_unique<Stage>(_world, *_graphics);
    _stage->Renderer.WarmUp();
    device.HasWindow = true;
}

void Program::Run() {
    const bool isHurried = _options.Headless && Rerorod::Configs::Current().BaseCdns.empty();
    const double end = _world.Clock.RealTime + _options.Seconds;
    FramePacer pacer;
    ListenForSignals();
    while (_world.IsPlaying() && !isToldToEnd && _world.Clock.RealTime < end) {
        if (_startFailure)
            throw Runtime::InvalidOperationException("The game cannot start: " + _startFailure->Message());
        if (isHurried) {
            Frame(1.0 / Device::Shared().TargetFrameRate);
            continue;
        }
        if (_stage) {
            PumpWindowEvents();
            AudioDevice::ReplaceIfLost(_audio);
        }
        const double sleep = pacer.TakeSleep();
        _world.Clock.RealTime += sleep;  // lives and events go on meanwhile
        _world.Clock.UtcNow += Runtime::TimeSpan::FromSeconds(sleep);
        Frame(pacer.BeginFrame());
        if (_stage && _stage->HasDrawn()) _graphics->Present();
        pacer.WaitForNextFrame(_stage && !_stage->HasDrawn());
    }
    if (!_options.Screenshot.empty()) Shot(_options.Screenshot);
}

void Program::Frame(double seconds) {
    Runtime::DateTime::LocalOffset = Device::Shared().LocalTimeOffset();
    Http::Shared().Poll();
    _world.Step(seconds);
    Preferences::Shared().Save();
    if (const auto& failure = Rerorod::UnusableSaves::Get().Unreadable) failure.Rethrow();
    if (!_options.Headless) _world.Clock.UtcNow = Clock::SystemUtcNow();
}

void Program::Shot(const std::string& pngFile) {
    const Screen& screen = Device::Shared().Profile.Screen;
    if (!_graphics) _graphics = GraphicsDevice::OpenOffscreen(screen.Width, screen.Height);
    const Vector2 size = _graphics->Size();
    RenderToPng(_world, pngFile, static_cast<int>(size.X), static_cast<int>(size.Y));
}
