#include <doctest/doctest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include "app/Program.h"
#include "engine/ui/widgets/ClickAt.h"
#include "game/basics/Configs.h"
#include "game/core/boosters/BoostersControllerState.h"
#include "game/core/environment/GeoInformationControllerState.h"
#include "game/core/environment/VersionController.h"
#include "game/core/environment/VersionUtility.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/lives/EnergyControllerState.h"
#include "game/core/rewards/CurrencyControllerState.h"
#include "game/core/shop/PurchasesState.h"
#include "game/core/sound/SoundControllerState.h"
#include "game/core/state/GameStateSerializer.h"
#include "game/core/state/StateData.h"
#include "game/core/state/StateDataComparator.h"
#include "game/core/state/StateExceptions.h"
#include "game/core/state/TimeController.h"
#include "game/state/TestGame.h"
#include "ql/core/EngineContext.h"
#include "ql/docs/EncodingUtils.h"
#include "runtime/Random.h"
#include "support/SmallDisk.h"

namespace Files = Engine::Files;
using QL::JsonValue;

namespace {

constexpr const char* Types = "Rerorod.Core.Controller.State.";

/// The record that a controller of the running game works on.
template <class T>
T& Record(const std::string& key, bool local = false) {
    BaseStateController& controller = *GameState::Instance().GetStateControllers().At(key);
    return dynamic_cast<T&>(local ? *controller.LocalSave() : *controller.Save());
}
int32_t& Coins() {
    return Record<CurrencyControllerState>("currency").Currencies[CurrencyType::Soft];
}
bool& Music() {
    return Record<SoundControllerState>("sound", true).MusicEnabled;
}

std::string Currency(int32_t coins, int32_t version = 1) {
    return Runtime::Format(
        R"("currency":{{"$type":"{0}CurrencyControllerState, Any","Currencies":{{"Soft":{1}}},"cfg_ver":{2}}})",
        Types, coins, version);
}
std::string Save(const std::string& states, int32_t clientVersion = 102003004) {
    return Runtime::Format(R"({{"client_ver":{0},"ext_changed":false,"states":{{{1}}}}})", clientVersion,
                           states);
}

struct Saves : TestGame {
    /// What the next run of the program finds in these files; an empty text stands for none.
    void Start(const std::string& save, const std::string& localSave = {}) {
        for (const auto& [path, text] : {std::pair(File, save), std::pair(LocalFile, localSave)}) {
            Files::Delete(path + ".bac");
            Files::Delete(path);
            if (!text.empty()) Files::Write(path, text);
        }
        Log.Take();
        State().Reload();
    }

    const std::string File = Folder / "save.json";
    const std::string LocalFile = Folder / "localSave.json";
};

std::vector<std::string> Keys(const std::string& path) {
    std::vector<std::string> keys;
    const JsonValue document = JsonValue::Parse(Files::ReadText(path));
    for (const auto& [key, state] : *document.GetDict("states")->AsDict()) keys.push_back(key);
    return keys;
}

}  // namespace

