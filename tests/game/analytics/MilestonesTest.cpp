#include "game/basics/ActiveBoosterInfo.h"
#include "game/core/levels/BalanceController.h"
#include "game/core/levels/ILevelSession.h"
#include "game/core/levels/PrestigeController.h"
#include "game/core/levels/ProgressController.h"
#include "game/environment/Installation.h"
#include "game/events/LevelEvents.h"
#include "libs/analytics/attribution/AppsflyerWrapper.h"
#include "ql/core/EventManager.h"
#include "services/Services.h"
#include "services/attribution/AttributionStandIn.h"
#include "services/crash_reports/CrashReportsStandIn.h"

namespace {

/// Levels that start and end without being played.
struct Career : Installation {
    struct Session : BaseManager, ILevelSession {
        bool IsLevelActive() const override { return true; }
        int32_t RevivesCount() const override { return 0; }
        int32_t RidoAttemptsCount() const override { return 0; }
    };

    Career() {
        Start().ManagerResolver.AddManager(std::make_shared<Session>(), nullptr);
        const auto attribution =
            Engine::SceneObject::Create("Attribution")->AddComponent<QL::AppsflyerWrapper>();
        attribution->InitAppsflyer({});
        attribution->StartAppsFlyerAfterConsent({});
    }
    static ProgressController& Levels() { return *State().ProgressController; }
    static void Play(LevelFinishReason outcome) {
        const LevelId level = Levels().CurrentLevelId();
        LevelStarted start;
        start.CurLevelId = level;
        QL::EventManager::Fire(start);
        Levels().FinishLevel(level, outcome);
    }
};

}  // namespace

TEST_CASE_FIXTURE(Career, "the thirtieth win is a milestone, and neither the one before nor a loss") {
    const auto milestones = [] {
        return Services::Script<Services::CrashReportsStandIn>().CountCalls("LogEvent level_30_won");
    };
    Levels().Cheat_SetLevel({{"Rido"}, 28});
    Play(LevelFinishReason::LevelWon);
    Play(LevelFinishReason::LevelLost);
    CHECK(milestones() == 0);
    Play(LevelFinishReason::LevelWon);
    Play(LevelFinishReason::LevelLost);
    CHECK(milestones() == 1);
    Play(LevelFinishReason::Cheat);
    CHECK(Analytics.Count("level_won") == 2);
    CHECK(Analytics.Count("level_losed") == 2);
    CHECK(Analytics.Count("level_won_cheat") == 0);
}

TEST_CASE_FIXTURE(Career, "prestige levels are numbered within their round, its last one too") {
    Levels().Cheat_SetLevel(
        {{"Rido"}, State().BalanceController->GetLevelsCount(LevelHandlerType::Regular) - 1});
    Play(LevelFinishReason::LevelWon);
    Levels().StartPrestige();
    const int32_t levels = Levels().PrestigeController->CurrentPrestigeRoundMaxLevel();
    for (int32_t number = 1; number <= levels; ++number) {
        Play(LevelFinishReason::LevelWon);
        REQUIRE(Analytics.Last("prestige_level_start").EventProperties.Get("prestige_level") ==
                std::to_string(number));
        REQUIRE(Analytics.Last("prestige_level_won").EventProperties.Get("prestige_level") ==
                std::to_string(number));
    }
    CHECK(Analytics.Last("prestige_level_won").UserProperties.Get("cur_episode_name") == "PrestigeWords");
    CHECK(Analytics.UserProperty("prestige_number") == "2");
    const auto& attribution = Services::Script<Services::AttributionStandIn>();
    CHECK(attribution.CountCalls("SendEvent prestige_round_") == 1);
    CHECK(attribution.CountCalls("SendEvent prestige_round_1_won") == 1);
}
