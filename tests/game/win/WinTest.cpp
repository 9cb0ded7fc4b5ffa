/*
 * Plays wins from start to finish as a player would, and checks what is paid, shown and
 * remembered. A Session starts from a prepared Progress, Play or Enter leads into a level, Win or
 * SolveLevel ends it, and Collect leaves the win window. Several cases break one link on purpose,
 * such as a letter, a window part, a config or the connection, and check that the win still
 * counts. Expected errors are announced before the step that raises them.
 */
#include <algorithm>

#include "engine/device/Device.h"
#include "game/common_ui/TextWrapper.h"
#include "game/config/levels/GameLevelsConfig.h"
#include "game/core/abtests/AbTestController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressState.h"
#include "game/core/rewards/RewardsController.h"
#include "game/events/LevelEvents.h"
#include "game/level/Session.h"
#include "game/screens/level/EndLevelEffectsController.h"
#include "game/screens/level/win/WinWindowRadialSkillCheck.h"
#include "game/screens/phrase/PhraseField.h"
#include "game/screens/phrase/cells/LetterItem.h"
#include "services/Services.h"
#include "services/ad_mediation/AdMediationStandIn.h"
#include "support/Heard.h"

namespace {

// After this many wins the window offers the wheel, while after Wins there is no Multiply button.
constexpr int WinsBeforeWheel = 8;

std::vector<std::string> PendingSources() {
    std::vector<std::string> sources;
    // Keeps the order of the track and any duplicates, so callers can count how often a source
    // occurs.
    for (const PendingReward& reward :
         Player::State().RewardsController->GetRewardsTrack(RewardsTrack::General))
        sources.push_back(reward.Source);
    return sources;
}

/// What the player reads under the pointer.
std::string TopLabel(const WinWindowRadialSkillCheck& wheel) {
    // The pointer stands at the top of the wheel, so the label with the greatest Y is the one
    // under it. The wheel must have at least one label, as the maximum of an empty range is
    // undefined.
    const auto height = [](const auto& label) { return Player::PlaceOf(label->Text->Owner()).Y; };
    return std::ranges::max(wheel.MultipliersTexts, {}, height)->Text->Text()->Value;
}

}  // namespace

TEST_CASE("a win shows the phrase, pays once, brings the life back and leads on") {
    Session player(Progress::AfterWins(Wins));
    // Level indexes count from zero, so after Wins wins the index Wins names the level to be
    // played next.
    const auto level = player.State().BalanceController->GetLevelInfoById({{"Rido"}, Wins});
    player.Play();
    // Starting the level takes one life of five, and the win gives it back below.
    CHECK(player.Lives() == 4);
    player.Win();
    CHECK(player.Sees(level->Phrases.front().PhraseRaw));
    CHECK(player.Sees(level->Phrases.front().Author));
    CHECK_FALSE(player.Sees("Multiply"));
    CHECK_FALSE(player.Sees("Keyboard"));  // it would show again as the window fades
    const int32_t coins = player.Coins();
    // The coins are already on the account while the window is open; Collect adds nothing to them.
    CHECK(coins > 0);
    CHECK(player.Sees("+" + std::to_string(coins)));

    // A loss reported after the win and a press of the back key must both be without effect: lives
    // and coins are checked again at the end.
    player.Level()->CompleteLevel(LevelFinishReason::LevelLost);
    player.PressBack();
    player.Collect();
    player.WaitFor("Level 5");
    CHECK(player.Lives() == 5);
    CHECK(player.Coins() == coins);
}

TEST_CASE("a win is kept when the game ends in the middle of the celebration") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    player.SolveLevel();
    // The restart comes before the celebration is over. The win must already be saved by then,
    // while the coins may follow a little later in the new run.
    player.Restart();
    CHECK(player.LevelsWon() == Wins + 1);
    player.WaitUntil([&] { return player.Coins() > 0; }, "the coins");
}

TEST_CASE("a touch skips the celebration") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    player.SolveLevel();
    player.Tap(player.Find<EndLevelEffectsInputBlocker>()->Owner());
    // The limit of half a second is what tests the skipping, since the window would also come by
    // itself in the end.
    player.WaitUntil([&] { return bool(player.Find<WinWindow>()); }, "the win window", 0.5);
}

