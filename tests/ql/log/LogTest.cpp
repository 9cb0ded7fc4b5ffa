#include <doctest/doctest.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <regex>
#include <thread>

#include "engine/device/Device.h"
#include "engine/files/Resources.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/objects/World.h"
#include "ql/log/FileTraceHandler.h"
#include "ql/log/ILogger.h"
#include "ql/log/Log.h"
#include "ql/log/LogUtility.h"
#include "runtime/Describe.h"
#include "support/LogRecorder.h"

using namespace QL;

namespace {

struct GameLogTag {
    enum Value : int32_t { GameState = 101, Utils = 110, Gameplay = 123 };
};
DESCRIBE_ENUM(GameLogTag::Value, "Test.GameLogTag", GameState, Utils, Gameplay)

/// Counts how often somebody wants to read it.
struct Costly {
    std::string ToString() const {
        ++Reads;
        return "text";
    }
    static inline int Reads = 0;
};

struct DataFolder {
    DataFolder() { Engine::Device::Shared().Profile.DataFolder = Folder.Path; }
    ~DataFolder() { Engine::Device::Shared().Profile.DataFolder.clear(); }

    std::vector<std::string> LogFiles() const { return Engine::Files::List(Folder.Path, "ZV_Log_*.log"); }
    /// The session file without its times.
    std::string Log() const {
        REQUIRE(LogFiles().size() == 1);
        return std::regex_replace(Engine::Files::ReadText(LogFiles()[0]),
                                  std::regex("\\[D:\\] (\\d\\d/\\d\\d/\\d{4} )?\\d\\d:\\d\\d:\\d\\d; "), "");
    }
    TemporaryFolder Folder;
};

}  // namespace

TEST_CASE("errors always pass the filters, other levels only with their tag") {
    LogRecorder log(&typeid(GameLogTag::Value));
    LogUtility::ActiveTypes().Set({LogType::Warning});
    LogUtility::ActiveTags().Set({LogTag::Json});

    Log::TraceWarning(LogTag::Json, "passes");
    Log::TraceWarning(LogTag::Web, "wrong tag");
    Log::Trace(LogTag::Json, "wrong level");
    Log::TraceFormat(LogTag::Json, "{0}", Costly());
    CHECK(Costly::Reads == 0);
    Log::TraceErrorFormat(LogTag::Web, "{0} {1}", Costly(), 7);
    CHECK(Costly::Reads == 1);
    Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::FormatException>("bad"), true);
    Log::TraceException({}, true);
    CHECK(log.Take() == Texts{"Warning: passes", "Error: text 7", "Exception: FormatException: bad"});

    Log::TraceErrorFormat(LogTag::Web, "{0} of {1}", 1);  // a wrong pattern must not reach the caller
    CHECK(log.Take().at(0).starts_with("Error: {0} of {1}"));
}

TEST_CASE("the checks name what is missing") {
    LogRecorder log;
    Engine::World world;
    const auto object = Engine::SceneObject::Create("Kitchen");
    Log::TraceErrorIfNull(LogTag::Utils, "object", object);
    object->Destroy();
    Log::TraceErrorIfNull(LogTag::Utils, "object", object);
    Log::TraceErrorIfNullOrEmpty(LogTag::Utils, nullptr, "Dishes", std::vector<int>());
    CHECK(log.Take() == Texts{"Error: Missing object", "Error: Collection Dishes is empty"});
}

TEST_CASE("the console shows the tag and the place, and none of the engine's own lines twice") {
    LogRecorder log(&typeid(GameLogTag::Value));
    Engine::World world;
    const auto object = Engine::SceneObject::Create("Kitchen");
    Log::TraceError(GameLogTag::GameState, object.Get(), "lost");
    Log::TraceError(LogTag::System, "hidden");
    Engine::Console::Error("by the engine");
    REQUIRE(log.Console.Lines.size() == 2);
    CHECK(log.Console.Lines[0].Text == "[GameState] lost (at Kitchen)");
    CHECK(log.Take() == Texts{"Error: lost"});

    for (const auto platform : {Engine::Platform::Android, Engine::Platform::Windows}) {
        Engine::Device::Shared().Profile.Platform = platform;
        Log::TraceException(Runtime::ExceptionPtr::Make<Runtime::Exception>("x"), false);
        CHECK(static_cast<bool>(log.Console.Lines.back().Exception) ==
              (platform == Engine::Platform::Windows));
    }
    Engine::Device::Shared().Profile.Platform = Engine::Platform::Android;
}

