#include <algorithm>
#include <cstdlib>

#include "engine/files/Resources.h"
#include "engine/xml/XmlDocument.h"
#include "game/core/context/ConfigsSettingsUtils.h"
#include "ql/configs/loader/ConfigsPackProcessTask.h"
#include "runtime/Text.h"
#include "support/Archives.h"
#include "support/Wanderer.h"

using namespace Rerorod;
using Engine::XmlNode;

namespace {

/// A slip of the pen in a config that ships.
struct Damage {
    std::string Config;  // "Main/DefsConfig"
    std::string What;
    std::string Text;
};

void AddPaths(const XmlNode& element, const std::string& path, Runtime::OrderedSet<std::string>& paths) {
    for (const XmlNode& attribute : element.Attributes()) paths.Add(path + "@" + attribute.Name());
    for (const XmlNode& child : element.Children()) {
        paths.Add(path + child.Name());
        AddPaths(child, path + child.Name() + "/", paths);
    }
}

/// Of each path in the document, one element or attribute is missing, then all are, and one element is empty.
std::vector<Damage> DamagesTo(const std::string& config) {
    const std::string text = Engine::Files::ReadText("content/app/Configs/" + config + ".xml");
    Runtime::OrderedSet<std::string> paths;
    AddPaths(Engine::XmlDocument::Parse(text).Root(), "", paths);

    std::vector<Damage> damages;
    for (const std::string& path : paths) {
        const auto add = [&](const std::string& what, const auto& change) {
            const auto document = Engine::XmlDocument::Parse(text);
            change(document.Root().SelectAll(path));
            const std::string damaged = document.ToMarkup();
            if (damages.empty() || damages.back().Text != damaged)
                damages.push_back({config, what + path, damaged});
        };
        add("without one ", [](std::vector<XmlNode> nodes) { nodes.front().Remove(); });
        add("without any ", [](std::vector<XmlNode> nodes) {
            for (XmlNode& node : nodes) node.Remove();
        });
        add("with an empty ", [](std::vector<XmlNode> nodes) {
            XmlNode& node = nodes.front();
            if (node.IsAttribute()) return node.Remove();
            node.RemoveChildren();
            std::vector<std::string> names;
            for (const XmlNode& attribute : node.Attributes()) names.push_back(attribute.Name());
            for (const std::string& name : names) node.RemoveAttribute(name);
        });
    }
    return damages;
}

/// By the checks that every download goes through.
bool IsRefused(const Damage& damage) {
    const std::vector<std::string> path = Runtime::Split(damage.Config, "/");
    QL::ConfigsSettings settings;
    ConfigsSettingsUtils::RegisterConfigs(settings);
    QL::ConfigsPackProcessTask task(std::make_shared<const QL::ConfigsSettings>(settings), path.at(0));
    task.ArchiveReady(MakeArchive({{path.at(1) + ".xml", damage.Text}}), "the test");
    const Engine::ConsoleRecorder log;
    while (task.Process()) {
    }
    if (task.IsFailed()) CHECK(log.Contains(path.at(1) + ".xml"));
    return task.IsFailed();
}

struct Visitor {
    int Wins;
    bool HasCrosswords;
};

/// Beginners, somebody in the midst of live events, and two in prestige rounds.
const std::vector<Visitor> Visitors = {{35, false}, {0, false}, {0, true}, {400, false}, {400, true}};

/// Wins two levels, and so comes by the main screen.
void WinWith(const Damage& damage, const Visitor& visitor) {
    INFO(damage.Config, " ", damage.What, ", after ", visitor.Wins, " wins");
    Launch launch{
        .Prepare = [&] { Engine::Resources::Shared().Add("Configs/" + damage.Config + ".xml", damage.Text); },
        .Date = Runtime::DateTime(2026, 12, 28, 12, 0, 0, 0, Runtime::DateTimeKind::Utc)};
    if (visitor.HasCrosswords) launch.Arguments = {"--flag", "new_gameplay=true"};
    launch.ExpectedErrors = {""};
    Wanderer player(Progress::AfterWins(visitor.Wins), launch, 1);
    player.AllowError("");
    for (int level = 0; level < 2; ++level) {
        player.FindPuzzle();
        const int won = player.LevelsWon();
        player.SolveLevel();
        player.WaitUntil([&] { return player.LevelsWon() > won; }, "the level to count");
    }
}

/// All that ship, or those that have the text in their names.
std::vector<std::string> FindConfigs(const std::string& text) {
    std::vector<std::string> configs;
    for (const std::string& pack : Engine::Files::ListFolders("content/app/Configs")) {
        for (const std::string& file : Engine::Files::List(pack, "*.xml")) {
            const std::vector<std::string> path = Runtime::Split(file, "/");
            const std::string name = path.at(path.size() - 2) + "/" + path.back();
            if (name.find(text) != name.npos) configs.push_back(name.substr(0, name.rfind('.')));
        }
    }
    return configs;
}

}  // namespace

