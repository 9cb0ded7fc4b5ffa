#include <algorithm>

#include <set>

#include "engine/objects/World.h"
#include "libs/tournament/GroupAssigner.h"
#include "libs/tournament/TimeLine.h"
#include "libs/tournament/TournamentSystem.h"
#include "ql/json/ObjectJsonSerializer.h"

using namespace QL;
using Runtime::DateTime;
using Runtime::TimeSpan;

namespace {

const DateTime Start(2026, 5, 1, 9);

struct Host {
    Host() {
        Settings.BehaviorInfo = {3, 300, 900, {{10}, {20}, {30}}};
        Settings.BotsNamingInfo = {5, 4, "First{0}", "Second{0}", "Player", 0.3f, 0.2f};
        for (const char* group : GroupAssigner::AllGroups)
            Settings.GroupsInfo.push_back({group, {{30, 5, 10, 0.1f, 0.2f}, {30, 10, 15, 0.5f, 1}}});
        for (int i = 0; i < 40; ++i) Names.Names.push_back({"Name" + std::to_string(i), i % 2 ? "M" : "F"});
    }

    /// As at the start of the program, from what was saved.
    TournamentSystem& Run() {
        const ObjectJsonSerializer json;
        State = std::make_shared<TournamentState>(json.ToObject<TournamentState>(json.ToJson(*State)));
        System = std::make_unique<TournamentSystem>(TournamentSystemExternalDependencies{
            [this] { return IsActive; }, [this] { return Now; }, [] { return Start; },
            [] { return Start.AddDays(2.5); }, [] { return 0; }, [this] { return Score; },
            [this](bool) { ++Saves; }, [this](LogType, std::string_view line) { Errors.emplace_back(line); },
            [] { return ""; }});
        System->UpdateConfig(std::make_shared<BotsSettingsInfo>(Settings),
                             std::make_shared<BotNamesInfo>(Names));
        System->LoadState(State);
        return *System;
    }
    std::string Standings() {
        std::string text;
        for (const auto& row : System->GetLeaderboard())
            text += Runtime::Format("{0} {1}\n", row.Name.BaseFormat, row.Score);
        return text;
    }

    Engine::World World;
    BotsSettingsInfo Settings;
    BotNamesInfo Names;
    bool IsActive = true;
    DateTime Now = Start;
    int Score = 0;
    int Saves = 0;
    std::vector<std::string> Errors;
    std::shared_ptr<TournamentState> State = std::make_shared<TournamentState>();
    std::unique_ptr<TournamentSystem> System;
};

}  // namespace

TEST_CASE("The next group follows from the last places and the time away") {
    const struct {
        const char *Current, *Previous;
        std::vector<int32_t> Places;
        double DaysAway;
        const char* Next;
    } cases[] = {{"", "", {}, 99, "first"},
                 {"first", "", {50}, 10, "easy"},
                 {"hard", "", {1}, 10.1, "welcome_back"},
                 {"welcome_back", "hard", {}, 1, "medium"},
                 {"welcome_back", "medium", {1}, 1, "easy"},
                 {"easy", "", {9, 3}, 1, "medium"},
                 {"easy", "", {1, 4}, 1, "easy"},
                 {"medium", "", {1}, 1, "hard"},
                 {"hard", "", {12, 11, 15}, 1, "medium"},
                 {"hard", "", {12, 10, 15}, 1, "hard"},
                 {"hard", "", {12, 15}, 1, "hard"},
                 {"other", "", {1}, 1, "other"}};
    for (const auto& c : cases)
        CHECK(GroupAssigner::GetNextGroup(Start, Start.AddDays(c.DaysAway), c.Places, c.Current,
                                          c.Previous) == c.Next);
}

TEST_CASE("A seed gives the same bot on every machine, for ever") {
    const BotsBehaviourState behaviour{300, 900, Start, Start.AddDays(2.5), 3, {10, 20, 30}};
    BotState state;
    state.InitLevelIndex = 2;
    state.MinSkill = 0.2f;
    state.MaxSkill = 0.9f;
    state.DailyMinLevels = state.DailyMaxLevels = 12;
    state.RandomSeed = 20260501;
    Bot bot(state, behaviour);
    CHECK(bot.PlayTimes().size() == 30);
    CHECK(bot.PlayTimes().back().ToIso8601() == "2026-05-03T20:58:40.02Z");
    std::vector<int> scores;
    for (const double days : {0., 1., 0.5, 2., 4000.})
        scores.push_back(static_cast<int>(bot.GetScoreCount(Start.AddDays(days), 3)));
    CHECK(Runtime::Format("{0} {1} {2} {3} {4}", scores[0], scores[1], scores[2], scores[3], scores[4]) ==
          "25 204 204 383 562");
    CHECK(state.CurrentLevelIndex == 2);
}

TEST_CASE("An end that is centuries away, as in a damaged save, costs no more work than one in a year") {
    const BotsBehaviourState behaviour{300, 900, Start, DateTime::MaxValue(), 0, {10}};
    BotState state;
    state.DailyMinLevels = state.DailyMaxLevels = 10;
    const Bot bot(state, behaviour);
    CHECK((bot.PlayTimes().size() > 3000 && bot.PlayTimes().size() < 4000));
}

