#include <algorithm>
#include <set>

#include "ShippedConfig.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/levels/fairness/PhraseChecker.h"
#include "game/core/levels/fairness/WordList.h"

using Rerorod::EffortToSolve;

TEST_CASE("a careful player needs no guess, and no lock that stays shut") {
    Rerorod::WordList words;
    words.Add("cat cot tea toot", Rerorod::WordList::Common);
    const struct {
        const char *Raw, *Crypted;
        bool IsFair;
    } cases[] = {{"CAT", "C$T", false},          {"CAT TOOT", "C$T TO$T", true},
                 {"CAT, TEA", "C$T, T$A", true}, {"TOOT", "1O$T", false},
                 {"TOOT", "TO$2", false},        {"TOOT CAT", "TO$2 $AT", true},
                 {"ZORK TEA", "Z$RK TEA", false}};
    for (const auto& test : cases)
        CHECK_MESSAGE(EffortToSolve(test.Raw, test.Crypted, words).has_value() == test.IsFair, test.Crypted);
}

TEST_CASE("a phrase holds only what the game's keyboard and font know") {
    CHECK(Rerorod::IsWrittenWell("THERE'S NO PLACE (LIKE HOME)!"));
    for (const char* phrase : {"Easy as pie", "7 DAYS", "IT’S", "TWO  BLANKS", "A+B"})
        CHECK_MESSAGE(!Rerorod::IsWrittenWell(phrase), phrase);
}

TEST_CASE("every phrase is fair and comes once; a hard one is harder than the four before it and the next") {
    const auto words = Rerorod::WordList::FromScowl();
    const struct {
        const char* Document;
        size_t LeastCount;
    } documents[] = {{"Balance/GameLevelsConfig_en", 200}, {"Balance/GameLevelsConfig_en_Prestige", 50}};
    std::set<std::string> seen;
    for (const auto& test : documents) {
        const auto levels = ReadShipped<Rerorod::GameLevelsConfig>(test.Document).KitchenLevelInfo.Levels;
        CHECK(levels.size() >= test.LeastCount);
        std::vector<float> efforts;
        for (const Rerorod::LevelInfo& level : levels) {
            const std::string &raw = level.Phrases.at(0).PhraseRaw,
                              &crypted = level.Phrases.at(0).PhraseCrypted;
            CAPTURE(raw);
            CHECK(seen.insert(raw).second);
            CHECK_FALSE(level.Phrases.at(0).Author.empty());
            CHECK_FALSE(level.Phrases.at(0).Theme.empty());
            CHECK(Rerorod::IsWrittenWell(raw));
            REQUIRE(raw.size() == crypted.size());
            CHECK(raw != crypted);
            const std::optional<float> effort = EffortToSolve(raw, crypted, words);
            REQUIRE(effort);
            efforts.push_back(*effort);
        }
        for (size_t i = 4; i < levels.size(); ++i) {
            if (levels[i].DifficultyGrade == Rerorod::DifficultyGrade::Normal) continue;
            CAPTURE(i);
            CHECK(levels[i].LevelDifficulty >= 1);
            CHECK(efforts[i] > *std::max_element(&efforts[i - 4], &efforts[i]));
            if (i + 1 < levels.size()) CHECK(efforts[i + 1] < 0.75f * efforts[i]);
        }
    }
}

TEST_CASE("the first phrase shows a letter that hides a second time") {
    // The tutorial begins with this letter and asks for its twin.
    const Engine::XmlNode phrase = ShippedConfig("Balance/GameLevelsConfig_en").SelectFirst("//phrase");
    const std::string raw(*phrase.Attribute("phrase_raw")), crypted(*phrase.Attribute("phrase_crypted"));
    bool hasTwin = false;
    for (size_t i = 0; i < raw.size(); ++i)
        hasTwin |= crypted[i] == '$' && crypted.find(raw[i]) != std::string::npos;
    CHECK(hasTwin);
}