TEST_CASE("a celebration that fails does not hold the win back") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    // With one letter gone the celebration fails on its way. That Collect succeeds shows that the
    // win window opened all the same.
    PhraseField::Instance->Letters.front()->Owner().Destroy();
    player.ExpectError("LetterItem");
    player.Level()->StartCompleteLevel();
    player.Collect();
}

TEST_CASE("a crossword neither takes nor gives a life") {
    Session player(Progress::AfterWins(Wins), Crosswords);
    player.Play();
    player.Win();
    CHECK(player.Sees("Title/Emblem"));
    player.Collect();
    // Nothing was taken at the start, so the win must not lift the lives above five either.
    CHECK(player.Lives() == 5);
    CHECK(player.LevelsWon() == Wins + 1);
}

TEST_CASE("a hard level pays more at the first try only") {
    for (const bool isFirstTry : {true, false}) {
        Session player(Progress::AfterWins(Wins));
        // Looks for the first super hard level from index 0 upwards; the config must contain one
        // for the search to end.
        LevelId hard{{"Rido"}, 0};
        while (PlayedLevel::Of(hard).Difficulty() != DifficultyGrade::SuperHard) ++hard.LevelIndex;
        // An attempt counted beforehand is what makes the second round no first try.
        if (!isFirstTry) player.State().ProgressController->CountLevelAttempt(false);
        // Finishing the level before it makes the hard one the next to be played.
        player.State().ProgressController->FinishLevel({{"Rido"}, hard.LevelIndex - 1},
                                                       LevelFinishReason::Cheat);
        player.Enter();
        player.Level()->StartCompleteLevel();
        // The bool stands for 1 or 0, so the reward must be pending exactly once at the first try
        // and not at all otherwise. It is read before the window opens.
        CHECK(std::ranges::count(PendingSources(), "level_complete_first_try_reward") == isFirstTry);
        player.WaitFor("WinWindow/Buttons/Collect");
        CHECK(player.Sees("Row/Booster") == isFirstTry);  // the clue
    }
}

TEST_CASE("the wheel multiplies the coins by what stands under its pointer, for a video that was watched") {
    Session player(Progress::AfterWins(WinsBeforeWheel));
    player.Enter();
    player.Win();
    const int32_t coins = player.Coins();
    const auto& wheel = player.WaitFor<WinWindowRadialSkillCheck>();
    // Forty looks over 1.6 seconds of turning check that the label on top and the value that would
    // be paid agree at each of them.
    for (int i = 0; i < 40; ++i) {
        player.Wait(0.04);
        CHECK(TopLabel(wheel) == Runtime::Format("x{0}", wheel.GetMultiplier()));
    }

    // doctest runs the whole case anew for each subcase, so each has its own Session and its own
    // win, and each ends with Collect.
    SUBCASE("watched") {
        player.Tap("Multiply");
        // Read only after the tap, as the value changes while the wheel turns.
        const float multiplier = wheel.GetMultiplier();
        player.WatchAd();
        player.WaitUntil([&] { return player.Coins() > coins; }, "the bonus");
        // The coins were paid once at the win, so the video adds only the rest. With 25 coins and
        // a multiplier of 1.5 that is 12.5, which nearbyint rounds to the even 12 in the default
        // mode, for 37 in all.
        CHECK(player.Coins() == coins + std::nearbyint((multiplier - 1) * static_cast<float>(coins)));
        player.WaitFor("+" + std::to_string(player.Coins()));
    }
    SUBCASE("left early") {
        player.Tap("Multiply");
        // Closing the video early pays nothing and also uses up the offer.
        player.Tap("AdPage/Safe/Close");
        player.Wait(2);
        CHECK(player.Coins() == coins);
        CHECK_FALSE(player.Sees("Multiply"));
    }
    SUBCASE("without a connection the offer stays") {
        Engine::Device::Shared().Reachability = [] { return Engine::NetworkReachability::NotReachable; };
        player.ExpectError("ERROR WINDOW CALLED");
        player.Tap("Multiply");
        player.WaitFor("No connection");
        // Once the error is dismissed the button is back, so a failed connection does not cost the
        // player the offer.
        player.PressBack();
        player.WaitFor("Multiply");
    }
    player.Collect();
}

