#include "app/CommandLine.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>

#include "app/Program.h"
#include "engine/device/Device.h"
#include "engine/files/PrivateFiles.h"
#include "game/core/state/StateExceptions.h"

namespace {

constexpr const char* Help = R"(Usage: ./play [options]
  --headless            without a window and without sound, as fast as possible
  --seconds N           ends after N seconds of the game
  --shot FILE.png       writes what the player sees at the end
  --data DIR            keeps the player's files there
  --platform NAME       android (default), ios, desktop, ...
  --store NAME          google (default), amazon, apple, rustore, none
  --language CODE       en, ru, ...
  --screen WxH          1080x2340 when not given
  --cdn URL             server that newer configs and bundles come from
  --settings FILE       addresses and keys of services, in place of ~/.config/orvanta/settings.xml
  --flag NAME=VALUE     switches a feature as the server would: new_gameplay=true plays crosswords
  --qa                  the version for testers, with cheat menus
)";

constexpr const char* WithoutDisplay =
    R"(Without a display the game runs with --headless. This shows what a player sees after three seconds:
    ./play --headless --seconds 3 --shot first.png
)";

/// In the game's own look. Where that fails, as without a display, the terminal has said it already.
void TellPlayer(Program::Options options, const std::string& problem) {
    options.Notice = "Nothing is lost. Please start again when this is solved:\n" + problem;
    try {
        Program(std::move(options)).Run();
    } catch (const std::exception&) {
    }
}

/// A thread may still wait for a sound server that hangs, in libraries that exit() would take apart.
int End(int code) {
    if (!Engine::Device::Shared().HasWindow) return code;
    std::fflush(stdout);
    std::_Exit(code);
}

}  // namespace

int RunCommandLine(std::vector<std::string> arguments, Edition edition) {
    const auto asksForHelp = [](const std::string& argument) {
        return argument == "--help" || argument == "-h";
    };
    if (std::ranges::any_of(arguments, asksForHelp)) {
        std::fputs(Help, stdout);
        return 0;
    }
    Engine::MakeFilesPrivate();
    Program::Options options;
    try {
        if (edition == Edition::Qa)
            arguments.emplace_back("--qa");
        else if (std::ranges::count(arguments, "--qa") > 0)
            throw Runtime::ArgumentException("The version for testers is the program orvanta-qa");
        options = Program::Parse(arguments);
        Program(options).Run();
        return End(0);
    } catch (const Rerorod::UnreadableSaveException& e) {
        std::fprintf(stderr, "%s\n", e.what());
        if (!options.Headless) TellPlayer(options, e.Message());
        return End(1);
    } catch (const Runtime::ArgumentException& e) {
        std::fprintf(stderr, "%s\n\n%s", e.what(), Help);
        return 2;
    } catch (const Runtime::NotSupportedException& e) {
        std::fprintf(stderr, "%s\n%s", e.what(), WithoutDisplay);
        return 1;
    } catch (const std::exception& e) {
        std::fprintf(stderr, "%s\n", e.what());
        return End(1);
    }
}
