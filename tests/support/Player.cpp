/*
 * Runs the whole game headless inside a test and plays it by taps, keys and waiting. Start builds
 * the program over the player's folder, and Restart and Kill build it again over the same one.
 * Time passes in Frame, through which the waiting methods go and which also checks the log, so an
 * unexpected error fails the test close to its cause. World, device, preferences and configs are
 * shared by the process, and the destructor resets several of them for the next test.
 */
#include "support/Player.h"

#include <algorithm>
#include <filesystem>
#include <mutex>
#include <thread>

#include "app/Program.h"
#include "engine/device/Device.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/input/Input.h"
#include "engine/net/Http.h"
#include "engine/objects/Console.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/DrawList.h"
#include "engine/ui/Text.h"
#include "engine/ui/widgets/ClickAt.h"
#include "engine/xml/XmlDocument.h"
#include "game/basics/Configs.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/loading/LoadingService.h"
#include "game/screens/level/LevelStarter.h"
#include "runtime/Random.h"
#include "runtime/Text.h"
#include "services/notifications/NotificationCenterStandIn.h"
#include "support/Additions.h"
#include "support/HostNames.h"

using Engine::Input;
using Engine::World;
using Rerorod::GameState;

// Nothing is changed here yet: the function is kept and runs in Player::Start, once there is a
// game state.
Progress Progress::AfterWins(int levels) {
    return Progress().With([levels](GameState& state) {
        dynamic_cast<Rerorod::ProgressControllerState&>(*state.ProgressController->Save()).CurrentLevelIndex =
            levels;
    });
}

// Works on a copy, so one Progress can be the base of several others.
Progress Progress::With(Change change) const {
    Progress more = *this;
    more.Changes.push_back(std::move(change));
    return more;
}

void EditConfig(const std::string& name, const std::string& text, const std::string& replacement) {
    const std::string file = "Configs/" + name + ".xml";
    const std::string config = Engine::Resources::Shared().Text(file).value();
    // Without this check a test whose text has gone from the config would go on with nothing
    // replaced.
    REQUIRE_MESSAGE(config.find(text) != std::string::npos, name, " has no ", text);
    Engine::Resources::Shared().Add(file, Runtime::ReplaceAll(config, text, replacement));
}

/// Those that ship may name servers by now: tests reach none but their own.
static std::string WithoutServers(const std::string& settings) {
    const auto document = Engine::XmlDocument::Parse(settings);
    const auto shipped = Engine::XmlDocument::Parse(Engine::Files::ReadText("content/app/Settings.xml"));
    for (const Engine::XmlNode& address : shipped.SelectAll("//@*[starts-with(., 'http')]")) {
        // An address that the test's own settings give at the root stays; the others are set there
        // as empty.
        if (!document.Root().Attribute(address.Name())) document.Root().SetAttribute(address.Name(), "");
    }
    return document.ToMarkup();
}

/// Listens to the console, where the log and the engine write, from any thread.
class Player::Log {
public:
    Log() {
        const auto listen = [this](const Engine::ConsoleLine& line) {
            const std::lock_guard lock(_mutex);
            if (line.Level != Engine::ConsoleLevel::Log) _lines.push_back(line.Text);
        };
        Engine::Console::Listen(this, listen, true);
    }

    // Listening ends first, so the last Check sees all lines that came. Then each expected part
    // must have turned up.
    ~Log() {
        Engine::Console::StopListening(this);
        Check();
        for (const auto& [part, hasCome] : Expected) CHECK_MESSAGE(hasCome, "The log never said: ", part);
    }

    void Check() {
        const std::lock_guard lock(_mutex);
        for (const std::string& line : std::exchange(_lines, {})) {
            bool isExpected = false;
            for (auto& [part, hasCome] : Expected) {
                // There is no break, because one line may fulfil several expectations: "A and B"
                // ticks off both "A" and "B".
                if (line.find(part) != std::string::npos) isExpected = hasCome = true;
            }
            if (!isExpected && _reported.Add(line)) FAIL_CHECK("The log says: ", line);
        }
    }

    // The value tells whether the part has come. An allowed error starts as true, so the
    // destructor doesn't miss it.
    Runtime::OrderedMap<std::string, bool> Expected;

private:
    std::mutex _mutex;
    std::vector<std::string> _lines;
    Runtime::OrderedSet<std::string> _reported;  // what fails in every frame is told once
};

// The log exists before the program does, so it hears errors from the start on, and ExpectError
// needs it.
Player::Player(Progress progress, Launch launch) : _launch(std::move(launch)), _log(std::make_unique<Log>()) {
    for (const std::string& part : _launch.ExpectedErrors) ExpectError(part);
    Engine::Files::Write(Folder / "settings.xml", WithoutServers(_launch.Settings));
    if (!progress.Save.empty()) Engine::Files::Write(Folder / "save.json", progress.Save);
    // The same seed for each player makes runs repeatable. Restart and Kill don't reseed.
    Runtime::Random::Shared().Reseed(1);
    Start(progress);
}