TEST_CASE_FIXTURE(Saves, "Each controller saves to the file where it belongs") {
    REQUIRE(State().Save(true));
    CHECK(Runtime::Join(" ", Keys(File)) ==
          "time sessions af_campaign progress abtest locale currency rewards tutorials boosters energy "
          "upgrades purchases analytics ads ratedialog random_booster cross_promo cascadeEvent cloud "
          "player_info compensations prestige_leaderboard tournament level_font");
    CHECK(Runtime::Join(" ", Keys(LocalFile)) == "geo progress sound notifications vibration");
    CHECK(Files::ReadText(File).starts_with(
        R"({"client_ver":102003004,"ext_changed":false,"states":{"time":{"$type":"Rerorod.)"));
    CHECK(Files::ReadText(File) == State().GetStateString());
    CHECK(Log.Preferences.GetText("save.json_latest_result") == "success");
}

TEST_CASE("Whenever a playing program is killed, both saves load with all that was saved") {
    const TemporaryFolder folder;
    Engine::Device::Shared().Profile.DataFolder = folder.Path;
    const LogRecorder log;
    Runtime::Random random(5);
    int32_t last = 0;
    for (int round = 0; round < 100; ++round) {
        CAPTURE(round);
        int progress[2];
        REQUIRE(pipe(progress) == 0);
        const pid_t child = fork();
        if (child == 0) {
            Engine::World world;
            GameState::TryCreate();
            for (int32_t coins = last + 1;; ++coins) {
                Coins() = coins;
                Record<GeoInformationControllerState>("geo", true).UserCountryCode = std::to_string(coins);
                if (!GameState::Instance().Save(true)) _exit(1);
                if (write(progress[1], &coins, sizeof(coins)) != sizeof(coins)) _exit(2);
            }
        }
        close(progress[1]);
        int32_t saved = 0;
        REQUIRE(read(progress[0], &saved, sizeof(saved)) == sizeof(saved));
        usleep(random.Next(0, 8'000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        while (read(progress[0], &saved, sizeof(saved)) == sizeof(saved)) {
        }
        close(progress[0]);

        Engine::World world;
        GameState::TryCreate();
        REQUIRE_FALSE(GameState::Instance().IsFirstSession);
        last = Coins();
        REQUIRE((last == saved || last == saved + 1));
        const int32_t local = std::stoi(*Record<GeoInformationControllerState>("geo", true).UserCountryCode);
        REQUIRE((local == saved || local == saved + 1));
    }
    Engine::Device::Shared() = Engine::Device();
}

TEST_CASE_FIXTURE(Saves, "Old saves are brought to the present form") {
    const std::string folder = "tests/game/state/saves/";
    Start(Files::ReadText(folder + "currency-0.json"));
    CHECK_FALSE(State().IsFirstSession);
    CHECK(Coins() == 150);
    CHECK(Record<CurrencyControllerState>("currency").Currencies.Get(CurrencyType::Prestige) == 4);
    CHECK(Record<EnergyControllerState>("energy").EnergyAmount == 3);

    Start(Files::ReadText(folder + "progress-0.json"));
    CHECK(Log.Console.Contains("SampleMigrator: migration of 'progress' controller started"));
    auto& progress = Record<ProgressControllerState>("progress");
    CHECK(progress.CurrentLevelIndex == 23);
    CHECK(progress.FinishedEpisodes == Texts{"Cafe"});
    CHECK(progress.UnfinishedLevels.Get(
              LevelId{{"Rido"}, 23, LevelHandlerType::CrosswordRegular}.ToString()) == 2);
    CHECK(Coins() == 15);

    Start(QL::EncodingUtils::StringToBase64(Save(Currency(7))));  // the setting for this is off now
    CHECK(Coins() == 7);

    // Amounts that cannot be ten times as large stay as large as possible.
    for (const auto& [before, after] : {std::pair(0, 0), {-5, -5}, {300'000'000, INT32_MAX}}) {
        Start(Save(Currency(before, 0)));
        CHECK(Coins() == after);
    }
    CHECK(Log.Take().empty());
}

TEST_CASE_FIXTURE(Saves, "A save is read as far as it concerns this client") {
    const std::string currency = Currency(5);
    const std::string failed = "Exception: JsonStateException: StateData.CheckJson: ";
    const std::string sound =
        Runtime::Format(R"(,"sound":{{"$type":"{0}SoundControllerState, Any"}})", Types);
    struct Case {
        std::string Text;
        int32_t Coins;  // -1 when it is not usable
        Texts Log;
    };
    const Case cases[] = {
        {Save(""), -1, {}},
        {Save(currency) + "\r\n", 5, {}},
        {Save(currency), 5, {}},
        {Save(currency + sound), 5, {}},  // belongs to the device's save
        {Save(currency + R"(,"gone":{"$type":"Old.State, Any","x":1})"), 5, {}},
        {Save(currency + R"(,"energy":{"EnergyAmount":3})"),
         -1,
         {failed + "controller with name 'energy' of type '' is not supported in this version."}},
        {Save(currency + R"(,"energy":{"$type":"Old.State, Any"})"),
         -1,
         {failed +
          "controller with name 'energy' of type 'Old.State, Any' is not supported in this version."}},
        {Save(currency + R"(,"":{"$type":"Old.State, Any"})"),
         5,
         {"Error: StateData.CheckJson: cannot find state controller name (this should not happen"}},
        {R"({"client_ver":1})", -1, {failed + "cannot find 'states' collection"}},
        {Save(Runtime::Format(R"("boosters":{{"$type":"{0}BoostersControllerState, Any"}})", Types)),
         -1,
         {"Exception: StateMigrationException: Cannot migrate state of controller with name 'boosters': "
          "Cannot find controller migrator from version 0 to version 1"}},
        {"{}", -1, {}},
        {"half", -1, {}},
    };
    for (const Case& test : cases) {
        CAPTURE(test.Text);
        Start(test.Text);
        const bool isUsable = test.Coins >= 0;
        CHECK(State().IsFirstSession == !isUsable);
        CHECK(Coins() == std::max(test.Coins, 0));
        Texts log = Log.Take();
        // The reason comes before the report of the file that did not load.
        CHECK(log.size() == test.Log.size() + !isUsable);
        log.resize(test.Log.size());
        CHECK(log == test.Log);
        // What could not be used is still there after the game has gone on.
        State().Save(true);
        State().Save(true);
        const bool isWhole = test.Text.starts_with(Save(currency));
        CHECK(Files::Exists(File + ".unusable") == !isWhole);
        if (!isWhole) CHECK(Files::ReadText(File + ".unusable") == test.Text);
        Files::Delete(File + ".unusable");
    }
}

TEST_CASE_FIXTURE(Saves, "A spoilt file is replaced by the version before") {
    Coins() = 1;
    State().Save(true);
    Coins() = 2;
    State().Save(true);
    const std::string whole = Files::ReadText(File);
    SUBCASE("cut in half") {
        Files::Write(File, whole.substr(0, whole.size() / 2));
    }
    SUBCASE("empty") {
        Files::Write(File, "");
    }
    SUBCASE("missing") {
        Files::Delete(File);
    }
    State().Reload();
    CHECK_FALSE(State().IsFirstSession);
    CHECK(Coins() == 1);
    CHECK(Files::ReadText(File) == Files::ReadText(File + ".bac"));
}

TEST_CASE_FIXTURE(Saves, "Damaged saves that cannot be set aside for a while are never overwritten") {
    Files::Write(File, "half");
    Files::Write(File + ".bac", "a half");
    Files::Write(File + ".unusable", "earlier");

    const uid_t user = geteuid();
    chmod(Folder.Path.c_str(), 0555);
    if (user == 0) REQUIRE(seteuid(65534) == 0);  // nothing is locked for root
    const bool isLoaded = GameStateSerializer::TryLoad(State(), false);
    const bool isSaved = State().Save(true);
    REQUIRE(seteuid(user) == 0);
    chmod(Folder.Path.c_str(), 0755);
    CHECK_FALSE(isLoaded);
    CHECK_FALSE(isSaved);

    CHECK(State().Save(true));
    CHECK(State().Save(true));
    CHECK(Files::ReadText(File + ".unusable") == "half");
    CHECK(Files::ReadText(File + ".bac.unusable") == "a half");
    CHECK(Files::ReadText(File + ".unusable.1") == "earlier");

    State().ResetGame(true);
    CHECK(Files::List(Folder.Path, "*unusable*").empty());
}

TEST_CASE_FIXTURE(Saves, "Saves that cannot be read are not taken for damaged ones, and nothing is touched") {
    Coins() = 7;
    Music() = false;
    State().Save(true);
    State().Save(true);
    std::string hidden = File;
    std::string reason = "Permission denied";
    SUBCASE("no permission") {}
    SUBCASE("no permission for the device's save") {
        hidden = LocalFile;
    }
    SUBCASE("no permission for the backup, which is needed") {
        Files::Write(File, "half");
        hidden = File + ".bac";
    }
    SUBCASE("a disk that fails") {
        reason = "Input/output error";
    }
    const auto contents = [&] {
        Texts texts;
        for (const std::string& path : Files::List(Folder.Path))
            texts.push_back(path + Files::ReadText(path));
        return texts;
    };
    const Texts before = contents();

    const uid_t user = geteuid();
    chmod(Folder.Path.c_str(), 0777);
    Files::Move(hidden, Folder / "hidden");
    if (reason == "Input/output error") {
        REQUIRE(symlink("/proc/self/mem", hidden.c_str()) == 0);  // its start is out of reach
    } else {
        Files::Write(hidden, "");
        chmod(hidden.c_str(), 0);
        if (user == 0) REQUIRE(seteuid(65534) == 0);  // root may read everything
    }
    std::string complaint;
    try {
        State().Reload();
    } catch (const UnreadableSaveException& e) {
        complaint = e.Message();
    }
    const bool isSaved = State().Save(true);
    REQUIRE(seteuid(user) == 0);
    CHECK(complaint == "Cannot read '" + hidden + "': " + reason);
    CHECK_FALSE(isSaved);

    REQUIRE(Files::Delete(hidden));
    Files::Move(Folder / "hidden", hidden);
    CHECK(contents() == before);
    State().Reload();
    CHECK(Coins() == 7);
    CHECK_FALSE(Music());
}

TEST_CASE("A player whose save cannot be read is told so, and nothing else happens") {
    const TemporaryFolder folder;
    Files::CreateFolder(folder / "save.json");
    Program::Options options = Program::Parse({"--headless", "--data", folder.Path});
    CHECK_THROWS_AS(Program(options).Run(), UnreadableSaveException);

    options.Notice = "The reason";
    options.Seconds = 5;
    {
        Program program(options);
        program.Frame(0.1);
        Engine::ClickAt("Close");
        program.Run();
        CHECK_FALSE(Engine::World::Get().IsPlaying());
    }
    CHECK(Files::List(folder.Path) == std::vector{folder / ".lock"});
    Engine::Device::Shared() = Engine::Device();
    Configs::Current() = {};
}

TEST_CASE_FIXTURE(Saves, "What a save has lost under a damaged name is still in its backup") {
    std::string name = "currency";
    SUBCASE("coins") {}
    SUBCASE("levels") {
        name = "progress";
    }
    Coins() = 1;
    Record<ProgressControllerState>("progress").CurrentLevelIndex = 11;
    State().Save(true);
    State().Save(true);
    Coins() = 2;
    State().Save(true);
    const std::string damaged =
        Runtime::ReplaceAll(Files::ReadText(File), '"' + name + "\":{", "\"#" + name.substr(1) + "\":{");
    Files::Write(File, damaged);
    Log.Take();

    State().Reload();
    CHECK(Coins() == 1);
    CHECK(Record<ProgressControllerState>("progress").CurrentLevelIndex == 11);
    CHECK(Log.Take() ==
          Texts{"Error: '" + File + "' has lost what it held under '" + name + "': its backup counts"});
    CHECK(Files::ReadText(File + ".unusable") == damaged);

    // A backup that lacks the same record helps nobody.
    Files::Write(File, Save(Currency(5)));
    Files::Write(File + ".bac", Save(Currency(4)));
    State().Reload();
    CHECK(Coins() == 5);
}

TEST_CASE_FIXTURE(Saves, "A copy of a save is loaded by its suffix") {
    Start(Save(Currency(5)));
    Files::Replace(File + ".bac", File);
    GameStateSerializer::CopyStateWithExtension("save.json", ".copy");
    Coins() = 0;
    CHECK(GameStateSerializer::TryLoad(State(), false, ".copy"));
    CHECK(Coins() == 5);
}

TEST_CASE_FIXTURE(Saves, "The text of a save is read back without touching the game") {
    const auto read = GameStateSerializer::CreateStateFromJson(State(), Save(Currency(Coins() + 1)), false);
    REQUIRE(read);
    const auto& purse = dynamic_cast<const CurrencyControllerState&>(*read->ControllerStates.At("currency"));
    CHECK(purse.Currencies.Get(CurrencyType::Soft) == Coins() + 1);

    Log.Take();
    CHECK_FALSE(GameStateSerializer::CreateStateFromJson(State(), "{}", false));
    CHECK(Log.Take().size() == 1);
}

TEST_CASE_FIXTURE(Saves, "A clock that testers turned back starts without a last time") {
    Engine::Device::Shared().Profile.IsProduction = false;
    Start(Save(
        Runtime::Format(R"("time":{{"$type":"{0}TimeControllerState, Any","TimeCheatOffset":-60}})", Types)));
    CHECK(State().TimeController->TimeCheatOffsetInSeconds() == -60);
    CHECK(State().TimeController->IsAvailable());
}

TEST_CASE_FIXTURE(Saves, "The device keeps its settings when the player's save is lost") {
    Music() = false;
    Coins() = 5;
    State().Save(true);
    Files::Delete(File);
    Files::Delete(File + ".bac");
    State().Reload();
    CHECK(State().IsFirstSession);
    CHECK(Coins() == 0);
    CHECK_FALSE(Music());

    // And the other way round.
    Start(Save(Currency(5)), "broken");
    CHECK_FALSE(State().IsFirstSession);
    CHECK(Coins() == 5);
    CHECK(Music());
}

TEST_CASE_FIXTURE(Saves, "What a newer client saved is neither read nor overwritten") {
    const std::string newer = Save(Currency(5), 103000000);
    const std::string newerRecord = Save(Currency(5, 2));
    const std::string newerClass = Save(R"("currency":{"$type":"New.State, Any","cfg_ver":2})");
    struct Case {
        std::string Save, LocalSave;
        bool IsFirstSession;
    };
    const Case cases[] = {{newer, "", false},
                          {newerRecord, "", false},
                          {newerClass, "", false},
                          {"", newer, true},
                          {newer, newer, false}};
    for (const auto& [save, localSave, isFirstSession] : cases) {
        CAPTURE(save);
        CAPTURE(localSave);
        Start(save, localSave);
        CHECK(State().IsFromFuture);
        CHECK(State().IsFirstSession == isFirstSession);
        CHECK(State().VersionController->ForceDeprecatedFlag);
        CHECK(Coins() == 0);
        CHECK_FALSE(State().Save(true));
        CHECK_FALSE(State().SaveLocalOnly());
        CHECK_FALSE(State().ReplaceSave(StateData()));
        CHECK(Files::Exists(File) == !save.empty());
        if (!save.empty()) CHECK(Files::ReadText(File) == save);
        if (!localSave.empty()) CHECK(Files::ReadText(LocalFile) == localSave);
    }
    // Nor does an older version that still lies beside it take its place.
    Files::Write(File, newer);
    Files::Write(File + ".bac", Save(Currency(1)));
    State().Reload();
    CHECK(State().IsFromFuture);
    CHECK(Files::ReadText(File) == newer);

    // The last numbers of a version only tell of corrections.
    Start(Save(Currency(5), 102010000));
    CHECK_FALSE(State().IsFromFuture);
    CHECK(Coins() == 5);
}

TEST_CASE_FIXTURE(Saves, "A save that cannot be written is tried again") {
    Coins() = 1;
    REQUIRE(State().Save(true));
    Coins() = 2;
    Log.Take();

    const bool isSaved = [&] {
        const SmallDisk disk(1000);
        return State().Save(true);
    }();

    CHECK_FALSE(isSaved);
    CHECK(Log.Take() == Texts{"Exception: GameStateSaveException: Failed to save state: 'save.json'."});
    CHECK(Log.Preferences.GetText("save.json_latest_result") == "WriteFileException");
    CHECK(Files::ReadText(File).find("\"Soft\":1") != std::string::npos);
    World.SetPaused(true);
    CHECK(Files::ReadText(File).find("\"Soft\":2") != std::string::npos);
}

TEST_CASE("A folder that nobody may write to costs the saves, not the game") {
    TestWorld world;
    GameState::TryCreateWithDocumentPath("/proc/self");
    Coins() = 1;
    CHECK_FALSE(GameState::Instance().Save(true));
    CHECK(Coins() == 1);
    CHECK_FALSE(GameState::Instance().ReplaceSave(StateData()));
    CHECK(Coins() == 1);
}

TEST_CASE_FIXTURE(Saves, "Another save takes the place of the present one") {
    Coins() = 1;
    Music() = false;
    State().Save(true);
    const std::string cloud = Save(Currency(50));
    const auto remote = StateData::CreateFromJson(State(), cloud, false);
    CHECK(State().ReplaceSave(*remote));
    CHECK(Coins() == 50);
    CHECK(Music());
    Start(Files::ReadText(File));
    CHECK(Coins() == 50);

    SUBCASE("a reset starts from the beginning") {
        Log.Preferences.SetText("kept", "x");
        State().ResetGame(false);
        CHECK(Log.Preferences.Has("kept"));
        State().ResetGame(true);
        CHECK_FALSE(Log.Preferences.Has("kept"));
        CHECK(State().IsFirstSession);
        CHECK(Files::Exists(File));
    }
    SUBCASE("deleted files leave the running game alone") {
        for (const char* left : {".bac.tmp", ".bac.bac"}) Files::Write(File + left, "x");
        State().ResetProfile();
        CHECK(Files::List(Folder.Path, "*ave.json*").empty());
    }
    CHECK(Coins() == (State().IsFirstSession ? 0 : 50));
}

TEST_CASE_FIXTURE(Saves, "Of two saves the one with more progress is kept, then the one with more payments") {
    auto& progress = Record<ProgressControllerState>("progress");
    progress.CurrentLevelIndex = 120;

    struct Case {
        int32_t RegularLevels, Round, PrestigeLevels;
        float Paid;
        StateCompareResult Expected;
    };
    const Case cases[] = {
        {119, 0, 0, 9, StateCompareResult::Local},      {121, 0, 0, 0, StateCompareResult::Remote},
        {100, 2, 25, 0, StateCompareResult::Remote},    {120, 0, 25, 0, StateCompareResult::Local},
        {120, 0, 0, 4.99f, StateCompareResult::Remote},
    };
    for (const Case& test : cases) {
        CAPTURE(test.RegularLevels);
        CAPTURE(test.Paid);
        const auto remoteProgress = std::make_shared<ProgressControllerState>();
        remoteProgress->CurrentLevelIndex = test.RegularLevels;
        remoteProgress->PrestigeState.PrestigeRoundIndex = test.Round;
        remoteProgress->PrestigeState.TotalPrestigeLevelsCompleted = test.PrestigeLevels;
        const auto purchases = std::make_shared<PurchasesControllerState>();
        purchases->PlayerInfo.AddPurchase("Pack", "pack", test.Paid, {});
        StateData remote;
        remote.ControllerStates = {{"progress", remoteProgress}, {"purchases", purchases}};
        CHECK(StateDataComparator::Compare(&remote) == test.Expected);
    }

    StateData remote;
    CHECK(StateDataComparator::Compare(&remote) == StateCompareResult::Local);
    remote.ControllerStates.Add("currency", std::make_shared<CurrencyControllerState>());
    Log.Take();
    CHECK(StateDataComparator::Compare(&remote) == StateCompareResult::Local);
    CHECK(StateDataComparator::Compare(nullptr) == StateCompareResult::Local);
    CHECK(Log.Take() ==
          Texts{"Exception: StateDataComparisonException: StateDataComparator.CompareByMaxLevel: can't find "
                "progress data in remote state",
                "Exception: StateDataComparisonException: StateDataComparator.Compare: remote state type "
                "mismatch, expected Rerorod.Core.State.StateData, got "});
    remote.ChangedExternally = true;
    CHECK(StateDataComparator::Compare(&remote) == StateCompareResult::Remote);
    Coins() = 1;
    CHECK(StateDataComparator::CompareByCurrency(remote) == StateCompareResult::Local);
}

TEST_CASE_FIXTURE(Saves, "Only the first two numbers make a client older") {
    CHECK(VersionUtility::IsVersionFromPast(101009000));
    CHECK_FALSE(VersionUtility::IsVersionFromPast(102000000));
    CHECK_FALSE(VersionUtility::IsLess(QL::VersionInfo::FromString("x"), QL::VersionInfo(1, 0, 0, 0)));
}

TEST_CASE_FIXTURE(Saves, "A flood of unknown records does not hold the start up") {
    std::string unknown;
    for (int i = 0; i < 100'000; ++i) unknown += '"' + std::to_string(i) + R"(":{"$type":"A, B"},)";
    Start(Save(unknown + Currency(7)));
    CHECK(Coins() == 7);
}
