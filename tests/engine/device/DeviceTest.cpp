#include <SDL.h>
#include <doctest/doctest.h>
#include <sched.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cstdlib>
#include <fstream>
#include <optional>

#include "engine/device/Device.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/graphics/Renderer.h"
#include "runtime/Format.h"

using namespace Engine;

namespace {

/// On a machine that has no network but the one that `ip` is told to make. Nothing where the system, or a
/// missing `ip`, does not let the test have such a machine.
std::optional<NetworkReachability> ReachabilityWith(const std::string& commands) {
    constexpr int noSuchMachine = 99;
    const uid_t user = getuid();
    const pid_t child = fork();
    if (child == 0) {
        const bool isAlone = unshare(CLONE_NEWUSER | CLONE_NEWNET) == 0;
        std::ofstream("/proc/self/uid_map") << "0 " << user << " 1";
        const bool isMade =
            isAlone && std::system(("exec 2>&1 >/dev/null; set -e; " + commands).c_str()) == 0;
        _exit(isMade ? static_cast<int>(Device().Reachability()) : noSuchMachine);
    }
    int status = 0;
    waitpid(child, &status, 0);
    REQUIRE(WIFEXITED(status));
    if (WEXITSTATUS(status) == noSuchMachine) return std::nullopt;
    return static_cast<NetworkReachability>(WEXITSTATUS(status));
}

}  // namespace

TEST_CASE("the command line says which device this is") {
    setenv("LC_ALL", "de_AT.UTF-8", 1);
    struct Case {
        std::vector<std::string> Arguments;
        Engine::Platform Platform;
        Engine::Store Store;
        bool IsMobile, IsDesktop;
        SystemLanguage Language;
        int Width, Height;
    };
    const Case cases[] = {
        {{"--headless"}, Platform::Android, Store::Google, true, false, SystemLanguage::German, 1080, 2340},
        {{"--platform=amazon", "--language", "ru"},
         Platform::Android,
         Store::Amazon,
         true,
         false,
         SystemLanguage::Russian,
         1080,
         2340},
        {{"--platform", "iOS", "--screen=750x1334"},
         Platform::Ios,
         Store::Apple,
         true,
         false,
         SystemLanguage::German,
         750,
         1334},
        {{"--store=rustore", "--platform=android"},
         Platform::Android,
         Store::RuStore,
         true,
         false,
         SystemLanguage::German,
         1080,
         2340},
        {{"--platform=desktop", "--language=French"},
         Platform::Windows,
         Store::None,
         false,
         true,
         SystemLanguage::French,
         1920,
         1080},
        {{"--platform=linux"},
         Platform::Linux,
         Store::None,
         false,
         false,
         SystemLanguage::German,
         1920,
         1080},
    };
    for (const Case& expected : cases) {
        CAPTURE(expected.Arguments[0]);
        const DeviceProfile profile = DeviceProfile::FromCommandLine(expected.Arguments);
        CHECK(profile.Platform == expected.Platform);
        CHECK(profile.Store == expected.Store);
        CHECK(profile.IsMobile() == expected.IsMobile);
        CHECK(profile.IsDesktop() == expected.IsDesktop);
        CHECK(profile.Language == expected.Language);
        CHECK(profile.Screen.Width == expected.Width);
        CHECK(profile.Screen.SafeArea.Height == expected.Height);
        CHECK(profile.IsProduction);
    }
    const DeviceProfile profile = DeviceProfile::FromCommandLine({"--qa", "--data", "/a b", "--data-set=x"});
    CHECK_FALSE(profile.IsProduction);
    CHECK(profile.DataFolder == "/a b");

    for (const char* wrong :
         {"--platform=toaster", "--store=", "--language=xx", "--screen=0x5", "--screen=10x20x30", "--data"}) {
        CAPTURE(wrong);
        CHECK_THROWS_AS(DeviceProfile::FromCommandLine({wrong}), Runtime::ArgumentException);
    }
}

