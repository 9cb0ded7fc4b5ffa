/*
 * Checks how a player moves through regular levels, prestige rounds and episodes, and what becomes
 * of that place when the configs change. ProgressController takes each finish, BalanceController
 * tells how many levels a kind has, and the events LevelFinished and UpdateProgress report the
 * outcome. Some cases write straight into the saved records to reach a place without playing up to
 * it, then refresh or ask the controller again.
 */
#include <doctest/doctest.h>

#include "StartedGame.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/core/levels/ProgressState.h"
#include "game/events/LevelEvents.h"
#include "support/Heard.h"
#include "support/Puzzles.h"

namespace {

struct ProgressGame : StartedGame {
    static ProgressController& Levels() { return *State().ProgressController; }
    static int32_t CountOf(LevelHandlerType type) { return State().BalanceController->GetLevelsCount(type); }
    // Finishing the last index is enough to put all regular levels behind the player.
    static void WinAllRegularLevels() {
        Levels().FinishLevel({{"Rido"}, CountOf(LevelHandlerType::Regular) - 1}, LevelFinishReason::LevelWon);
    }
};

}  // namespace

TEST_CASE_FIXTURE(ProgressGame, "every finish is announced, and only a win leads on") {
    Heard<LevelFinished> finishes;
    Heard<UpdateProgress> steps;
    const LevelId first = Levels().CurrentLevelId();
    // Neither reason leads on, and both attempts stay counted. With the one registered before the
    // win they make the AttemptCount of 3, and the win then sets the count of tries back to 0.
    for (const LevelFinishReason reason : {LevelFinishReason::LevelLost, LevelFinishReason::PlayerLeft}) {
        Levels().RegisterLevelAttempt(first);
        Levels().FinishLevel(first, reason);
        CHECK(Levels().CurrentLevelId() == first);
        CHECK(Levels().LastLevelFinishReason == reason);
    }
    CHECK(steps.empty());

    Levels().RegisterLevelAttempt(first);
    Levels().FinishLevel(first, LevelFinishReason::LevelWon);
    CHECK(finishes.at(2).AttemptCount == 3);
    CHECK(steps.at(0).NextLevel == LevelId{{"Rido"}, 1});
    CHECK(Levels().GetLevelTryCount(first) == 0);

    // No attempt was registered for this level, but the event still reports one. A cheat leads on
    // as a win does, so two levels are finished.
    Levels().FinishLevel(Levels().CurrentLevelId(), LevelFinishReason::Cheat);
    CHECK(finishes.back().AttemptCount == 1);
    CHECK(Levels().FinishedRegularLevelsCount() == 2);

    // An empty id is not counted as a level: progress stays at 2, and one line goes to the log.
    Levels().FinishLevel({}, LevelFinishReason::LevelWon);
    CHECK(Levels().FinishedRegularLevelsCount() == 2);
    CHECK(Log.Take().size() == 1);
}

TEST_CASE_FIXTURE(ProgressGame, "prestige rounds follow the last regular level, one after the other") {
    WinAllRegularLevels();
    // The current id now points behind the last level, so no level info belongs to it until the
    // prestige starts.
    CHECK_FALSE(State().BalanceController->GetLevelInfoById(Levels().CurrentLevelId()));
    Levels().StartPrestige();
    CHECK(Levels().PrestigeController->GetCurrentRoundVariant() == "Prestige");

    // Listening starts after the regular levels, so the finishes heard belong to the round.
    Heard<LevelFinished> finishes;
    const int32_t roundLength = CountOf(LevelHandlerType::Prestige);
    for (int32_t i = 0; i < roundLength; ++i) {
        CHECK(Levels().PrestigeRound() == 1);
        REQUIRE(Levels().CurrentLevelId() == LevelId{{"Words"}, i, LevelHandlerType::Prestige});
        Levels().FinishLevel(Levels().CurrentLevelId(), LevelFinishReason::LevelWon);
        // Only the last finish of the round may announce a new one: in a round of 10 that is i =
        // 9. The check of the round at the top of the loop would catch one that starts too early.
        CHECK(finishes.back().NewPrestigeRoundStarted == (i == roundLength - 1));
    }
    CHECK(finishes.back().PreviousPrestigeRoundLevel == roundLength);

    State().Save(true);
    State().Reload();
    // The new round begins at index 0 again, while the count of finished prestige levels goes on
    // over rounds and reloads.
    CHECK(Levels().PrestigeRound() == 2);
    CHECK(Levels().CurrentLevelId().LevelIndex == 0);
    CHECK(Levels().FinishedPrestigeLevelsCount() == roundLength);
}

