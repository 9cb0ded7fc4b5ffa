#include "ShippedConfig.h"
#include "game/config/levels/CrosswordsConfig.h"
#include "game/core/levels/fairness/CrosswordChecker.h"
#include "runtime/Text.h"

using Rerorod::CrosswordChecker;

static std::string Faults(CrosswordChecker& checker, const Engine::XmlNode& root) {
    Rerorod::CrosswordsConfig config;
    config.Load(root);
    return Runtime::Join("; ", checker.Check(config));
}

TEST_CASE("the crosswords of the game are fair, and no wheel comes twice") {
    CrosswordChecker checker = CrosswordChecker::FromLists("content/source");
    const Engine::XmlNode regular = ShippedConfig("Balance/CrosswordsConfig"),
                          prestige = ShippedConfig("Balance/CrosswordsConfig_Prestige");
    CHECK(Faults(checker, regular) == "");
    CHECK(Faults(checker, prestige) == "");
    CHECK(ReadShipped<Rerorod::CrosswordsConfig>("Balance/CrosswordsConfig").Levels.size() >= 300);
    CHECK(ReadShipped<Rerorod::CrosswordsConfig>("Balance/CrosswordsConfig_Prestige").Levels.size() >= 50);

    // The first tutorial points at these cells, and waits for the words in this order.
    CHECK(regular.SelectFirst("levels/level[1]/words")
              .ToMarkup()
              .starts_with("<words><rido text=\"EAT\" row=\"1\" column=\"1\" direction=\"Horizontal\"/>"
                           "<rido text=\"TEA\" row=\"1\" column=\"3\" direction=\"Vertical\"/>"));
}

TEST_CASE("crosswords know what people say, and ask for nothing else") {
    const CrosswordChecker checker = CrosswordChecker::FromLists("content/source");
    for (const char* word :
         {"SNAKE", "SNEAK", "OWL", "BEE", "ANT", "DEER", "TENT", "PETS", "ROSES", "LET", "DAD"})
        CHECK_MESSAGE(checker.CanAsk(word), word);
    for (const char* word : {"HES", "FLIED", "HIDED", "WIVE", "PENDED", "MANS", "RIDS", "EVENS", "SIC",
                             "WONT", "KEN", "CAM", "MOD", "THEE", "THOU", "THY", "TYPESET", "SYNTAX"})
        CHECK_MESSAGE(!checker.CanAsk(word), word);
    for (const char* wheel : {"VIRGIN", "SHELL", "DRUGS", "BOMBED"})
        CHECK_MESSAGE(checker.IsRude(wheel), wheel);
}

TEST_CASE("the checker tells what is wrong with a crossword") {
    const std::string good =
        "<root><levels><level number='1' grid_width='5' grid_height='3'><letters value='eat'/><words>"
        "<rido text='EAT' row='1' column='1' direction='Horizontal'/>"
        "<rido text='TEA' row='1' column='3' direction='Vertical'/>"
        "<rido text='ATE' row='3' column='3' direction='Horizontal'/></words></level></levels></root>";
    const std::string second = good.substr(good.find("<level "), good.find("</root>") - good.find("<level "));
    const struct {
        const char *From, *To, *Fault, *Unasked = "";
    } cases[] = {
        {"", "", ""},
        {"", "", "nobody would try TEA", "tea"},
        {"number='1'", "number='2'", "another number"},
        {"width='5'", "width='6'", "fill the grid"},
        {"value='eat'", "value='eatn'", "NET is not in the grid"},
        {"value='eat'", "value='eatr'", "the letters form a word to avoid"},
        {"value='eat'", "value='eats'", "SEAT is not in the grid"},
        {"text='ATE'", "text='AET'", "AET comes twice, is not common, or needs other letters"},
        {"row='3' column='3'", "row='2' column='2'",
         "There are no levels"},  // the game's own reader refuses it
        {"row='3' column='3' direction='Horizontal'", "row='1' column='2' direction='Vertical'",
         "stands there by accident"},
        {"row='3' column='3' direction='Horizontal'", "row='1' column='5' direction='Vertical'",
         "falls apart"},
        {"</levels>", second.c_str(), "Level 2: an earlier level has the letters AET"},
        {"levels>", "none>", "There are no levels"},
    };
    for (const auto& test : cases) {
        CAPTURE(test.To);
        Rerorod::WordList words;
        words.Add("eat tea ate\nnet at", Rerorod::WordList::Common);
        words.Add("seat set", Rerorod::WordList::Known);
        CrosswordChecker checker(words, "eng", test.Unasked);  // "rat"
        const std::string text = *test.From ? Runtime::ReplaceAll(good, test.From, test.To) : good;
        const std::string faults = Faults(checker, Engine::XmlDocument::Parse(text).Root());
        CHECK_MESSAGE(faults.find(test.Fault) != std::string::npos, faults);
        CHECK(faults.empty() == !*test.Fault);
    }
}