// The program goes before the shared objects are replaced. The log is a member and goes after this
// body, so what the shutdown logs still counts.
Player::~Player() {
    _program.reset();
    Engine::Http::SetShared(nullptr);
    Engine::Preferences::Shared() = {};
    Engine::Device::Shared() = Engine::Device();
    Rerorod::Configs::Current() = {};
}

void Player::Start(const Progress& progress) {
    std::vector<std::string> arguments = {"--headless", "--language=en", "--data",
                                          Folder.Path,  "--settings",    Folder / "settings.xml"};
    arguments.insert(arguments.end(), _launch.Arguments.begin(), _launch.Arguments.end());
    const Program::Options options = Program::Parse(arguments);

    Engine::Device& device = Engine::Device::Shared();
    // Set before the program is made. Prepare runs later and may replace these, as
    // SharedCloud::StartWhile does with Reachability.
    device.Locale = "en_US";
    device.MemoryMb = 4096;
    device.LocalTimeOffset = [] { return Runtime::TimeSpan::Zero(); };
    device.Reachability = [] { return Engine::NetworkReachability::LocalNetwork; };
    _program = std::make_unique<Program>(options);
    World::Get().Clock.UtcNow = _launch.Date;
    AnswerHostNames();
    if (!_launch.AsksForNotifications)
        Services::NotificationCenterStandIn::SetPermission(Services::NotificationPermission::Allowed);
    WithdrawAdditions();
    if (_launch.Prepare) _launch.Prepare();

    // Each change is saved and loaded again before the next one, so they build on one another in
    // order. Restart and Kill pass an empty Progress: they keep what was saved and don't apply the
    // changes twice, though Prepare does run again.
    for (const Progress::Change& change : progress.Changes) {
        GameState::TryCreate();
        change(State());
        State().Save(true);
        State().Reload();
    }
    if (_launch.WaitsForFirstScreen)
        WaitUntil([this] { return !Scene().empty() && Scene() != "EntryPoint"; }, "the first screen",
                  3 * Patience);
}

void Player::Frame(double seconds) {
    // A server and the reader of its configs need time of their own.
    if (!Rerorod::Configs::Current().BaseCdns.empty())
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    _program->Frame(seconds);
    ++_frames;
    _log->Check();
}

// An InvalidOperationException means that the click isn't possible yet, so it is tried again every
// 0.1 seconds of game time until Patience runs out. Other exceptions end the test at once. The
// wait at the end lets the game react before the test goes on.
void Player::Click(const std::function<void()>& click) {
    const double end = World::Get().Clock.RealTime + Patience;
    while (true) {
        try {
            click();
            break;
        } catch (const Runtime::InvalidOperationException& obstacle) {
            if (World::Get().Clock.RealTime > end) FAIL(obstacle.Message(), Description());
        }
        Wait(0.1);
    }
    Wait(0.1);
}

void Player::Tap(const std::string& pathOrText) {
    Click([&] { Engine::ClickAt(pathOrText); });
}

void Player::Tap(Engine::SceneObject& object) {
    Click([target = Engine::Ref(&object)] { Engine::ClickAt(*target); });
}

void Player::TapAt(Engine::Vector2 pixel) {
    Click([&] { Input::Get().Tap(pixel); });
}

// The first pixel is pressed and also moved to, so the game gets a frame with the press in place
// before the pointer travels. Three pixels take three frames, then comes the release. An empty
// list throws.
void Player::Drag(const std::vector<Engine::Vector2>& pixels) {
    Input::Get().Press(pixels.at(0));
    for (const Engine::Vector2 pixel : pixels) {
        Input::Get().Move(pixel);
        Frame();
    }
    Input::Get().Release();
    Wait(0.1);
}

void Player::Type(const std::string& text) {
    Input::Get().Type(text);
    Wait(0.1);
}

void Player::PressBack() {
    Input::Get().Press(Engine::Key::Back);
    // The game needs a frame in which the key is down; without it, press and release would fall
    // together.
    Frame();
    Input::Get().Release(Engine::Key::Back);
    Wait(0.1);
}

// Runs no frame, so the game stands still until ComeBack, which undoes the two steps in reverse
// order.
void Player::Leave() {
    World::Get().SetFocus(false);
    World::Get().SetPaused(true);
    _log->Check();
}

void Player::ComeBack(Runtime::TimeSpan after) {
    Engine::Clock& clock = World::Get().Clock;
    // Both clocks move while the game is still paused, so on waking it finds the time gone: an
    // hour adds 3600 to RealTime, without a frame in between.
    clock.RealTime += after.TotalSeconds();
    clock.UtcNow += after;
    World::Get().SetPaused(false);
    World::Get().SetFocus(true);
    Wait(0.1);
}

