/*
 * Starts the game on levels that a test supplies, or walks a player through those that ship.
 * LaunchWithLevel prepares configs and preferences before the first frame, the Puzzler constructor
 * then stocks boosters in the running game, and Enter starts the level straight through the
 * LevelController. PlayShippedLevels moves the progress to chosen levels and plays each with
 * Enter, the caller's look and SolveLevel.
 */
#include "support/Puzzles.h"

#include <doctest/doctest.h>

#include <cstdlib>

#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "game/core/boosters/BoostersController.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/LevelController.h"
#include "game/core/levels/LevelStartParams.h"
#include "game/core/levels/ProgressController.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

using Rerorod::BoosterType;

static Launch LaunchWithLevel(const std::string& level, const Puzzler::Options& options) {
    const bool isCrossword = level.find("<letters") != std::string::npos;
    Launch launch;
    launch.Arguments = options.Arguments;
    if (isCrossword) launch.Arguments.push_back("--flag=new_gameplay=true");
    if (!options.HasAds) launch.Arguments.push_back("--flag=advertisement=false");
    // Captures copies, because it runs again at each start, when the parameters may be gone.
    launch.Prepare = [=] {
        std::string levels;
        // Numbers the same level from 1 to eight past the wins: with 8 wins there are 16 copies,
        // so the next level, number 9, and some after it exist.
        for (int number = 1; number <= options.Wins + 8; ++number)
            levels += Runtime::ReplaceAll(level, "<level", Runtime::Format("<level number=\"{0}\"", number));
        Engine::Resources::Shared().Add(
            isCrossword ? "Configs/Balance/CrosswordsConfig.xml" : "Configs/Balance/GameLevelsConfig_en.xml",
            "<root><levels name=\"Rido\">" + levels + "</levels></root>");
        // A lesson counts as known once its preference is 1, so a test that needs lessons leaves
        // the preferences alone.
        if (options.NeedsLessons) return;
        for (const char* lesson : {"mistackes_intro", "mistackes", "hint", "lockedLevel_1", "lockedLevel_2"})
            Engine::Preferences::Shared().SetInt(std::string("tarvel_hint_") + lesson, 1);
    };
    return launch;
}

Puzzler::Puzzler(const std::string& level, const Options& options)
    : Player(Progress::AfterWins(options.Wins), LaunchWithLevel(level, options)) {
    State().BoostersController->Cheat_UnlockAllBoosters();
    for (const BoosterType type : {BoosterType::LetterClue, BoosterType::CandleLight, BoosterType::BookWorm})
        State().BoostersController->SetBoosterPartsAmount(type, 3, "test");
    if (options.Wins > 0) Enter(*this, options.Boosters);
}

void Puzzler::Enter(Player& player, const std::vector<BoosterType>& boosters) {
    State().LevelController->StartLevel({State().ProgressController->CurrentLevelId(), boosters});
    // The ending fits both kinds of scene, "Level" and "CrosswordsLevel".
    player.WaitUntil([&] { return player.Scene().ends_with("Level"); }, "the level");
}

bool Puzzler::IsLevelActive() {
    return Rerorod::IsLevelBeingPlayed();
}

int Puzzler::Clues() {
    return State().BoostersController->GetBoosterAmount(BoosterType::LetterClue);
}

void PlayShippedLevels(Player& player, int longest, const std::function<void()>& look) {
    Rerorod::ProgressController& progress = *Player::State().ProgressController;
    const auto countLevels = [&] {
        return Player::State().BalanceController->GetLevelsCount(progress.CurrentLevelId().LevelType);
    };
    const auto play = [&] {
        const Rerorod::LevelId level = progress.CurrentLevelId();
        INFO(level.ToString());
        Puzzler::Enter(player);
        // Read before the level is solved, so that the check below proves that this very win was
        // counted.
        const int won = progress.TotalLevels();
        look();
        player.SolveLevel();
        // A crossword's win window comes at once, and must not come over the next level.
        if (player.Scene() == "CrosswordsLevel") player.WaitFor("WinWindow");
        CHECK(progress.TotalLevels() > won);
    };

    const bool playsAll = std::getenv("ORVANTA_ALL_LEVELS") != nullptr;
    const int count = countLevels();
    for (Rerorod::LevelId level = {{"Rido"}, 0, progress.CurrentLevelId().LevelType};
         level.LevelIndex < count; ++level.LevelIndex) {
        const int index = level.LevelIndex;
        // The divisor is more than half the count, so at most one index besides 0 is a multiple of
        // it. With 50 levels it is 26, and the levels played are 0, 26, the longest and 49.
        if (!playsAll && index % (count / 2 + 1) != 0 && index != longest && index != count - 1) continue;
        progress.Cheat_SetLevel(level);
        play();
    }
    progress.StartPrestige();
    // The levels are counted anew, after the prestige round has begun. From here on play follows
    // the progress that each win makes, with no level set by hand.
    for (int left = playsAll ? countLevels() : 1; left > 0; --left) play();
}

std::string PhraseLevelXml(const std::string& solution, const std::string& crypted, const std::string& hint) {
    // Markup is escaped first, or the ampersand of the line break's entity would be escaped as
    // well. The entity is needed because XML turns a raw line break in an attribute into a space.
    const auto escaped = [](const std::string& text) {
        return Runtime::ReplaceAll(Runtime::EscapeMarkup(text), "\n", "&#10;");
    };
    return Runtime::Format(
        R"(<level><phrases><phrase theme="Test" phrase_raw="{0}" phrase_crypted="{1}" hint="{2}" author="Tester"/></phrases></level>)",
        escaped(solution), escaped(crypted), hint);
}
