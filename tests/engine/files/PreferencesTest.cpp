#include <doctest/doctest.h>

#include "engine/files/Preferences.h"
#include "engine/files/TemporaryFolder.h"
#include "engine/objects/Console.h"

using namespace Engine;

TEST_CASE("preferences keep their type and outlive the program") {
    const TemporaryFolder folder;
    const std::string file = folder / "preferences";
    const std::string text = "tab\t, line\n, \\n and Ж";
    {
        Preferences preferences(file);
        preferences.SetText(text, text);
        preferences.SetInt("int", INT32_MIN);
        preferences.SetFloat("float", 0.1f);
        preferences.SetInt("gone", 1);
        preferences.Save();
        preferences.Delete("gone");
        preferences.Save();
    }
    Preferences preferences(file);
    CHECK(preferences.GetText(text) == text);
    CHECK(preferences.GetInt("int") == INT32_MIN);
    CHECK(preferences.GetFloat("float") == 0.1f);
    CHECK(preferences.GetText("int", "missing") == "missing");
    CHECK(preferences.GetFloat("int", 5) == 5);
    CHECK_FALSE(preferences.Has("gone"));

    preferences.DeleteAll();
    preferences.Save();
    CHECK_FALSE(Preferences(file).Has("int"));
}

TEST_CASE("wherever the file was cut, nothing that was stored before the last change is lost") {
    const TemporaryFolder folder;
    const std::string file = folder / "preferences";
    Preferences preferences(file);
    preferences.SetText("name", "Ann");
    preferences.SetInt("coins", 1234);
    preferences.Save();
    preferences.SetInt("coins", 5678);
    preferences.Save();
    const std::string whole = Files::ReadBytes(file);
    const std::string previous = Files::ReadBytes(file + ".bac");

    for (size_t length = 0; length <= whole.size(); ++length) {
        CAPTURE(length);
        Files::Write(file, whole.substr(0, length));
        Files::Write(file + ".bac", previous);
        for (int start = 0; start < 2; ++start) {  // the first start mends the file for the second
            const Preferences read(file);
            CHECK(read.GetText("name") == "Ann");
            const int32_t coins = read.GetInt("coins");
            CHECK((coins == 1234 || coins == 5678));
        }
    }
}

TEST_CASE("a change that cannot be saved is reported and holds") {
    const TemporaryFolder folder;
    const ConsoleRecorder console;
    Preferences preferences(folder / "missing/preferences");
    preferences.SetInt("level", 3);
    for (int frame = 0; frame < 3; ++frame) preferences.Save();
    CHECK(preferences.GetInt("level") == 3);
    CHECK(console.Count(ConsoleLevel::Exception) == 1);

    Files::CreateFolder(folder / "missing");
    preferences.SetInt("level", 3);
    preferences.Save();
    CHECK(Preferences(folder / "missing/preferences").GetInt("level") == 3);
}
