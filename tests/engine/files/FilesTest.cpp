#include <doctest/doctest.h>
#include <signal.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <cerrno>
#include <vector>

#include "engine/files/Files.h"
#include "engine/files/TemporaryFolder.h"
#include "runtime/Random.h"
#include "support/SmallDisk.h"

using namespace Engine;
using Files::Previous;

namespace {

/// The error number of what the action throws, 0 when it succeeds.
template <class Action>
int ErrorOf(const Action& action) {
    try {
        action();
        return 0;
    } catch (const FileException& exception) {
        return exception.Code;
    }
}

bool IsWhole(const std::string& content) {
    return content.size() == 100'000 && content.find_first_not_of(content[0]) == std::string::npos;
}

}  // namespace

TEST_CASE("a write replaces the file and keeps the one before it when asked") {
    const TemporaryFolder folder;
    const std::string file = folder / "save.json";

    Files::Write(file, "1", Previous::Keep);
    CHECK(Files::List(folder.Path) == std::vector{file});
    Files::Write(file, "2", Previous::Keep);
    Files::Write(file, "3", Previous::Discard);
    CHECK(Files::ReadBytes(file + ".bac") == "1");
    Files::Write(file, "4", Previous::Keep);
    CHECK(Files::ReadBytes(file) == "4");
    CHECK(Files::ReadBytes(file + ".bac") == "3");
    CHECK(Files::List(folder.Path, "*.tmp").empty());
}

TEST_CASE("a group may change what is written when the user wants it so") {
    const TemporaryFolder folder;
    const mode_t mask = umask(S_IWOTH);
    Files::Write(folder / "shared", "1");
    umask(mask);
    struct stat facts = {};
    REQUIRE(stat((folder / "shared").c_str(), &facts) == 0);
    CHECK((facts.st_mode & S_IWGRP) != 0);
}

TEST_CASE("a kill at any moment leaves the old or the new file, whole") {
    const TemporaryFolder folder;
    const std::string file = folder / "save.json";
    Files::Write(file, std::string(100'000, 'a'));
    Runtime::Random random(7);
    int progress[2];
    REQUIRE(pipe(progress) == 0);
    for (int round = 0; round < 60; ++round) {
        const pid_t child = fork();
        if (child == 0) {
            for (int i = 0;; ++i) {
                Files::Write(file, std::string(100'000, static_cast<char>('a' + i % 26)), Previous::Keep);
                if (i == 0 && write(progress[1], "!", 1) != 1) _exit(1);
            }
        }
        char started;
        REQUIRE(read(progress[0], &started, 1) == 1);
        usleep(random.Next(0, 15'000));
        kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        REQUIRE(IsWhole(Files::ReadBytes(file)));
        if (Files::Exists(file + ".bac")) REQUIRE(IsWhole(Files::ReadBytes(file + ".bac")));
    }
    CHECK(Files::Exists(file + ".bac"));
}

TEST_CASE("a failed write leaves the target as it was and takes no room") {
    const TemporaryFolder folder;
    const std::string file = folder / "save.json";
    Files::Write(file, "old");

    const int error = ErrorOf([&] {
        const SmallDisk disk(1000);
        Files::Write(file, std::string(5000, 'x'));
    });

    CHECK(error == EFBIG);
    CHECK(Files::ReadBytes(file) == "old");
    CHECK(Files::List(folder.Path) == std::vector{file});
}

TEST_CASE("errors tell what went wrong") {
    const TemporaryFolder folder;
    Files::Write(folder / "a", "a");
    Files::Write(folder / "b", "b");

    CHECK(ErrorOf([&] { Files::ReadText(folder / "none"); }) == ENOENT);
    CHECK(ErrorOf([&] { Files::Move(folder / "a", folder / "b"); }) == EEXIST);
    CHECK(Files::ReadText(folder / "b") == "b");
    CHECK(ErrorOf([&] { Files::CreateFolder(folder / "a/inner"); }) == ENOTDIR);
    try {
        Files::Append("/dev/full", "x");
        FAIL("a full disk took the text");
    } catch (const FileException& exception) {
        CHECK(exception.IsDiskFull());
        CHECK(exception.Message() == "Cannot write '/dev/full': Disk full");
    }
}

TEST_CASE("files can be listed, copied, moved and deleted") {
    const TemporaryFolder folder;
    Files::CreateFolder(folder / "cache/old");
    for (const char* name : {"b.png", "a.png", "a.txt"}) Files::Write(folder / "cache" + "/" + name, name);

    CHECK(Files::List(folder / "cache", "*.png") ==
          std::vector{folder / "cache/a.png", folder / "cache/b.png"});
    CHECK(Files::ListFolders(folder / "cache") == std::vector{folder / "cache/old"});
    CHECK(Files::List(folder / "none").empty());

    Files::Copy(folder / "cache/a.png", folder / "copy");
    Files::Append(folder / "copy", "+");
    Files::Move(folder / "copy", folder / "moved");
    CHECK_FALSE(Files::Exists(folder / "copy"));
    CHECK(Files::ReadBytes(folder / "moved") == "a.png+");
    CHECK(Files::Size(folder / "moved") == 6);

    CHECK(Files::Delete(folder / "moved"));
    CHECK_FALSE(Files::Delete(folder / "moved"));
    CHECK(Files::DeleteFolder(folder / "cache"));
    CHECK_FALSE(Files::FolderExists(folder / "cache"));
}

TEST_CASE("a byte-order mark selects how a text is read") {
    using namespace std::string_literals;
    for (const std::string& bytes :
         {"Жи"s, "\xEF\xBB\xBFЖи"s, "\xFF\xFE\x16\x04\x38\x04"s, "\xFE\xFF\x04\x16\x04\x38"s}) {
        CHECK(Files::DecodeText(bytes) == "Жи");
    }
}