TEST_CASE("a sector that pays less than one takes no coins away") {
    Session player(Progress::AfterWins(WinsBeforeWheel), {.Prepare = [] {
                       // The sectors of 1.5, 2 and 3 all become 0.5, so it does not matter where
                       // the wheel stops. The rest to be paid would be minus half of the coins,
                       // and must be treated as nothing.
                       for (const std::string value : {"1.5", "2", "3"})
                           EditConfig("Main/SkillCheckConfig", "mult_value=\"" + value + '"',
                                      R"(mult_value="0.5")");
                   }});
    player.Enter();
    player.Win();
    const int32_t coins = player.Coins();
    player.Tap("Multiply");
    player.WatchAd();
    player.WaitFor("Coins/Multiplier");
    // Gives the number in the window time to finish counting before it is read.
    player.Wait(1.5);
    CHECK(player.Sees("+" + std::to_string(coins)));
    CHECK(player.Coins() == coins);
}

TEST_CASE("the next win finds nothing of the last one in its window") {
    Session player(Progress::AfterWins(WinsBeforeWheel));
    player.Enter();
    // Adds a row of lives to the first win only, so that a row seen at the second could only be
    // left over.
    player.State().RewardsController->AddPendingRewards({{"Energy", RewardItemType::Energy, 2, {}}}, "test");
    player.Win();
    player.Tap("Multiply");
    player.WatchAd();
    player.WaitFor("Coins/Multiplier");
    CHECK(player.Sees("Row/Lives"));
    player.Collect();

    player.Enter();
    player.Win();
    CHECK_FALSE(player.Sees("Coins/Multiplier"));
    CHECK_FALSE(player.Sees("Row/Lives"));
    // The offer must also work a second time, not merely look fresh.
    player.Tap("Multiply");
    player.WatchAd();
    player.WaitFor("Coins/Multiplier");
}

TEST_CASE("endless lives take the place of the counted ones in the win window") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    // Both kinds of energy are pending at once. The row must show the 30 minutes and the endless
    // icon.
    player.State().RewardsController->AddPendingRewards(
        {{"Energy", RewardItemType::Energy, 2, {}},
         {"EndlessEnergy", RewardItemType::EndlessEnergy, 0, QL::TimeDelta::FromMin(30)}},
        "test");
    player.Win();
    CHECK(player.Sees("30m"));
    CHECK(player.Sees("Lives/Icon/Endless"));
    CHECK(player.State().EnergyController->IsEndlessEnergy());
}

TEST_CASE("a win whose level has left the config still leads home") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    player.ExpectError("level info is null");
    // No level has this index, so the lookup fails when the level is won, after it was entered
    // normally.
    player.State().LevelController->CurLevelId.LevelIndex = 9999;
    player.Win();
    player.Collect();
}

TEST_CASE("a win window that fails leaves the coins to the main screen") {
    Session player(Progress::AfterWins(Wins));
    player.Play();
    // The window is not shown yet, so it is only found when inactive objects are included. Without
    // its phrase block it fails on opening, and the player lands on the main screen, where the
    // coins still arrive.
    Engine::World::Get().FindComponent<WinWindow>(Engine::Inactive::Include)->PhraseBlock = nullptr;
    player.ExpectError("WinWindowPhraseBlock");
    player.SolveLevel();
    player.WaitForScene("Start");
    player.WaitUntil([&] { return player.Coins() > 0; }, "the coins");
}

TEST_CASE("after the last level the rounds begin, and each of their wins pays a trophy") {
    const auto atLastLevel = [](GameState& state) {
        const int32_t count = state.BalanceController->GetLevelsCount(LevelHandlerType::CrosswordRegular);
        // The last level has the index count - 1.
        state.ProgressController->Cheat_SetLevel({{"Rido"}, count - 1});
    };
    Session player(Progress().With(atLastLevel),
                   {.Arguments = {"--flag", "new_gameplay=true", "--flag", "rate_dialog=false"}});
    player.Enter();
    player.Win();
    player.Collect();
    player.Tap("NextLevel/Play");
    player.Tap("Start the round");
    CHECK(player.State().ProgressController->PrestigeRound() == 1);

    PrestigeController& prestige = *player.State().ProgressController->PrestigeController;
    // Jumps to the last level of the round. The index counts from zero while the title counts from
    // one, so the title shows the maximum itself.
    prestige.PrestigeState().CurrentPrestigeRoundLevelIndex = prestige.CurrentPrestigeRoundMaxLevel() - 1;
    player.Enter();
    CHECK(player.Sees("Level I - " + std::to_string(prestige.CurrentPrestigeRoundMaxLevel())));
    player.Win();
    CHECK(player.Sees("Row/Trophies"));
    // One trophy in all: the win of the last ordinary level before the rounds paid none.
    CHECK(player.State().CurrencyController->GetCurrencyValue(CurrencyType::Prestige) == 1);
    CHECK(player.State().ProgressController->PrestigeRound() == 2);
}

