#include <algorithm>

#include "Game.h"
#include "ql/configs/loader/ConfigsLoadingSummary.h"
#include "ql/configs/loader/ConfigsPackProcessTask.h"
#include "ql/core/EventManager.h"
#include "support/SmallDisk.h"

namespace Files = Engine::Files;

static bool Contains(const Texts& lines, std::string_view part) {
    return std::ranges::any_of(lines, [&](const std::string& line) { return line.find(part) != line.npos; });
}

TEST_CASE("an update replaces all configs, for this run and the next ones") {
    for (const bool encrypted : {false, true}) {
        CAPTURE(encrypted);
        Game game;
        game.Settings.EnableEncryptConfigs = encrypted;
        game.Start();
        int updates = 0;
        QL::EventManager::Subscribe<QL::Configs_Updated>(
            nullptr, {&updates, "count", [&](const QL::Configs_Updated&) { ++updates; }});

        const auto shipped = game.Loader->GetLatest<SoundConfig>();
        CHECK(shipped->Value == 1);
        game.OfferBoth(2);
        game.Update();
        CHECK(updates == 1);
        CHECK(shipped->Value == 1);
        CHECK(game.Sound() == 2);
        CHECK(game.Music() == 2);
        CHECK(game.Loader->GetLatest<SoundConfig>() == game.Loader->GetLatest<SoundConfig>());
        CHECK(game.Loader->GetEmbedded<SoundConfig>() == shipped);

        game.Start();
        CHECK(game.Loader->HasConfigInSave<SoundConfig>());
        CHECK(game.Sound() == 2);
        game.Start({1, 0, 1, 0});
        CHECK(game.Sound() == 1);
        CHECK(game.Log.Take() == Texts());
    }
}

TEST_CASE("a bad update leaves the last good configs and says what went wrong") {
    const std::string good = MakeArchive({{"SoundConfig.xml", ConfigText(3)}});
    const auto pack = [](const std::string& content) {
        return LoopbackServer::Answer("200 OK", "", MakeArchive({{"configs/SoundConfig.xml", content}}));
    };
    const auto withSizes = [&](const char* size) {  // as the directory at the archive's end claims them
        std::string archive = good;
        return LoopbackServer::Answer("200 OK", "", archive.replace(good.find("PK\1\2") + 24, 4, size, 4));
    };
    struct Case {
        std::string Name;
        std::string Answer;
        std::string Reason;
        std::string Status;
    };
    const Case cases[] = {
        {"truncated archive", LoopbackServer::Answer("200 OK", "", good.substr(0, good.size() / 2)),
         "main.zip", "UnpackFailed"},
        {"gigabytes", withSizes("\0\0\0\xF0"), "unpacks to more than", "UnpackFailed"},
        {"wrong size", withSizes("\1\0\0\0"), "size", "UnpackFailed"},
        {"error page", LoopbackServer::Answer("200 OK", "", "<html>Try later</html>"), "main.zip",
         "UnpackFailed"},
        {"broken connection", LoopbackServer::Answer("200 OK", "", good).substr(0, 150), "bytes",
         "DownloadFailed"},
        {"silence", LoopbackServer::Stall, "timeout", "DownloadFailed"},
        {"server error", LoopbackServer::Answer("500 Oh", "", ""), "500", "DownloadFailed"},
        {"no XML", pack("<root value='3'"), "SoundConfig.xml", "ParsingFailed"},
        {"megabytes", pack(ConfigText(3) + std::string(5 << 20, ' ')), "too long", "ParsingFailed"},
        {"other root", pack("<toor value='3'/>"), "SoundConfig.xml", "ProcessingFailed"},
        {"against the schema", pack(ConfigText(101)), "maxInclusive", "ProcessingFailed"},
        {"unreadable", pack("<root value='3' share='half'/>"), "half", "LoadingFailed"},
        {"refused", pack(ConfigText(-1)), "SoundConfig.xml", "LoadingFailed"},
        {"throws", pack("<root throws=''/>"), "This config throws", "LoadingFailed"},
    };
    Game game;
    game.OfferBoth(2);
    game.Update();
    const auto lastGood = game.Loader->GetLatest<SoundConfig>();
    for (const Case& bad : cases) {
        CAPTURE(bad.Name);
        game.Log.Console.Lines.clear();
        game.OfferBoth(3);
        game.Cdn.Offer("main.zip", bad.Answer);
        game.Update();
        CHECK(game.Loader->GetLatest<SoundConfig>() == lastGood);
        CHECK(game.Music() == 2);
        CHECK(game.Log.Console.Contains("Main = " + bad.Status));
        CHECK(game.Log.Console.Contains(bad.Reason));
    }
    game.Start();
    CHECK(game.Sound() == 2);
    CHECK(game.Music() == 2);

    game.OfferBoth(4);
    game.Update();
    CHECK(game.Sound() == 4);
}

