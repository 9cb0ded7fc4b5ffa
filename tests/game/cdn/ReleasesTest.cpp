#include <cstdlib>

#include "Cdn.h"
#include "engine/device/Device.h"
#include "ql/docs/XmlExtensions.h"
#include "support/Wanderer.h"

using namespace Rerorod;
using Runtime::Format;
using Runtime::Random;

namespace {

template <class T>
const T& OneOf(Random& dice, const std::vector<T>& items) {
    return items.at(dice.Next(static_cast<int32_t>(items.size())));
}

/// Without "HD", which tells who needs whom.
const std::vector<std::string> AllBundles = [] {
    std::vector<std::string> names;
    for (const std::string& folder : Engine::Files::ListFolders("content/bundles"))
        names.push_back(folder.substr(folder.rfind('/') + 1));
    return names;
}();

/// Another price, and random bundles that were made together: each uses what is new in some of the others.
/// A new version takes its older news away, so whoever uses them is released again, too. What shipped stays,
/// because the program's own copies use it.
class Publisher {
public:
    Publisher(Cdn& cdn, Random& dice) : _cdn(cdn), _dice(dice) {
        const auto shipped = Engine::Bundle::Open("HD", Engine::ShippedBundle("HD"));
        const auto needs = Engine::XmlDocument::Parse(*shipped->Files().Text("AssetBundleManifest"));
        for (const Engine::XmlNode& bundle : needs.Root().Children("bundle")) {
            for (const std::string& name : QL::LoadNodeList(bundle, "needs", "name"))
                _shippedNeeds[std::string(*bundle.Attribute("name"))].insert(name);
        }
    }

    void Release() {
        const std::string price = std::to_string(_dice.Next(50, 99));
        _cdn.ChangeConfigs([&](const std::string& text) {
            const size_t from = text.find("revive_price=\"");
            return from == text.npos
                       ? text
                       : std::string(text).replace(from + 14, text.find('"', from + 14) - from - 14, price);
        });

        ++_cdn.Release;
        Names changed;
        for (const std::string& name : AllBundles) {
            if (_dice.Next(5) == 0) changed.insert(name);
        }
        for (const std::string& name : changed) {
            _uses[name].clear();
            if (name.starts_with("sound")) continue;  // there is no template in it
            for (const std::string& other : changed) {
                if (other != name && _dice.Next(3) == 0) _uses[name].insert(other);
            }
        }
        for (size_t count = 0; count < changed.size();) {
            count = changed.size();
            for (const auto& [name, used] : _uses) {
                if (std::ranges::any_of(used, [&](const auto& other) { return changed.contains(other); }))
                    changed.insert(name);
            }
        }
        for (const std::string& name : changed) _releases[name] = _cdn.Release;
        for (const std::string& name : changed)
            _cdn.Publish(name, [&](const std::string& text) { return WithNews(text, _uses[name]); });
        _cdn.Publish("HD", [&](const std::string&) { return DescribeNeeds(); });
    }

private:
    using Names = std::set<std::string>;

    /// At the end of a template.
    std::string WithNews(std::string text, const Names& used) const {
        if (!text.ends_with("</object>\n") && !text.ends_with("</use>\n")) return text;
        const size_t end = text.rfind("</"), begin = std::min(end, text.find(R"(<use template="News/)"));
        std::string news;
        for (const std::string& name : used) {
            news += Format(R"(<use template="News/{0}" active="false"><object at="Release {1}"/></use>)",
                           name, _releases.at(name));
        }
        return text.replace(begin, end - begin, news);
    }

    std::string DescribeNeeds() const {
        std::string text = "<root>";
        for (const std::string& bundle : AllBundles) {
            Names needs;
            AddNeeds(bundle, needs);
            needs.erase(bundle);
            text += Format(R"(<bundle name="{0}">)", bundle);
            for (const std::string& name : needs) text += Format(R"(<needs name="{0}"/>)", name);
            text += "</bundle>";
        }
        return text + "</root>";
    }

    /// Direct ones, and theirs.
    void AddNeeds(const std::string& bundle, Names& needs) const {
        for (const auto* direct : {&_shippedNeeds, &_uses}) {
            const auto found = direct->find(bundle);
            if (found == direct->end()) continue;
            for (const std::string& name : found->second) {
                if (needs.insert(name).second) AddNeeds(name, needs);
            }
        }
    }

    Cdn& _cdn;
    Random& _dice;
    std::map<std::string, Names> _shippedNeeds, _uses;  // by bundle
    std::map<std::string, int> _releases;
};

std::string HangUp(const std::string&) {
    return {};
}

/// Who comes once a week.
struct Regular : Wanderer {
    Regular(const Launch& launch, uint64_t seed)
        : Wanderer(Progress::AfterWins(static_cast<int>(seed % 3) * 20), launch, seed) {
        // What the network lacks, and windows that say so, but not bundles that don't fit together.
        for (const char* part :
             {"[Bundles]", "[Cdn]", "[Configs]", "[IAP]", "BundlesInfoXml", "ConfigPack", "ERROR WINDOW"})
            AllowError(part);
    }

    void WinALevel() {
        FindQuietPuzzle();
        const int won = LevelsWon();
        SolveLevel();
        WaitUntil([&] { return LevelsWon() > won; }, "the level to count");
        FindPuzzle();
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
    std::vector<std::string> parts = {"", "main.zip", "bundles.xml", "HD/", "HD/HD"};
    for (const std::string& name : AllBundles) parts.push_back("HD/" + name);

    Publisher publisher(cdn, player.Dice);
    for (int release = 0; release < count; ++release) {
        for (int i = player.Dice.Next(2); i < 2; ++i) publisher.Release();
        const std::string part = OneOf(player.Dice, parts);
        const int32_t fault = player.Dice.Next(static_cast<int32_t>(faults.size()));
        INFO("Release ", release, ", fault ", fault, " of '", part, "'");
        const auto visit = [&](bool online) {
            isOnline = online;
            player.Restart(Runtime::TimeSpan::FromDays(2));
            if (player.Dice.Next(2) == 0) player.Wait(5);  // until the configs are there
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