TEST_CASE("With a part missing a config is refused, or the player still wins levels") {
    const struct {
        const char *Config, *What;
        bool IsRefused;
    } cases[] = {{"Main/BundleConfig", "without one bundle/scene", true},
                 {"Balance/GameLevelsConfig_en", "with an empty levels/level/phrases", true},
                 {"Main/SoundConfig", "without any sound/@asset_name", false},
                 {"Main/RewardsConfig", "with an empty level_reward", false},
                 {"Tutorials/TutorialsConfig", "without any tutorials/tutorial", false}};
    for (const auto& [config, what, isRefused] : cases) {
        const std::vector<Damage> damages = DamagesTo(config);
        const auto damage = std::ranges::find(damages, what, &Damage::What);
        REQUIRE(damage != damages.end());
        CAPTURE(config);
        CHECK(IsRefused(*damage) == isRefused);
        if (!isRefused) WinWith(*damage, Visitors[0]);
    }
}

TEST_CASE("A number that locks players out, or takes from them, is refused") {
    const struct {
        const char *Config, *Attribute;
        std::vector<const char*> Refused, Accepted;
    } cases[] = {
        {"Main/DefsConfig", R"(max_energy="5")", {"0", "-1"}, {"1", "999"}},
        {"Main/DefsConfig", R"(add_energy_time="30m")", {"9999999d", "0s", "1,5h"}, {"1s", "99999d", "1.5h"}},
        {"Main/DefsConfig", R"(number_size="1")", {"0", "115", "1,15"}, {"0.7", "1.15", "1.5"}},
        {"Main/DefsConfig", R"(size="1.15")", {"0", "115", "1,15"}, {"0.5", "3"}},
        {"Events/TournamentConfig", R"(max_init_level_progress="3")", {"3000000"}, {"0", "100"}},
        {"Events/PrestigeLeaderboardConfig",
         R"(min_level_time="300" max_level_time="900")",
         {"15"},
         {"0", "300"}},
        {"Main/RewardsConfig", R"(value="20")", {"-20"}, {"0"}},
        {"Main/PurchasesConfig", R"(value="200")", {"0", "-200"}, {"1", "1,000"}},
        {"Main/PurchasesConfig", R"(value="1250")", {"-1"}, {"0"}},  // with boosters beside it
        {"Main/PurchasesConfig", R"(duration="36500d")", {"0d", "-1d"}, {"1s"}},
        {"PartialRollout/PartialConfigRolloutConfig",
         R"(rollout_part="0")",
         {"0,1", "0,125", "10"},
         {"0.1", ".1", "1e-3", "1", "-1"}},
    };
    for (const auto& [config, attribute, refused, accepted] : cases) {
        const std::string good =
            Engine::Files::ReadText(Runtime::Format("content/app/Configs/{0}.xml", config));
        const std::string text = attribute;
        REQUIRE(good.find(text) != good.npos);
        for (const bool isRefused : {true, false}) {
            for (const char* value : isRefused ? refused : accepted) {
                const std::string slip = text.substr(0, text.find('"') + 1) + value + '"';
                INFO(config, " with ", slip);
                CHECK(IsRefused({config, slip, Runtime::ReplaceAll(good, text, slip)}) == isRefused);
            }
        }
    }
}

// ORVANTA_ALL_CONFIGS=Main/Ads tries all that can be missing in the configs with that in their names; a slash
// alone stands for every one, and for more than an hour.
TEST_CASE("Whatever is missing in a config, it is refused or the player still wins levels") {
    const char* wish = std::getenv("ORVANTA_ALL_CONFIGS");
    if (!wish) return;
    for (const std::string& config : FindConfigs(wish)) {
        for (const Damage& damage : DamagesTo(config)) {
            if (IsRefused(damage)) continue;
            for (const Visitor& visitor : Visitors) CHECK_NOTHROW(WinWith(damage, visitor));
        }
        MESSAGE("Tried ", config);
    }
}
