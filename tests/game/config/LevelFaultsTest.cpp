/*
 * Checks the search for levels that a player could not finish, first on single phrases and then on
 * whole documents. FindFault returns a description of the fault or an empty text. The configs
 * leave a faulty level out while they are read and log its number and the reason.
 */
#include "game/config/levels/LevelFaults.h"

#include "ReadConfig.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "runtime/Format.h"
#include "runtime/Text.h"
#include "support/LogRecorder.h"

using namespace Rerorod;

TEST_CASE("Phrases that cannot be won are known") {
    const struct {
        const char *Solution, *Crypted, *Fault;
    } cases[] = {
        {"It's 1 é", "$t'1 1 é", "lock that never opens"},
        {"ABC", "$B", "differ in length"},
        {"A C", "A$C", "does not match"},
        {"ABC", "$XC", "does not match"},
        {"ABC", "abc", "hides no letter"},
        {"", "", "hides no letter"},
        {"ABC", "2$$", "lock that never opens"},
        {"ABCD", "$22$", "lock that never opens"},
    };
    for (const auto& [solution, crypted, fault] : cases) {
        CAPTURE(crypted);
        CHECK(FindFault(PhraseItemInfo{"", solution, crypted, "", ""}).find(fault) != std::string::npos);
    }
    // Solvable: A opens b, e opens d across the space, and both together open c. The last 2 is
    // part of the solution and no lock.
    CHECK(FindFault(PhraseItemInfo{"", "Ab, cd e 2", "$1, 21 $ 2", "", ""}) == "");
}

TEST_CASE("A level that cannot be played is named in the log and left out") {
    LogRecorder log;
    const auto phrases = Read<GameLevelsConfig>(R"(<root><levels>
        <level><phrases><phrase phrase_raw="BAD" phrase_crypted="B$"/></phrases></level>
        <level><phrases><phrase phrase_raw="GOOD" phrase_crypted="G$$D"/></phrases></level></levels></root>)");
    REQUIRE(phrases.KitchenLevelInfo.Levels.size() == 1);
    CHECK(phrases.KitchenLevelInfo.Levels[0].Phrases[0].PhraseRaw == "GOOD");
    CHECK(Runtime::Join("|", log.Take()).find("Phrase level 1 is skipped: \"BAD\"") != std::string::npos);

    const struct {
        int Width;
        const char *Word, *Column, *Fault;
    } cases[] = {
        {2, "AT", "1", "its grid is 2 x 3"},          {100000, "TEA", "3", "its grid is 100000 x 3"},
        {3, "TEA", "4", "TEA lies outside the grid"}, {3, "TEA", "-2147483648", "TEA lies outside the grid"},
        {3, "TEE", "3", "TEE cannot be drawn"},       {3, "ATE", "3", "ATE crosses another letter"},
        {3, "eat", "1", "eat comes twice"},           {3, "TEA", "3", nullptr},
    };
    for (const auto& [width, word, column, fault] : cases) {
        const std::string xml =
            Runtime::Format(R"(<root><levels><level number="1" grid_width="{0}" grid_height="3">
            <letters value="TEA"/><words><rido text="EAT" row="1" column="1" direction="Horizontal"/>
            <rido text="{1}" row="1" column="{2}" direction="Vertical"/></words></level></levels></root>)",
                            width, word, column);
        CAPTURE(xml);
        CHECK(Read<CrosswordsConfig>(xml.c_str()).Levels.size() == (fault ? 0 : 1));
        // A null fault marks the level that must survive; otherwise the log has to name the level
        // as well as the reason.
        if (fault)
            CHECK(
                Runtime::Join("|", log.Take()).find(std::string("Crossword level 1 is skipped: ") + fault) !=
                std::string::npos);
    }
}