TEST_CASE("languages have the numbers and names that others know them by") {
    struct Case {
        const char* Text;
        int Number;
        const char* Name;
    };
    const Case cases[] = {
        {"en_US.UTF-8", 10, "English"},          {"fr", 14, "French"}, {"ru-RU", 30, "Russian"},
        {"zh-TW", 41, "ChineseTraditional"},     {"zh", 6, "Chinese"}, {"spanish", 34, "Spanish"},
        {"zh_Hans_CN", 40, "ChineseSimplified"}, {"C", 43, "Unknown"}, {"", 43, "Unknown"}};
    for (const Case& expected : cases) {
        CAPTURE(expected.Text);
        const SystemLanguage language = ParseLanguage(expected.Text);
        CHECK(static_cast<int>(language) == expected.Number);
        CHECK(Runtime::ToText(language) == expected.Name);
    }
}

TEST_CASE("the device's id lives as long as its data folder") {
    const TemporaryFolder folder;
    setenv("XDG_DATA_HOME", folder.Path.c_str(), 1);
    const std::string id = Device().UniqueId();
    CHECK(id.size() == 36);
    CHECK(Device().UniqueId() == id);
    CHECK(Files::ReadText(folder / "orvanta/device_id") == id);
    CHECK(Device({.DataFolder = folder / "other"}).UniqueId() != id);
}

TEST_CASE("the system tells about itself") {
    const TemporaryFolder folder;
    const Device device({.DataFolder = folder / "data"});
    for (const std::string& text : {device.Model, device.OperatingSystem, device.CpuType, device.HostName()})
        CHECK_FALSE(text.empty());
    CHECK(device.MemoryMb > 100);
    CHECK(device.CpuCount > 0);
    CHECK(device.Disk().FreeBytes > 0);
    CHECK(device.Disk().TotalBytes >= device.Disk().FreeBytes);

    setenv("TZ", "<+0530>-5:30", 1);
    CHECK(device.LocalTimeOffset() == Runtime::TimeSpan(0, 5, 30, 0));
}

TEST_CASE("a machine is online when a way leads out, by the old kind of addresses or the new") {
    using enum NetworkReachability;
    const std::string bridge = "ip link set lo up; ip link add br0 type bridge; ip link set br0 up; ";
    const struct {
        const char* Name;
        std::string Commands;
        NetworkReachability Expected;
    } cases[] = {
        {"no network", "ip link set lo up", NotReachable},
        {"an idle bridge", bridge + "ip addr add 172.17.0.1/16 dev br0", NotReachable},
        {"old", bridge + "ip addr add 10.0.0.2/24 dev br0; ip route add default via 10.0.0.1", LocalNetwork},
        {"new", bridge + "ip addr add fd00::2/64 dev br0 nodad; ip -6 route add default via fd00::1",
         LocalNetwork}};
    for (const auto& [name, commands, expected] : cases) {
        CAPTURE(name);
        if (const auto found = ReachabilityWith(commands))
            CHECK(*found == expected);
        else
            MESSAGE("Not tried: this system makes no networks for tests");
    }
}

TEST_CASE("a window brings the system's clipboard, and drawing the names of the graphics card") {
    setenv("SDL_VIDEODRIVER", "offscreen", 1);
    const auto window = GraphicsDevice::OpenWindow("test", 64, 48);
    Device::Shared().SetClipboard("Жан");
    char* text = SDL_GetClipboardText();
    CHECK(std::string(text) == "Жан");
    SDL_free(text);

    const Renderer renderer(*window);
    const GraphicsFacts& card = Device::Shared().Graphics;
    for (const std::string& fact : {card.Vendor, card.Name, card.Version, card.Api})
        CHECK_FALSE(fact.empty());
}

TEST_CASE("addresses reach the browser only from a real window, and never local files") {
    const TemporaryFolder folder;
    Files::Write(folder / "xdg-open", "#!/bin/sh\necho \"$1\" >> " + folder / "opened");
    chmod((folder / "xdg-open").c_str(), 0755);
    setenv("PATH", (folder.Path + ":" + std::getenv("PATH")).c_str(), 1);

    Device device({.DataFolder = folder / "data"});
    device.OpenUrl("https://headless/");
    device.HasWindow = true;
    device.OpenUrl("file:///etc/passwd");
    device.OpenUrl("--version");
    device.OpenUrl("https://game/?a=1&b=$(id)");
    for (int i = 0; i < 500 && !Files::Exists(folder / "opened"); ++i) usleep(10'000);
    usleep(50'000);
    CHECK(Files::ReadText(folder / "opened") == "https://game/?a=1&b=$(id)\n");
    CHECK(device.OpenedUrls.size() == 4);
}