TEST_CASE_FIXTURE(ProgressGame, "regular levels that an update brings come before the round goes on") {
    Levels().StartPrestige();
    CHECK(Levels().CurrentLevelId() == LevelId{{"Rido"}, 0});
    // The prestige has started, but the current level is a regular one. Its win raises the number
    // of finished prestige levels and leaves the place in the round at 0.
    Levels().FinishLevel(Levels().CurrentLevelId(), LevelFinishReason::LevelWon);
    CHECK(Levels().FinishedPrestigeLevelsCount() == 1);
    CHECK(Levels().PrestigeController->CurrentPrestigeLevelIndex() == 0);
}

TEST_CASE_FIXTURE(ProgressGame,
                  "a missing config of levels neither starts rounds nor takes the player's place in one") {
    // The settings now name a variant that has no levels, and the second edit turns a 1 into a 0.
    // A refresh with these must not start a round by itself.
    Edit("Main/PrestigeSettingsConfig", R"(balance_variant="Prestige")", R"(balance_variant="Lost")");
    Edit("Main/PrestigeSettingsConfig", R"(value="1")", R"(value="0")");
    State().TryRefreshConfigs();
    CHECK(Levels().PrestigeRound() == 0);

    Levels().StartPrestige();
    // With no levels under the named variant, the count for prestige equals that of the regular
    // levels. The case makes sense only under this condition, hence REQUIRE.
    REQUIRE(CountOf(LevelHandlerType::Prestige) == CountOf(LevelHandlerType::Regular));
    // Puts the player in the middle of the round; the refresh must change neither the round nor
    // this place.
    Levels().PrestigeController->PrestigeState().CurrentPrestigeRoundLevelIndex = 4;
    State().TryRefreshConfigs();
    CHECK(Levels().PrestigeRound() == 1);
    CHECK(Levels().PrestigeController->CurrentPrestigeLevelIndex() == 4);
}

TEST_CASE_FIXTURE(ProgressGame, "a refresh measures the round by the levels that it has brought") {
    Levels().StartPrestige();
    const int32_t count = CountOf(LevelHandlerType::Prestige);
    // This index is one past the last old level. With 10 levels, index 10 would end the round, but
    // among the 11 after the refresh it is the last level, so the round must stay 1.
    Levels().PrestigeController->PrestigeState().CurrentPrestigeRoundLevelIndex = count;
    Edit("Balance/GameLevelsConfig_en_Prestige", "</levels>", PhraseLevelXml("MORE", "M$R$") + "</levels>");
    State().TryRefreshConfigs();
    REQUIRE(CountOf(LevelHandlerType::Prestige) == count + 1);
    CHECK(Levels().PrestigeRound() == 1);
}

TEST_CASE_FIXTURE(ProgressGame, "episodes are known only from saves that have them") {
    CHECK(Levels().GetCurrentEpisode().empty());
    CHECK_FALSE(Levels().IsOnLastLevelOfEpisode());

    // The record is the controller's own, not a copy: what is written here shows in the answers
    // below. The cast to a reference throws if the record is of another type.
    auto& record = dynamic_cast<ProgressControllerState&>(*Levels().Save());
    record.Episodes.Add("Rido", {.LevelIndex = 4});
    Levels().TryMarkEpisodeAsStarted("Rido");
    CHECK(record.Episodes.At("Rido").IsStarted);
    CHECK(Levels().GetCurrentEpisodeLevel(Levels().GetCurrentEpisode()) == LevelId{{"Rido"}, 4});
    // The record holds a single episode, so none follows it.
    CHECK(Levels().GetNextEpisodeName("Rido").empty());

    record.Episodes.At("Rido").IsCompleted = true;
    Levels().StartPrestige();
    CHECK(Levels().IsAllEpisodesCompleted(true));
    CHECK_FALSE(Levels().IsAllEpisodesCompleted(false));
    // An unknown name is no exception: it gives 0 and a line in the log.
    CHECK(Levels().GetLevelsCountInEpisode("Nowhere") == 0);
    CHECK(Log.Take().back().find("kitchen \"Nowhere\" not found") != std::string::npos);
}
