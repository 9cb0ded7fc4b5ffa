#include <set>

#include "ShippedConfig.h"
#include "runtime/Text.h"

namespace {

constexpr char Hidden = '$', BlockedOnce = '1', BlockedTwice = '2';

bool IsMarker(char c) {
    return c == Hidden || c == BlockedOnce || c == BlockedTwice;
}
bool IsPhraseLetter(char c) {
    return c >= 'A' && c <= 'Z';
}

/// Opens whatever can be opened, as a player without boosters does.
bool CanBeSolved(const std::string& crypted) {
    std::string cells;
    for (const char c : crypted)
        if (IsPhraseLetter(c) || IsMarker(c)) cells += c;
    for (size_t i = 0; (i = cells.find(Hidden)) != std::string::npos;) {
        cells[i] = 'A';
        for (const size_t neighbour : {i - 1, i + 1}) {
            if (neighbour >= cells.size()) continue;
            char& cell = cells[neighbour];
            if (cell == BlockedOnce) cell = Hidden;
            if (cell == BlockedTwice) cell = BlockedOnce;
        }
    }
    return cells.find_first_of("12") == std::string::npos;
}

}  // namespace

TEST_CASE("every phrase can be shown and solved, and none comes twice") {
    const struct {
        const char* Document;
        size_t Count;
    } documents[] = {{"Balance/GameLevelsConfig_en", 30}, {"Balance/GameLevelsConfig_en_Prestige", 10}};
    std::set<std::string> seen;
    for (const auto& test : documents) {
        const std::vector<Engine::XmlNode> phrases =
            ShippedConfig(test.Document).SelectAll("levels[@name='Rido']/level/phrases/phrase[1]");
        CHECK(phrases.size() == test.Count);
        for (const Engine::XmlNode& phrase : phrases) {
            const std::string raw(phrase.Attribute("phrase_raw").value_or(""));
            const std::string crypted(phrase.Attribute("phrase_crypted").value_or(""));
            CAPTURE(raw);
            CAPTURE(crypted);
            CHECK(seen.insert(raw).second);
            CHECK_FALSE(phrase.Attribute("author").value_or("").empty());
            CHECK_FALSE(phrase.Attribute("theme").value_or("").empty());
            CHECK(raw.find_first_not_of("ABCDEFGHIJKLMNOPQRSTUVWXYZ .,!;:?-'()") == std::string::npos);
            for (const std::string& word : Runtime::Split(raw, " ")) CHECK_FALSE(word.empty());
            REQUIRE(raw.size() == crypted.size());
            size_t hidden = 0;
            for (size_t i = 0; i < raw.size(); ++i) {
                if (raw[i] == crypted[i]) continue;
                CHECK((IsPhraseLetter(raw[i]) && IsMarker(crypted[i])));
                ++hidden;
            }
            CHECK(hidden > 0);
            CHECK(CanBeSolved(crypted));
        }
    }
    CHECK_FALSE(CanBeSolved("1A$"));
    CHECK_FALSE(CanBeSolved("2$"));
    CHECK(CanBeSolved("$2, $1"));
}

TEST_CASE("the first phrase shows a letter that hides a second time") {
    // The tutorial begins with this letter and asks for its twin.
    const Engine::XmlNode phrase = ShippedConfig("Balance/GameLevelsConfig_en").SelectFirst("//phrase");
    const std::string raw(*phrase.Attribute("phrase_raw")), crypted(*phrase.Attribute("phrase_crypted"));
    bool hasTwin = false;
    for (size_t i = 0; i < raw.size(); ++i)
        hasTwin |= crypted[i] == Hidden && crypted.find(raw[i]) != std::string::npos;
    CHECK(hasTwin);
}
