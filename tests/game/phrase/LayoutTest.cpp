#include <algorithm>

#include "Phrase.h"
#include "engine/device/Device.h"
#include "engine/ui/widgets/ScrollView.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/config/levels/LevelFontInfo.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/LevelFontController.h"
#include "game/core/levels/ProgressController.h"
#include "runtime/Text.h"

/// The lines as they are read, parted by "|".
static std::string Lines() {
    std::vector<std::string> lines;
    for (const auto& line : Solver::Field().ScrollContent->Children()) {
        if (line->Name != "Line") continue;
        std::string& text = lines.emplace_back();
        for (const auto& item : line->Children()) {
            const auto cell = item->GetComponent<LetterItem>();
            const auto sign = item->GetComponentInChildren<Engine::Text>();
            if (item->IsActive()) text += cell ? cell->Letter : sign ? sign->Value : " ";
        }
    }
    return Runtime::Join("|", lines);
}

static void CheckFitsAtEverySize(Player& player) {
    LevelFontController& font = *player.State().LevelFontController;
    for (const LevelFontSizeInfo& size : font.LevelFontInfo()->FontSizeInfos) {
        font.SetFontSize(size.Size);
        player.Wait(0.03);
        const Engine::Rect sheet = Solver::Field().Owner().Transform.WorldRect();
        CHECK(std::ranges::all_of(Solver::Field().Letters, [&](const auto& cell) {
            const Engine::Rect place = cell->Owner().Transform.WorldRect();
            return place.XMin() > sheet.XMin() && place.XMax() < sheet.XMax();
        }));
    }
}

TEST_CASE("Words are set in lines, with their signs") {
    const std::string phrase = "A - B, UP-TO\nIT'S  7 \"SO\" (OK) INCOMPREHENSIBILITIES END!";
    Solver player(phrase, "$" + phrase.substr(1));
    CHECK(Lines() == "A – B,UP-TO|IT'S SO (OK)|INCOMPREHENSIBILITIES|END!");
    CHECK((!player.Sees("Hint") && !player.Sees("Thumb")));

    const float letterSize = player.Cell(1).LetterText->FontSize;
    player.State().LevelFontController->SetFontSize(1.3f);
    CHECK(Lines() == "A – B,UP-TO|IT'S SO|(OK)|INCOMPREHENSIBILITIES|END!");
    CHECK(player.Cell(1).LetterText->FontSize == doctest::Approx(letterSize * 1.3));
    CheckFitsAtEverySize(player);
    player.SolveLevel();
}

TEST_CASE("A short phrase is magnified, as far as it needs no scrolling") {
    for (const auto& [lines, zoom] : {std::pair{2u, 1.3}, {7u, 1.15}, {9u, 1.0}}) {
        const std::string phrase = Runtime::Join("\n", std::vector<std::string>(lines, "LINE"));
        Solver player(phrase, "$" + phrase.substr(1));
        CHECK(player.Cell(0).Owner().Parent()->Transform.LocalScale.X == doctest::Approx(zoom));
    }
}

TEST_CASE("A phrase is fitted anew when the window changes its shape") {
    const std::string phrase = Runtime::Join("\n", std::vector<std::string>(7, "LINE"));
    Solver player(phrase, "$" + phrase.substr(1));
    const auto zoomAt = [&](int width, int height) {
        Engine::Device::Shared().Profile.Screen.Resize(width, height);
        player.Wait(0.1);
        const Engine::Rect content = player.Field().ScrollContent->Transform.WorldRect();
        const Engine::Rect view = player.Field().ScrollContent->Parent()->Transform.WorldRect();
        CHECK(content.Height <= view.Height);
        CHECK(std::abs(content.Center().Y - view.Center().Y) < view.Height / 1000);
        return player.Cell(0).Owner().Parent()->Transform.LocalScale.X;
    };
    const float tall = zoomAt(1080, 2520);
    CHECK(zoomAt(1920, 1080) < tall);
    CHECK(zoomAt(1080, 2520) == tall);
}

TEST_CASE("A tall phrase follows the choice") {
    const std::string middle = Runtime::Join("\n", std::vector<std::string>(12, "LINE"));
    Solver player("A\n" + middle + "\nZ", "$\n" + middle + "\n$");
    const auto position = [&] { return player.Field().ScrollRect->GetNormalizedPosition().Y; };
    REQUIRE(player.Field().IsScrollContentLargerThenOneScreen());
    CHECK((position() == doctest::Approx(1) && player.Sees("Thumb")));
    player.Press("A");
    player.Wait(0.1);
    CHECK((position() > 0.1f && position() < 0.9f));
    player.Wait(0.5);
    CHECK(position() == doctest::Approx(0).epsilon(0.001));
    player.Tap(player.Field().Letters.back()->Owner());
}

TEST_CASE("The phrases that ship fit the sheet and can be won") {
    Launch launch;
    launch.Arguments = {"--flag=advertisement=false"};
    Player player(Progress::AfterWins(1), launch);
    const auto config = player.State().BalanceController->TryGetLevelsConfig(LevelHandlerType::Regular);
    const std::vector<LevelInfo>& levels = config->KitchenLevelInfo.Levels;
    const auto longest = std::ranges::max_element(
        levels, {}, [](const LevelInfo& level) { return level.Phrases.at(0).PhraseRaw.size(); });

    PlayShippedLevels(player, static_cast<int>(longest - levels.begin()), [&] {
        CheckFitsAtEverySize(player);
        player.State().LevelFontController->SetFontSize(0);
    });
}
