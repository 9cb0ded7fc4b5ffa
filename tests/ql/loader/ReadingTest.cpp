/*
 * Follows a config from its sources to the cache: embedded resources, files saved by an earlier
 * run, and the fallback from the second to the first. The values tell the source, since embedded
 * configs hold 1 (11 for the loud variant) and downloaded ones 2. Most cases download with Update,
 * damage the folder, and call Start to act as the next run of the program. The last case needs no
 * game and checks how file names are taken apart.
 */
#include <sys/stat.h>
#include <unistd.h>

#include "Game.h"
#include "ql/docs/EncodingUtils.h"

namespace Files = Engine::Files;

TEST_CASE("configs are read once, by variant, and can be changed before") {
    Game game;
    game.Loader->SetConfigPreprocessor(
        [](Engine::XmlNode root, const std::string& configName, const std::string& variant) {
            // The root is passed by value, yet the change reaches the config, so the node refers
            // to the document and is no copy of it. Any other variant stays untouched.
            if (variant == "loud") root.SetAttribute("value", configName == "SoundConfig" ? "99" : "0");
            return true;
        });
    const auto loud = game.Loader->GetLatest<SoundConfig>("loud");
    CHECK(loud->Value == 99);
    CHECK(game.Sound() == 1);
    // Compares pointers: no variant and an empty one must share a single cached object.
    CHECK(game.Loader->GetLatest<SoundConfig>("") == game.Loader->GetLatest<SoundConfig>());
    CHECK(game.Loader->GetLatest<SoundConfig>("loud") == loud);
    game.Loader->SetConfigPreprocessor(nullptr);
    // Without this the cached object with 99 would be returned again, although the preprocessor is
    // gone.
    game.Loader->Unload<SoundConfig>("loud");
    CHECK(game.Loader->GetLatest<SoundConfig>("loud")->Value == 11);
    // Unloading drops the cached entry, not the object that a caller still holds.
    CHECK(loud->Value == 99);

    // Never registered, so there is no pack in which to look for it.
    struct UnregisteredConfig : NumberConfig {};
    CHECK_FALSE(game.Loader->GetLatest<UnregisteredConfig>());
    CHECK_FALSE(game.Loader->GetLatest<MusicConfig>("missing"));
    Engine::Resources::Shared().Add("Configs/Events/MusicConfig_bad.xml", "<root throws=''/>");
    CHECK_FALSE(game.Loader->GetLatest<MusicConfig>("bad"));
    // A single entry: the unregistered type and the missing variant yield null without a word in
    // the log.
    CHECK(game.Log.Take() ==
          Texts{"Exception: ConfigParseException: Failed to parse config: 'MusicConfig_bad.xml'"});
}

TEST_CASE("an embedded config can be read in two steps") {
    Game game;
    const Engine::XmlDocument asset = game.Loader->LoadEmbeddedAsset<SoundConfig>();
    const auto read = game.Loader->LoadEmbeddedFromDocument<SoundConfig>(asset);
    // With the resources emptied, whatever read brings in can come only from the document loaded
    // before.
    Engine::Resources::Shared() = {};
    // Shows that preparing the step has not yet put anything into the cache.
    CHECK_FALSE(game.Loader->GetLatest<SoundConfig>());
    read();
    const auto sound = game.Loader->GetLatest<SoundConfig>();
    REQUIRE(sound);
    // Running the step again must keep the object that is already cached.
    read();
    CHECK(game.Loader->GetLatest<SoundConfig>() == sound);
    CHECK_FALSE(game.Loader->LoadEmbeddedAsset<SoundConfig>());
}

TEST_CASE("damaged files of the last run give way to the embedded configs") {
    Game game;
    game.OfferBoth(2);
    game.Update();
    const std::string state = Files::ReadText(game.Folder / "configs.xml");

    SUBCASE("a config") {
        // Valid XML with a good value, but not the text whose checksum was saved, so the file is
        // rejected. MusicConfig is untouched and stays at 2.
        Files::Write(game.Folder / "SoundConfig.xml", ConfigText(3));
        game.Start();
        CHECK(game.Sound() == 1);
        CHECK(game.Music() == 2);
        CHECK_FALSE(game.Loader->HasConfigInSave<SoundConfig>());
        CHECK_FALSE(Files::Exists(game.Folder / "SoundConfig.xml"));
    }
    SUBCASE("a config that has a backup") {
        // The second update leaves a backup behind, from which the emptied file can be recovered.
        game.Update();
        Files::Write(game.Folder / "SoundConfig.xml", "");
        game.Start();
        // The first call returns a step and the second pair of brackets runs it, which fills the
        // cache from the saved files.
        game.Loader->LoadFromSaveToCache<SoundConfig>()();
        CHECK(game.Sound() == 2);
    }
    SUBCASE("a config that an earlier program took, and this one refuses") {
        const std::string config = "<root throws=''/>";
        Files::Write(game.Folder / "SoundConfig.xml", config);
        const auto checksum = [](const std::string& text) {
            return Runtime::ToText(QL::HashUtils::Crc32String(text));
        };
        // Puts the checksum of the refused text into the list, so the file passes that test and
        // fails only when parsed. Both configs were saved with the same text, so the entry of
        // MusicConfig changes too; only SoundConfig is looked at here.
        Files::Write(game.Folder / "configs.xml",
                     Runtime::ReplaceAll(state, checksum(ConfigText(2)), checksum(config)));
        game.Start();
        CHECK(game.Sound() == 1);
        CHECK(game.Log.Take() ==
              Texts{"Exception: ConfigParseException: Failed to parse config: 'SoundConfig.xml'"});
        // The log was emptied above. A further run must still come out at the embedded value.
        game.Start();
        CHECK(game.Sound() == 1);
    }
    SUBCASE("the list of saved configs") {
        // Three kinds of damage: text that is no XML, a config without a name, and a pack whose
        // name is empty.
        for (const std::string& damaged :
             {std::string("<root"), Runtime::ReplaceAll(state, "name=\"MusicConfig.xml\"", ""),
              Runtime::ReplaceAll(state, "name=\"Events\"", "name=\"\"")}) {
            CAPTURE(damaged);
            Files::Write(game.Folder / "configs.xml", damaged);
            // Otherwise the list could be restored from its backup and the damage would go
            // unnoticed.
            Files::Delete(game.Folder / "configs.xml.bac");
            game.Start();
            CHECK(game.Sound() == 1);
            CHECK_FALSE(Files::Exists(game.Folder / "configs.xml"));
        }
    }
}