TEST_CASE("a pack that fails has no configs") {
    const Game game;
    QL::ConfigsPackProcessTask task(std::make_shared<const QL::ConfigsSettings>(game.Settings), "Main");
    task.ArchiveReady(
        MakeArchive({{"SoundConfig.xml", ConfigText(2)}, {"SoundConfig_loud.xml", ConfigText(-1)}}),
        "main.zip");
    while (task.Process()) {
    }
    CHECK(task.Status() == QL::ConfigsPackProcessStatus::LoadingFailed);
    CHECK(task.Configs().empty());
}

TEST_CASE("a server without any pack is named in the log") {
    Game game;
    game.Update();
    CHECK(Contains(game.Log.Take(), game.Cdn.Url() + "/main.zip"));
    game.Cdn.OfferFile("main.zip", MakeArchive({{"SoundConfig.xml", ConfigText(2)}}));
    game.Update();
    CHECK(Contains(game.Log.Take(),
                   "some packs, which stay as they are. Not found: " + game.Cdn.Url() + "/events.zip"));
    game.Update();
    CHECK(game.Log.Take() == Texts());
}

TEST_CASE("a pack that is not where it should be is looked for at its second place") {
    Game game;
    const auto settings = std::make_shared<const QL::ConfigsSettings>(game.Settings);
    const auto packs = std::make_shared<QL::CdnConfigPackLoader>(
        settings, QL::CdnRequest(QL::CdnSettings({game.Cdn.Url()})));
    packs->SecondPackLink = [](const std::string& pack) { return "usual/" + pack; };
    game.Loader = std::make_unique<QL::ConfigsLoader>(QL::VersionInfo(), QL::EngineContext::Instance(),
                                                      settings, packs);
    game.Cdn.OfferFile("main.zip", MakeArchive({{"SoundConfig.xml", ConfigText(2)}}));
    game.Cdn.OfferFile("usual/Main", MakeArchive({{"SoundConfig.xml", ConfigText(3)}}));
    game.Cdn.OfferFile("usual/Events", MakeArchive({{"MusicConfig.xml", ConfigText(3)}}));
    game.Update();
    game.Update();
    CHECK(game.Sound() == 2);
    CHECK(game.Music() == 3);
    CHECK(game.Log.Take() ==
          Texts{"Error: ConfigsLoader: the server has no events.zip, and usual/Events takes its place"});
}

TEST_CASE("configs that cannot be written do not count, and leave nothing behind") {
    Game game;
    game.OfferBoth(2);
    game.Update();
    const std::vector<std::string> files = Files::List(game.Folder.Path);
    game.OfferBoth(3);
    game.Cdn.OfferFile("events.zip",
                       MakeArchive({{"MusicConfig.xml", ConfigText(3) + std::string(5000, '\n')}}));
    {
        const SmallDisk disk(4000);
        game.Update();
    }
    CHECK(Contains(game.Log.Take(), "Failed to process config pack: 'Events'"));
    CHECK(game.Sound() == 2);
    CHECK(Runtime::Join(" ", Files::List(game.Folder.Path)) == Runtime::Join(" ", files));
    game.Start();
    CHECK(game.Sound() == 2);
    CHECK(game.Music() == 2);
}

TEST_CASE(
    "a pack that the CDN does not have keeps its configs, and foreign files in a pack are passed over") {
    Game game;
    bool isOutdated = false;
    CHECK(game.Loader->GetOutdatable<MusicConfig>(isOutdated)->Value == 1);
    CHECK(isOutdated);

    game.Cdn.OfferFile("main.zip", MakeArchive({{"inner/", ""},
                                                {"inner/SoundConfig.xml", "\uFEFF\uFEFF" + ConfigText(2)},
                                                {"SoundConfig_loud.xml", ConfigText(22)},
                                                {".SoundConfig.xml", "hidden"},
                                                {"MusicConfig.xml", "of another pack"},
                                                {"UnknownConfig.xml", "of another version"},
                                                {"readme.txt", "for people"}}));
    game.Update();
    CHECK(game.Sound() == 2);
    CHECK(game.Loader->GetLatest<SoundConfig>("loud")->Value == 22);
    CHECK(game.Loader->GetOutdatable<MusicConfig>(isOutdated)->Value == 1);
    CHECK_FALSE(isOutdated);
    CHECK(game.Log.Take().size() == 1);  // the missing pack
    game.Start();
    CHECK(game.Sound() == 2);
}