TEST_CASE("tags of the same name show where they come from") {
    LogRecorder log(&typeid(GameLogTag::Value));
    const auto tags = LogUtility::TagUtility();
    CHECK(tags->GetName(3) == "Utils");
    CHECK(tags->GetName(99) == "");
    CHECK_FALSE(tags->Contains(99));
    CHECK(tags->Names().size() == 22);
    CHECK(tags->Names().at(10) == "Gameplay");
    CHECK(tags->Names().at(11) == "GameState");  // the case of letters does not count
    CHECK(tags->Names().at(18) == "Utils (GameLogTag)");
    CHECK(tags->IntKeys().at(18) == 110);
    CHECK(tags->Names().at(19) == "Utils (LogTag)");
}

TEST_CASE("stored filters replace those of the settings; what cannot be read is passed over") {
    struct Case {
        const char* Tags;
        const char* Types;
        bool Tag7, Tag8, Warning, Exception;
    };
    for (const Case& c : {
             Case{"", "", true, true, false, true},
             Case{"7|143", "Warning", true, false, true, false},
             Case{"7|x||99999999999", "Wrong|warning", true, false, true, false},
             Case{"x", "x", true, true, false, true},
         }) {
        CAPTURE(c.Tags);
        Engine::Preferences stored;
        stored.SetText("LogTags", c.Tags);
        stored.SetText("LogTypes", c.Types);
        LogRecorder log(nullptr, stored);
        CHECK(LogUtility::IsTagRequired(7) == c.Tag7);
        CHECK(LogUtility::IsTagRequired(8) == c.Tag8);
        CHECK(LogUtility::IsTypeRequired(LogType::Warning) == c.Warning);
        CHECK(LogUtility::IsTypeRequired(LogType::Exception) == c.Exception);
        CHECK(log.Take().empty());
    }

    LogRecorder log;
    LogUtility::SetActiveTags({143, 7});
    LogUtility::SetActiveTypes({LogType::Log, LogType::Error});
    CHECK(log.Preferences.GetText("LogTags") == "143|7");
    CHECK(log.Preferences.GetText("LogTypes") == "Log|Error");
}

TEST_CASE("the program's settings choose filters and outputs") {
    Engine::Resources::Shared().Add("LogSettings.txt", "Tags: 7|8\r\nTypes: Any\nHandlers:\n");
    {
        LogRecorder log;
        CHECK(LogUtility::IsTagRequired(8));
        CHECK_FALSE(LogUtility::IsTagRequired(9));
        CHECK(LogUtility::IsTypeRequired(LogType::Assert));
        Log::TraceError(7, "to nobody");
        CHECK(log.Take().empty());
    }
    Engine::Resources::Shared().Add("LogSettings.txt", "");
}