TEST_CASE("a folder in which nothing can be changed does not keep the embedded configs away") {
    Game game;
    game.OfferBoth(2);
    game.Update();
    Files::Write(game.Folder / "SoundConfig.xml", ConfigText(3));
    const uid_t user = geteuid();
    // Takes away the right to write in the folder, so files in it can be neither created, renamed
    // nor deleted.
    REQUIRE(chmod(game.Folder.Path.c_str(), 0555) == 0);
    if (user == 0) REQUIRE(seteuid(65534) == 0);  // nothing is locked for root
    game.Start();
    // Results are kept and checked only at the end, so that the user and the folder's mode are
    // restored first.
    const int damaged = game.Sound();
    // Files saved under another version are not used, hence the embedded 1 instead of the saved 2.
    game.Start({1, 0, 1, 0});
    const int ofOtherVersion = game.Music();
    game.World.Step();
    // The user has to come back before the mode does, because only the owner or root may change
    // it. Without both steps the temporary folder could not be removed.
    REQUIRE(seteuid(user) == 0);
    REQUIRE(chmod(game.Folder.Path.c_str(), 0755) == 0);
    CHECK(damaged == 1);
    CHECK(ofOtherVersion == 1);
}

TEST_CASE("without downloads the embedded configs are the newest") {
    Game game;
    game.OfferBoth(2);
    game.Update();
    game.Settings.EnableConfigs = false;
    game.Start();
    // Throws away the requests of the update above, so the check below sees new ones only.
    game.Cdn.TakeRequests();
    // Must be resolved on return, as no frame passes here.
    CHECK(game.Loader->DownloadNewestConfigs().IsResolved());
    CHECK(game.Cdn.TakeRequests().empty());
    // Starts as true to prove that the call really writes its answer.
    bool isOutdated = true;
    CHECK(game.Loader->GetOutdatable<SoundConfig>(isOutdated)->Value == 1);
    CHECK_FALSE(isOutdated);
}

TEST_CASE("a file name tells the config, its variant and where it lies") {
    struct Case {
        std::string FileName;
        std::string Config;  // empty when it is no config's name
        std::string Variant;
        std::string Path;
    };
    QL::ConfigsSettings settings;
    // Only SoundConfig is registered. The name of MusicConfig can still be taken apart, but no
    // path is known for it.
    settings.RegisterConfig<SoundConfig>("Main");
    const Engine::ConsoleRecorder console;
    // The first underscore ends the config's name and the rest is the variant:
    // "SoundConfig_b_c.xml" gives "SoundConfig" and "b_c". An empty variant leads to the plain
    // path, and the ending must be ".xml" in small letters.
    for (const Case& expected :
         {Case{"SoundConfig.xml", "SoundConfig", "", "Configs/Main/SoundConfig"},
          Case{"SoundConfig_b_c.xml", "SoundConfig", "b_c", "Configs/Main/SoundConfig_b_c"},
          Case{"SoundConfig_.xml", "SoundConfig", "", "Configs/Main/SoundConfig"},
          Case{"MusicConfig.xml", "MusicConfig", "", ""}, Case{"SoundConfig.b.xml", "", "", ""},
          Case{"SoundConfig.XML", "", "", ""}}) {
        CAPTURE(expected.FileName);
        const auto name = QL::ConfigsUtils::TryParseConfigFileName(expected.FileName);
        // Two truths compared: a name must be found exactly when the row expects a config.
        REQUIRE(name.has_value() != expected.Config.empty());
        if (!name) continue;
        CHECK(name->Config == expected.Config);
        CHECK(name->Variant == expected.Variant);
        CHECK(QL::ConfigsUtils::GetEmbeddedConfigPathByFileName(settings, expected.FileName) ==
              expected.Path);
    }
    CHECK(console.Count(Engine::ConsoleLevel::Error) == 2);
}