TEST_CASE("the last level of a round is shown as itself, though the next round has other levels") {
    const auto atLastOfRound = [](GameState& state) {
        // An index equal to the count lies just past the last level, so all are won and the rounds
        // can be started. The position within the round is set after StartPrestige.
        state.ProgressController->Cheat_SetLevel(
            {{"Rido"}, state.BalanceController->GetLevelsCount(LevelHandlerType::Regular)});
        state.ProgressController->StartPrestige();
        PrestigeController& prestige = *state.ProgressController->PrestigeController;
        prestige.PrestigeState().CurrentPrestigeRoundLevelIndex = prestige.CurrentPrestigeRoundMaxLevel() - 1;
    };
    Session player(Progress().With(atLastOfRound),
                   {.Prepare = [] { EditConfig("Main/PrestigeSettingsConfig", "GreaterEquals", "Equal"); }});
    player.Enter();
    // Id and phrase are noted while the level is still open, because completing it moves on to the
    // next round.
    const LevelId id = player.State().LevelController->CurLevelId;
    const std::string phrase = PhraseField::CurrentPhrase()->PhraseRaw;
    player.Level()->StartCompleteLevel();
    // Makes sure that the same id now leads to another phrase. Otherwise the wait below would pass
    // even if the window looked the level up again.
    REQUIRE(PlayedLevel::Of(id).Phrase->Phrases.front().PhraseRaw != phrase);
    player.WaitFor(phrase);
}

TEST_CASE("a phrase ends as it began when an A/B test changes the levels in its middle") {
    const auto testLevels = [] {
        // Only the opening tag is replaced: the test goes before it and a new group right behind
        // it, so what followed the tag in the config stays in place.
        EditConfig("Main/AbTestConfig", "<overrides>", R"(
            <testing name="levels" enabled="true" start_time="2026-12-02 12-05">
                <group name="levels" cohort_min_value="0" cohort_max_value="f"/>
            </testing>
            <overrides><group name="levels">
                <replace_config name="GameLevelsConfig" old_variant="en" new_variant="en_Prestige"/>
            </group>)");
    };
    // The new levels have another phrase in its place, or none at all.
    for (const int wins : {Wins, 60}) {
        Session player(Progress::AfterWins(wins), {.Prepare = testLevels});
        player.Enter();
        const std::string phrase = PhraseField::CurrentPhrase()->PhraseRaw;
        // Time passes in the middle of the phrase so that the test can begin; the REQUIRE stops
        // the case if it has not.
        player.LetPass(Runtime::TimeSpan::FromMinutes(10));
        player.Wait(11);
        REQUIRE(player.State().AbTestController->HasActiveTest());
        player.Win();
        CHECK(player.Sees(phrase));
        player.Collect();
        // The low count shows that the new levels really are in use by then.
        CHECK(player.State().BalanceController->GetLevelsCount(LevelHandlerType::Regular) < 200);
    }
}

TEST_CASE("a phrase stays one when crosswords are switched on on the way to it") {
    Session player(Progress::AfterWins(Wins));
    EditConfig("Main/DefsConfig", "new_gameplay=\"false\"", "new_gameplay=\"true\"");
    // Drops the configs already loaded, so that the edit is read. The next level is still a
    // phrase, and only the one after it is a crossword.
    OrvantaContext::Instance().ConfigsLoader->ClearEmbeddedConfigs();
    player.Play();
    CHECK(player.Sees("Top/Mistakes"));
    player.Win();
    player.Collect();
    player.Play();
    CHECK(player.Scene() == "CrosswordsLevel");
}