TEST_CASE("the session file keeps all lines in order, from every thread, to its end") {
    DataFolder data;
    const auto tags = LogUtility::TagUtility();
    Engine::World world;
    {
        const auto file = std::make_shared<FileTraceHandler>(tags, "1.2.3.4");
        file->Trace(LogTag::Web, LogType::Log, nullptr, "waits");
        CHECK(data.Log() == "\n[M:] START SESSION. v1.2.3.4\n");
        CHECK_FALSE(world.FindComponent<Engine::Component>());  // a log call changes no scene
        world.Run(3.1, 0.1);
        CHECK(data.Log().ends_with("[Tg:] Web; [Tp:] Log; [M:] waits\n"));

        std::thread worker([&] {
            for (int i = 0; i < 500; ++i) file->Trace(99, LogType::Log, nullptr, "worker");
        });
        for (int i = 0; i < 500; ++i) file->Trace(LogTag::System, LogType::Log, nullptr, "main");
        worker.join();
        file->Trace(LogTag::Web, LogType::Error, nullptr, "at once");
        const std::string log = data.Log();
        CHECK(std::count(log.begin(), log.end(), '\n') == 2 + 1 + 1000 + 1);
        CHECK(log.find("[Tg:] ; [Tp:] Log; [M:] worker\n") != std::string::npos);
        CHECK(log.ends_with("[Tg:] Web; [Tp:] Error; [M:] at once\n"));
        file->TraceException(Runtime::ExceptionPtr::Make<Runtime::Exception>("broken"), true);
        CHECK(data.Log().find(
                  "[Tg:] Utils; [Tp:] Exception; [M:] Exception (important: True): 'Exception: broken") !=
              std::string::npos);
        file->Trace(LogTag::Web, LogType::Log, nullptr, "last");
    }
}

TEST_CASE("a program that ends normally leaves a whole session file") {
    for (const bool hasEngine : {true, false}) {
        CAPTURE(hasEngine);
        DataFolder data;
        std::fflush(nullptr);  // or the child would write the buffers' content once more
        const pid_t child = fork();
        if (child == 0) {
            Engine::Preferences stored;
            stored.SetInt("EnableFileLogging", 1);
            new LogRecorder(nullptr, stored);  // lasts as long as the process
            LogUtility::ActiveTypes().Add(LogType::Log);
            {
                std::unique_ptr<Engine::World> world;
                if (hasEngine) world = std::make_unique<Engine::World>();
                Log::Trace(LogTag::Web, "in the game");
                Engine::Console::Error("by the engine");
            }
            Log::Trace(LogTag::Web, "after the game");
            std::exit(0);
        }
        int status = 0;
        waitpid(child, &status, 0);
        CHECK(WIFEXITED(status));
        CHECK(data.Log() ==
              "\n[M:] START SESSION. v1.2.3.4\n"
              "[Tg:] Web; [Tp:] Log; [M:] in the game\n"
              "[Tg:] System; [Tp:] Error; [M:] by the engine\n"
              "[Tg:] Web; [Tp:] Log; [M:] after the game\n"
              "[M:] END SESSION\n");
    }
}

TEST_CASE("a session file that cannot be written is reported once, and stops nobody") {
    DataFolder data;
    LogRecorder log;
    const auto file = std::make_shared<FileTraceHandler>(LogUtility::TagUtility(), "no/such/folder");
    file->Trace(LogTag::Web, LogType::Error, nullptr, "lost");
    CHECK(log.Console.Count(LogType::Error) == 1);
    CHECK(log.Console.Contains("Log lines are lost"));
}

TEST_CASE("a session that another one follows still ends with the application") {
    DataFolder data;
    const auto count = [&](const std::string& text) {
        std::string all;
        for (const std::string& file : data.LogFiles()) all += Engine::Files::ReadText(file);
        return Runtime::Split(all, text).size() - 1;
    };
    {
        LogRecorder log;
        LogUtility::SetFileHandler();
        LogUtility::SetOverrideFileLoggingEnabled(true);
        CHECK(count("START SESSION") == 2);
        CHECK(count("END SESSION") == 0);
    }
    CHECK(count("END SESSION") == 2);
}

TEST_CASE("the logger for shared code passes only errors on") {
    LogRecorder log;
    LogUtility::ActiveTypes().Add(LogType::Warning);
    CHECK(LogUtility::ActiveTypes().Items().Count() == 3);
    EngineLogger logger;
    logger.TraceWarning(LogTag::Utils, "dropped");
    logger.TraceError(LogTag::Utils, "{as it is}");
    logger.TraceErrorFormat(LogTag::Utils, "{0} of {1}", 1, "two");
    ConsoleLogger().TraceError(LogTag::Utils, "dropped");
    CHECK(log.Take() == Texts{"Error: {as it is}", "Error: 1 of two"});
}