void Player::Restart(Runtime::TimeSpan after) {
    // Read before the reset, while the old program's clock is still there.
    _launch.Date = World::Get().Clock.UtcNow + after;
    _program.reset();
    Start({});
}

// Ends the game as if it had no chance to save. The folder is copied while the program still runs,
// and after the shutdown the copy replaces it, which drops whatever the shutdown wrote.
void Player::Kill() {
    namespace fs = std::filesystem;
    const TemporaryFolder asItWas;
    std::error_code error;
    do {
        // A repeated try meets files from the one before, hence the overwriting.
        fs::copy(Folder.Path, asItWas.Path,
                 fs::copy_options::recursive | fs::copy_options::overwrite_existing, error);
    } while (error == std::errc::no_such_file_or_directory);  // a download has just moved its file
    if (error) throw std::system_error(error);
    _launch.Date = World::Get().Clock.UtcNow;
    _program.reset();
    // Cleared first, or files that the shutdown created would survive next to the copied ones.
    fs::remove_all(Folder.Path);
    fs::copy(asItWas.Path, Folder.Path, fs::copy_options::recursive);
    Start({});
}

void Player::Wait(double seconds) {
    // The loop stops a millionth of a second early, so that rounding in the sum of many frames
    // doesn't cost an extra one.
    const double end = World::Get().Clock.RealTime + seconds;
    while (World::Get().Clock.RealTime < end - 1e-6) Frame();
}

// The whole time passes in one long frame, where Wait would play it in many; the second frame lets
// the game act on the result.
void Player::LetPass(Runtime::TimeSpan time) {
    Frame(time.TotalSeconds());
    Frame();
}

void Player::WaitUntil(const std::function<bool()>& condition, const std::string& what, double seconds) {
    const double end = World::Get().Clock.RealTime + seconds;
    // The condition comes before the deadline: if it holds already no frame runs, and it gets a
    // last look after the final frame.
    while (!condition()) {
        if (World::Get().Clock.RealTime > end) FAIL("Waited in vain for ", what, Description());
        Frame();
    }
}

void Player::WaitFor(const std::string& pathOrText) {
    WaitUntil([&] { return Sees(pathOrText); }, pathOrText);
}

void Player::WaitForScene(const std::string& name) {
    WaitUntil([&] { return Scene() == name; }, "the scene " + name);
}

static std::vector<Engine::Graphic*> DrawnGraphics() {
    Engine::DrawList list;
    list.Build(World::Get());
    std::vector<Engine::Graphic*> graphics;
    for (const Engine::DrawList::Item& item : list.Items()) {
        // What is nearly transparent doesn't count as seen: an opacity of 0.5 with an alpha of 0.1
        // gives 0.05 and is left out.
        if (item.Opacity * item.Graphic->Color.A > 0.1f) graphics.push_back(item.Graphic);
    }
    return graphics;
}

// A text matches by any part of it, a path by whole names: "Content/Account" is found in
// "SettingsWindow/Content/Account", but "Content/Acc" is not. A parent counts as seen as soon as
// something below it is drawn.
bool Player::Sees(const std::string& pathOrText) const {
    return std::ranges::any_of(DrawnGraphics(), [&](Engine::Graphic* graphic) {
        const auto* text = dynamic_cast<Engine::Text*>(graphic);
        return (text && text->Value.find(pathOrText) != std::string::npos) ||
               ("/" + graphic->Owner().Path() + "/").find("/" + pathOrText + "/") != std::string::npos;
    });
}

std::vector<std::string> Player::Texts() const {
    std::vector<std::string> texts;
    for (Engine::Graphic* graphic : DrawnGraphics()) {
        const auto* text = dynamic_cast<Engine::Text*>(graphic);
        if (text && !text->Value.empty()) texts.push_back(text->Value);
    }
    return texts;
}

std::string Player::Description() const {
    return ". The scene is '" + Scene() + "', and shows: " + Runtime::Join(" | ", Texts());
}

// Empty while there is no game state, during loading, and until a level's starter is initialised.
// WaitForScene thus returns when a scene can be played, not when it merely exists.
std::string Player::Scene() const {
    if (!GameState::Find() || Rerorod::OrvantaContext::Instance().LoadingService->LoadingInProcess())
        return {};
    const auto level = Find<Rerorod::LevelStarter>();
    const auto& scenes = World::Get().Scenes();
    return scenes.empty() || (level && !level->IsInit()) ? "" : scenes.back()->Name;
}

Engine::Vector2 Player::PlaceOf(Engine::SceneObject& object) {
    return Engine::WorldToScreen(object, object.Transform.WorldRect().Center());
}

void Player::Shot(const std::string& pngFile) {
    _program->Shot(pngFile);
}

// From here on the part has still to come, or the destructor reports it.
void Player::ExpectError(const std::string& part) {
    _log->Expected.Set(part, false);
}

void Player::AllowError(const std::string& part) {
    _log->Expected.Set(part, true);
}
