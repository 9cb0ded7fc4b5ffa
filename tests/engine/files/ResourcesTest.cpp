#include "engine/files/Resources.h"

#include "engine/files/Archive.h"
#include "support/Archives.h"

using namespace Engine;

TEST_CASE("an archive gives its entries in order, from a file or from memory") {
    const std::string bytes = MakeArchive({{"z.xml", "<z/>"}, {"inner/", ""}, {"inner/a.txt", ""}});
    const TemporaryFolder folder;
    Files::Write(folder / "zip", bytes);
    for (const Archive& archive : {Archive::FromMemory(bytes), Archive::FromFile(folder / "zip")}) {
        const std::vector<Archive::Entry>& entries = archive.Entries();
        REQUIRE(entries.size() == 3);
        CHECK(entries[0].Name == "z.xml");
        CHECK(entries[0].Size == 4);
        CHECK(archive.Read(entries[0]) == "<z/>");
        CHECK(entries[1].IsFolder);
        CHECK(archive.Read(entries[2]) == "");
    }
}

TEST_CASE("an archive that is damaged, too large or leads out of its folder is refused") {
    const std::string good = MakeArchive({{"a", "12345"}, {"b", "67890"}});
    std::string damaged = good;
    damaged[good.find("12345")] = 'x';
    const Archive archive = Archive::FromMemory(damaged);
    CHECK_THROWS_AS(archive.Read(archive.Entries()[0]), Runtime::IOException);
    CHECK(archive.Read(archive.Entries()[1]) == "67890");

    CHECK(Archive::FromMemory(good, {.UnpackedSize = 10, .Count = 2}).Entries().size() == 2);
    CHECK_THROWS_AS(Archive::FromMemory(good, {.UnpackedSize = 9, .Count = 2}), Runtime::IOException);
    CHECK_THROWS_AS(Archive::FromMemory(good, {.UnpackedSize = 10, .Count = 1}), Runtime::IOException);
    CHECK_THROWS_AS(Archive::FromMemory(good.substr(0, good.size() / 2)), Runtime::IOException);
    CHECK_THROWS_AS(Archive::FromMemory(""), Runtime::IOException);
    CHECK_THROWS_AS(Archive::FromFile("/none"), Runtime::IOException);
    for (const char* name : {"../a", "a/../../b", "/etc/a"}) {
        CHECK_THROWS_AS(Archive::FromMemory(MakeArchive({{name, "x"}})), Runtime::IOException);
    }
}

TEST_CASE("resources are found by path without extension, whatever they come from") {
    const TemporaryFolder folder;
    Files::CreateFolder(folder / "Configs/Main");
    Files::Write(folder / "Configs/Main/SoundConfig.xml", "\xEF\xBB\xBF<folder/>");
    Files::Write(folder / "Configs/Main/Defs.v2.json", "{}");

    Resources resources;
    resources.AddFolder(folder.Path);
    resources.AddArchive(Archive::FromMemory(
        MakeArchive({{"Icons/", ""}, {"Icons/coin.png", "PNG"}, {"Icons/coin.txt", "gold"}})));

    CHECK(resources.Text("Configs/Main/SoundConfig") == "<folder/>");
    CHECK(resources.Text("Configs/Main/Defs.v2") == "{}");
    CHECK(resources.Bytes("Icons/coin") == "PNG");
    CHECK(resources.Text("Icons/coin") == "gold");
    CHECK(resources.Bytes("Icons/coin.txt") == "gold");
    for (const char* missing : {"Icons", "Icons/coin.gif", "Configs/Main/soundconfig", "", "../etc/passwd"}) {
        CHECK_FALSE(resources.Contains(missing));
    }

    resources.Add("Configs/Main/SoundConfig.xml", "<memory/>");
    CHECK(resources.Text("Configs/Main/SoundConfig") == "<memory/>");
}