TEST_CASE("an update that cannot put all its files in place takes the others back") {
    Game game;
    game.OfferBoth(2);
    game.Update();
    Files::CreateFolder(game.Folder / "MusicConfig.xml.bac");  // in the way of the second file
    game.OfferBoth(3);
    game.Update();
    game.Update();
    CHECK(Contains(game.Log.Take(), "ConfigPackProcessException"));
    game.Start();
    CHECK(game.Sound() == 2);
    CHECK(game.Music() == 2);
}

TEST_CASE("updates are at least a period apart, and only one runs at a time") {
    Game game;
    game.OfferBoth(2);
    CHECK(game.Loader->CanStartDownloadNewConfigs());
    const Engine::Promise<> update = game.Loader->DownloadNewestConfigs();
    CHECK_FALSE(update.IsSettled());
    CHECK_FALSE(game.Loader->DownloadNewestConfigs().IsSettled());
    CHECK_FALSE(game.Loader->CanStartDownloadNewConfigs());
    game.Finish(update);
    CHECK(game.Cdn.TakeRequests().size() == 2);

    game.World.Step(100);
    CHECK(game.Loader->DownloadNewestConfigs().IsResolved());
    game.World.Step(100);
    CHECK_FALSE(game.Loader->DownloadNewestConfigs().IsSettled());

    SUBCASE("the program ends in the middle") {
        game.World.Quit();
    }
    SUBCASE("so does the loader") {
        game.Loader.reset();
    }
    for (int i = 0; i < 20; ++i) game.World.Step();
}

TEST_CASE("unchanged packs are not sent again, but after a failure all are") {
    Game game;
    game.Settings.EnableETagChangedCheck = true;
    game.Start();
    const std::string archive = MakeArchive({{"SoundConfig.xml", ConfigText(2)}});
    const auto asksForChange = [&] {
        game.Update();
        return Contains(game.Cdn.TakeRequests(), "If-None-Match: \"v2\"");
    };
    game.Cdn.OfferFile("main.zip", archive, "ETag: \"v2\"\r\n");
    CHECK_FALSE(asksForChange());
    game.Cdn.Offer("main.zip", "HTTP/1.1 304 Not Modified\r\n\r\n");
    CHECK(asksForChange());
    CHECK(game.Sound() == 2);

    game.Cdn.Offer("events.zip", LoopbackServer::Answer("500 Oh", "", ""));
    CHECK(asksForChange());
    game.Cdn.Offer("events.zip", LoopbackServer::Answer("404 Gone", "", ""));
    game.Cdn.OfferFile("main.zip", archive, "ETag: \"v2\"\r\n");
    CHECK_FALSE(asksForChange());
    CHECK(asksForChange());
}

TEST_CASE("packs come from other servers on demand, or from none, and the summary tells which came") {
    for (const bool isActive : {true, false}) {
        Game game;
        game.Settings.EnableDetailedSummary = true;
        Cdn other;
        other.OfferFile("main.zip", MakeArchive({{"SoundConfig.xml", ConfigText(5)}}));
        const auto settings = std::make_shared<const QL::ConfigsSettings>(game.Settings);
        game.Loader = std::make_unique<QL::ConfigsLoader>(
            QL::VersionInfo(), QL::EngineContext::Instance(), settings,
            std::make_shared<QL::CdnConfigPackLoader>(
                settings, QL::CdnRequest(QL::CdnSettings({game.Cdn.Url()})), Texts{other.Url()}, isActive));
        game.Update();
        CHECK(game.Sound() == (isActive ? 5 : 1));
        CHECK(game.Cdn.TakeRequests().empty());

        const QL::ConfigsLoadingSummary summary = QL::ConfigsLoadingSummary::Latest.value();
        CHECK(summary.Success);
        CHECK(summary.Statuses.At("Main").IsEmbedded == !isActive);
        CHECK(summary.Statuses.At("Events").IsEmbedded);
    }
}

TEST_CASE("a document that ships can be held against its schema") {
    Game game;
    Engine::Resources::Shared().Add("Configs/TooLoud.xml", ConfigText(101));
    QL::XmlValidator validator;
    CHECK(validator.LoadXmlDocumentFromAssetsWithSchema("Configs/Main/SoundConfig", "SoundConfig"));
    CHECK_FALSE(validator.LoadXmlDocumentFromAssetsWithSchema("Configs/TooLoud", "SoundConfig"));
    CHECK(Contains(game.Log.Take(), "ConfigValidateException"));

    // Without a usable base each document is taken as it is, and each time the log tells.
    Engine::Resources::Shared().Add("ConfigSchemas/BaseSchema.xml", "<xs:schema");
    QL::XmlValidator baseless;
    for (int i = 0; i < 2; ++i) {
        CHECK(baseless.LoadXmlDocumentFromAssetsWithSchema("Configs/TooLoud", "SoundConfig"));
        CHECK(Contains(game.Log.Take(), "XmlException"));
    }
}
