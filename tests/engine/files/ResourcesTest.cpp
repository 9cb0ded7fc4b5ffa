#include <doctest/doctest.h>
#include <zip.h>

#include "engine/files/Archive.h"
#include "engine/files/Resources.h"
#include "engine/files/TemporaryFolder.h"

using namespace Engine;

namespace {

using Contents = std::vector<std::pair<std::string, std::string>>;

/// An archive of the entries, not compressed, so that tests can damage known bytes.
std::string MakeArchive(const Contents& entries) {
    const TemporaryFolder folder;
    zip_t* zip = zip_open((folder / "zip").c_str(), ZIP_CREATE, nullptr);
    for (const auto& [name, content] : entries) {
        if (name.ends_with('/')) {
            zip_dir_add(zip, name.c_str(), 0);
            continue;
        }
        const zip_int64_t index =
            zip_file_add(zip, name.c_str(), zip_source_buffer(zip, content.data(), content.size(), 0), 0);
        zip_set_file_compression(zip, index, ZIP_CM_STORE, 0);
    }
    REQUIRE(zip_close(zip) == 0);
    return Files::ReadBytes(folder / "zip");
}

}  // namespace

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