TEST_CASE("Time lines are split and picked from") {
    const TimeLine line{Start, Start.AddHours(3)};
    CHECK(line.Split(TimeSpan::FromHours(2)).back().ToString() ==
          "(2026-05-01 11-00-00; 2026-05-01 12-00-00)");
    CHECK(line.Split({25, 75}).front().Duration() == TimeSpan::FromMinutes(45));
    Runtime::Random random(1);
    CHECK(line.GetTimePoints(TimeSpan::FromHours(1), 6, random) ==
          std::vector{Start, Start.AddHours(1), Start.AddHours(2), line.End});
    CHECK(line.GetTimePoints(TimeSpan(), 6, random).empty());
}

TEST_CASE_FIXTURE(Host, "A tournament from its start, over a restart, to its end") {
    IsActive = false;
    Run().StartTournament();
    CHECK(Saves == 0);
    IsActive = true;
    System->StartTournament();
    CHECK(System->CurrentGroup() == "first");
    CHECK(std::ranges::count(State->BotsState.Bots, 0.5f, &BotState::MinSkill) == 19);

    int news = 0;
    System->OnChangedAnyBotScore.Subscribe(nullptr, {this, "count", [&] { ++news; }});
    Now = Start.AddDays(1);
    World.Run(3, 0.5);
    CHECK(news == 1);
    const std::string standings = Standings();
    Run();
    CHECK(Standings() == standings);
    CHECK(System->GetPlayerPlaceInLeaderboard() == 50);

    Score = System->GetLeaderboard().front().Score;
    World.Run(2, 0.5);
    CHECK(System->GetLeaderboard().front().Name.BaseFormat == "You");
    State->LastPlaces = {7, 8, 9};
    CHECK(System->FinishTournament() == 1);
    CHECK(State->LastPlaces == std::vector{8, 9, 1});
    CHECK(State->CurrentPlayerScore == 0);
    System->StartTournament();
    CHECK(System->PreviousGroup() + " " + System->CurrentGroup() == "first easy");
    CHECK(Errors.empty());
}

TEST_CASE_FIXTURE(Host, "What is set goes into the saved state; without one it is logged and dropped") {
    Run().SetCurrentGroup("hard");
    System->SetPreviousGroup("");
    System->SetLastPlayingTime(Start.AddDays(1));
    Saves = 0;
    System->SaveStateAction()(true);
    CHECK(Saves == 1);
    CHECK(State->CurrentGroup == "hard");
    CHECK(!State->PreviousGroup);
    CHECK(State->LastPlayingTime == Start.AddDays(1));

    System->SetTournamentState(nullptr);
    System->SetCurrentGroup("easy");
    CHECK(State->CurrentGroup == "hard");
    CHECK(Errors.size() == 1);
}

TEST_CASE_FIXTURE(Host, "Settings that make no sense are logged once, and the tournament goes on") {
    SUBCASE("no levels") {
        Settings.BehaviorInfo.Levels.clear();
    }
    SUBCASE("no such group") {
        Settings.GroupsInfo.clear();
    }
    Run().StartTournament();
    Now = Start.AddDays(2);
    World.Run(3, 0.5);
    CHECK(System->GetLeaderboard().front().Score == 0);
    Score = 3;
    World.Run(2, 0.5);
    CHECK(System->CurrentPlayerScore() == 3);
    CHECK(Errors.size() == 1);
}

TEST_CASE_FIXTURE(Host, "A score beyond all whole numbers stays the best") {
    Run().StartTournament();
    State->BotsState.Bots.back().CurrentScore = 1e30f;
    CHECK(System->GetLeaderboard().front().Score == INT32_MAX);
}

TEST_CASE_FIXTURE(Host, "Bots have different names, a share of them real ones") {
    Run().StartTournament();
    std::set<std::string> names;
    std::string genders;
    for (const BotState& bot : State->BotsState.Bots) {
        names.insert(bot.Name->GetFullName([](const std::string& id) { return id; }, 99));
        genders += bot.Name->Gender.value_or("");
    }
    CHECK(names.size() == 49);
    CHECK(std::ranges::count(genders, 'M') == 4);
    CHECK(std::ranges::count(genders, 'F') == 11);
}

TEST_CASE("A name is filled and cut, but never inside a character") {
    const struct {
        std::vector<std::string> Parts;
        const char *Format, *Shown;
    } cases[] = {{{"a", "b"}, "{0} {1}", "A B"},
                 {{"a"}, "{x}", "{x}"},
                 {{}, "{{0}}", "{{0}}"},
                 {{}, "123456", "12345..."},
                 {{}, "1234😀", "1234..."}};
    const auto translate = [](const std::string& id) { return Runtime::ToUpper(id); };
    for (const auto& c : cases)
        CHECK(LeaderboardEntityName{c.Parts, c.Format, {}}.GetFullName(translate, 5) == c.Shown);
}
