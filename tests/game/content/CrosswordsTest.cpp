#include "ShippedConfig.h"
#include "game/core/levels/CrosswordChecker.h"
#include "runtime/Text.h"

using Rerorod::CrosswordChecker;

namespace {

std::string Faults(CrosswordChecker& checker, const Engine::XmlNode& root) {
    return Runtime::Join("; ", checker.Check(root));
}

}  // namespace

TEST_CASE("the crosswords of the game are fair, and no wheel comes twice") {
    CrosswordChecker checker(Engine::Files::ReadText("content/source/words.txt"));
    const Engine::XmlNode regular = ShippedConfig("Balance/CrosswordsConfig"),
                          prestige = ShippedConfig("Balance/CrosswordsConfig_Prestige");
    CHECK(Faults(checker, regular) == "");
    CHECK(Faults(checker, prestige) == "");
    CHECK(regular.SelectAll("levels/level").size() == 30);
    CHECK(prestige.SelectAll("levels/level").size() == 10);

    // The first tutorial points at these cells, and waits for the words in this order.
    CHECK(regular.SelectFirst("levels/level[1]/words")
              .ToMarkup()
              .starts_with("<words><rido text=\"EAT\" row=\"1\" column=\"1\" direction=\"Horizontal\"/>"
                           "<rido text=\"TEA\" row=\"1\" column=\"3\" direction=\"Vertical\"/>"));
}

TEST_CASE("the checker tells what is wrong with a crossword") {
    const std::string good =
        "<root><levels><level number='1' grid_width='5' grid_height='3'><letters value='eat'/><words>"
        "<rido text='EAT' row='1' column='1' direction='Horizontal'/>"
        "<rido text='TEA' row='1' column='3' direction='Vertical'/>"
        "<rido text='ATE' row='3' column='3' direction='Horizontal'/></words></level></levels></root>";
    const struct {
        const char *From, *To, *Fault;
    } cases[] = {
        {"", "", ""},
        {"number='1'", "number='2'", "another number"},
        {"width='5'", "width='6'", "fill the grid"},
        {"value='eat'", "value='eatn'", "NET is not in the grid"},
        {"value='eat'", "value='eats'", "the letters form TEAS"},
        {"value='eat'", "value='eatr'", "the letters form RAT"},
        {"text='ATE'", "text='EAT'", "EAT comes twice"},
        {"text='ATE'", "text='TAR'", "TAR comes twice, is not common, or needs other letters"},
        {"column='3' direction='Vertical'", "column='2' direction='Vertical'", "TEA crosses another letter"},
        {"row='3' column='3'", "row='2' column='4'", "stands there by accident"},
        {"row='3' column='3'", "row='5' column='3'", "falls apart"},
        {"row='3' column='3'", "row='3' column='8'", "too large"},
        {"row='1' column='1'", "row='3' column='6'", "EAT runs into another word"},
        {"direction='Vertical'", "direction='Down'", "TEA has no direction"},
        {"</levels>", "<level number='2'><letters value='tea'/><words><rido/></words></level></levels>",
         "Level 2: an earlier level has the letters AET"},
        {"words>", "none>", "letters or words are missing"},
        {"levels>", "none>", "There are no levels"},
    };
    for (const auto& test : cases) {
        CAPTURE(test.To);
        CrosswordChecker checker("eat tea ate\nnet -rat");
        const std::string text = *test.From ? Runtime::ReplaceAll(good, test.From, test.To) : good;
        const std::string faults = Faults(checker, Engine::XmlDocument::Parse(text).Root());
        CHECK_MESSAGE(faults.find(test.Fault) != std::string::npos, faults);
        CHECK(faults.empty() == !*test.Fault);
    }
}
