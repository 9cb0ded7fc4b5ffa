#include <cstdlib>

#include "Cdn.h"
#include "engine/device/Device.h"
#include "support/Wanderer.h"

using namespace Rerorod;
using Runtime::Random;
using Runtime::ReplaceAll;

namespace {

template <class T>
const T& OneOf(Random& dice, const std::vector<T>& items) {
    return items.at(dice.Next(static_cast<int32_t>(items.size())));
}

const std::vector<std::string> AllBundles = [] {
    std::vector<std::string> names = {"HD"};
    for (const std::string& folder : Engine::Files::ListFolders("content/bundles"))
        names.push_back(folder.substr(folder.rfind('/') + 1));
    return names;
}();

/// Another price, and some new bundles. From the room's first release on the main screen needs what is new in
/// it.
void PublishRelease(Cdn& cdn, Random& dice) {
    const std::string price = std::to_string(dice.Next(50, 99));
    cdn.ChangeConfigs([&](const std::string& text) {
        const size_t from = text.find("revive_price=\"");
        return from == text.npos
                   ? text
                   : std::string(text).replace(from + 14, text.find('"', from + 14) - from - 14, price);
    });
    const std::string room = R"(<use template="News/roombackground_rido"/>)";
    for (const std::string& name : AllBundles) {
        if (dice.Next(3) > 0) continue;
        cdn.Publish(name);
        if (name != "roombackground_rido") continue;
        cdn.Publish("start", [&](const std::string& text) {
            return ReplaceAll(ReplaceAll(text, room, ""), "<StartStarter", room + "<StartStarter");
        });
    }
}

std::string HangUp(const std::string&) {
    return {};
}

/// Who comes once a week.
struct Regular : Wanderer {
    Regular(const Launch& launch, uint64_t seed)
        : Wanderer(Progress::AfterWins(static_cast<int>(seed % 3) * 20), launch, seed) {
        AllowError("");
    }

    void WinALevel() {
        FindQuietPuzzle();
        const int won = LevelsWon();
        SolveLevel();
        WaitUntil([&] { return LevelsWon() > won; }, "the level to count");
    }
};

void GoThroughReleases(int seed, int count) {
    Cdn cdn;
    bool isOnline = true;
    Launch launch = cdn.Client();
    launch.Prepare = [&] {
        if (!isOnline)
            Engine::Device::Shared().Reachability = [] { return Engine::NetworkReachability::NotReachable; };
    };
    if (seed % 2 == 1) launch.Arguments.insert(launch.Arguments.end(), {"--flag", "new_gameplay=true"});
    Regular player(launch, static_cast<uint64_t>(seed));

    std::vector<Cdn::Fault> faults = {&Cdn::Stall, &HangUp};
    for (const auto& [name, fault] : Cdn::Faults) faults.push_back(fault);
    std::vector<std::string> parts = {"", "main.zip", "bundles.xml", "HD/"};
    for (const std::string& name : AllBundles) parts.push_back("HD/" + name);

    for (int release = 0; release < count; ++release) {
        PublishRelease(cdn, player.Dice);
        const std::string part = OneOf(player.Dice, parts);
        const int32_t fault = player.Dice.Next(static_cast<int32_t>(faults.size()));
        INFO("Release ", release, ", fault ", fault, " of '", part, "'");
        const auto visit = [&](bool online) {
            isOnline = online;
            player.Restart(Runtime::TimeSpan::FromDays(2));
            player.WinALevel();
        };
        cdn.Break(part, faults.at(fault));
        for (int day = 0; day < 2; ++day) visit(true);  // on the first the configs arrive
        cdn.Break("", &HangUp);
        visit(false);
        cdn.Mend();
        if (player.Dice.Next(2) == 0) visit(true);
    }
}

}  // namespace

// ORVANTA_RELEASES="10 12" tries the seeds from 10 up to 12 with a year of weekly releases each.
TEST_CASE("whatever is released, and whatever the CDN does, a player can start and win") {
    const char* wish = std::getenv("ORVANTA_RELEASES");
    const std::vector<std::string> range = Runtime::Split(wish ? wish : "0 2", " ");
    for (int seed = std::stoi(range.at(0)); seed < std::stoi(range.at(1)); ++seed) {
        SUBCASE(("seed " + std::to_string(seed)).c_str()) {
            GoThroughReleases(seed, wish ? 52 : 1);
        }
    }
}
