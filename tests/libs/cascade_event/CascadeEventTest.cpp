#include "engine/files/Files.h"
#include "engine/graphics/Texture.h"
#include "libs/cascade_event/CascadeEventSystem.h"
#include "ql/cdn/Online.h"

using namespace QL;
using Reason = CascadeEventFinishReason;
using Runtime::DateTime;
using Lines = std::vector<std::string>;

namespace {

const DateTime Start(2026, 5, 1);
const DateTime End(2026, 5, 8);

CascadeEventInfo Event(const std::string& id, DateTime start = Start, DateTime end = End) {
    return {id,  "view", start,
            end, 5,      {{{"a", 10}, {{{"a5", 5}}}}, {{"b", 20}, {{{"b10", 10}}}}, {{"c", 30}, {}}}};
}

/// A host whose pictures lie in the cache, or on a server that has them when the cache does not.
struct Host : Online {
    Host() { SetPictures(true); }

    void SetPictures(bool areThere) {
        Engine::Files::CreateFolder(Folder / "Cache");
        if (areThere)
            Engine::Files::Write(Folder / "Cache/view_icon.png", Engine::Texture(60, 60).EncodePng());
        else
            Engine::Files::Delete(Folder / "Cache/view_icon.png");
    }

    /// As at the start of the program.
    CascadeEventActiveEventManager& Run(std::vector<CascadeEventInfo> events = {Event("one")}) {
        Dependencies.LogCallback = [](LogType, std::string_view) {};
        Dependencies.LogExceptionCallback = [this](const Runtime::ExceptionPtr& fault) {
            Faults.push_back(fault->Message());
        };
        Dependencies.CurrentTimeGetter = [this] { return Now; };
        Dependencies.SaveCallback = [this] { Saved = System->GetState(); };
        Dependencies.AmplitudeLogEventCallback = [this](const std::string& name,
                                                        const JsonValue::Object& properties) {
            Analytics.push_back(
                name + (properties.Contains("progress") ? properties.At("progress").ToString() : ""));
        };
        Dependencies.AmplitudeUpdatePropertyCallback = [this](const std::string&, const std::string& value) {
            Points = value;
        };
        Dependencies.CdnResourcesExternalSettings.ResourceNames = {"icon"};
        Dependencies.CdnResourcesExternalSettings.BaseResourcesDownloadUrlGetter = [] { return ""; };
        Dependencies.CdnResourcesExternalSettings.EmbeddedResourcePathFormat = "None/{0}";
        Dependencies.CdnResourcesExternalSettings.CachedResourcePathFormat = "{0}/Cache/{1}";
        Dependencies.CurrentLevelGetter = [this] { return Level; };
        System = std::make_unique<CascadeEventSystem>(Dependencies);
        Configure(std::move(events));
        System->LoadState(std::string(Saved));
        return System->ActiveEventManager();
    }
    void Configure(std::vector<CascadeEventInfo> events) {
        System->UpdateConfig(std::make_shared<CascadeEventRootInfo>(CascadeEventRootInfo{std::move(events)}),
                             IsOutdated);
    }
    void Tick() { World.Run(1.1, 0.55); }

    DateTime Now = Start;
    int Level = 5;
    bool IsOutdated = false;
    std::string Saved, Points;
    Lines Faults, Analytics;
    CascadeEventSystemExternalDependencies Dependencies;
    std::unique_ptr<CascadeEventSystem> System;
};

}  // namespace

TEST_CASE("An event starts when its time, its pictures and the player's level allow") {
    using enum StartFailReason;
    const struct {
        DateTime Now;
        int Level;
        bool HasPictures;
        StartFailReason Expected;
    } cases[] = {{Start, 5, true, None},
                 {End, 5, true, None},
                 {Start.AddSeconds(-1), 0, false, StartTimeInFuture},
                 {End.AddSeconds(1), 0, false, EndTimeInPast},
                 {Start, 0, false, ResourcesNotReady},
                 {Start, 4, true, NotEnoughProgress}};
    for (const auto& test : cases) {
        Host host;
        host.Now = test.Now;
        host.Level = test.Level;
        host.SetPictures(test.HasPictures);
        const auto& manager = host.Run({Event("one"), Event("two")});
        CHECK(manager.LastStartCheckResult().at(0).Reason == test.Expected);
        CHECK(manager.ActiveEventId() == (test.Expected == None ? "one" : ""));
    }
}

TEST_CASE_FIXTURE(
    Host, "Items complete stages, and the last one wins the event, which stays until its time is over") {
    auto& manager = Run();
    manager.AddItemsToProgress(8);
    manager.AddItemsToProgress(25);
    CHECK(manager.GetEventProgress() == CascadeEventProgress{2, 3});
    manager.AddItemsToProgress(-1);
    CHECK(Faults == Lines{"CascadeEventActiveEventManager.AddItems: items amount is negative"});

    manager.AddItemsToProgress(100);
    manager.AddItemsToProgress(1);
    CHECK(Points == "133");
    CHECK(
        Saved ==
        R"({"StateVersion":0,"ActiveEventState":{"Id":"one","StageIndex":2,"CurrentItemsCount":30,)"
        R"("TotalItemsCount":133,"TotalStageProgress":2,"EndTime":"2026-05-08T00:00:00Z","FinishReason":3},)"
        R"("BackupEventState":null,"FinishedEventsNamesList":[]})");
    CHECK(Run().IsActiveEventCompleted());

    Now = End.AddDays(1);
    SetReachable(false);
    Tick();
    CHECK(System->ActiveEventManager().HasActiveEvent());
    CHECK(System->GetLeftEventTime("one", Now).IsZero());
    SetReachable(true);
    Tick();
    CHECK(Analytics == Lines{"event_started", "event_milestone_completed1", "event_milestone_completed2",
                             "event_milestone_completed3", "event_completed", "event_expired2"});

    Now = Start;
    CHECK_MESSAGE(!Run().HasActiveEvent(), "a clock that is set back must not offer the same rewards again");
}

TEST_CASE_FIXTURE(Host, "Whoever has all that a shorter event asks for wins it with the next item, once") {
    CascadeEventInfo shorter = Event("one");
    shorter.StageInfos.pop_back();
    CascadeEventInfo easier = Event("one");
    easier.StageInfos.back().RequiredItems = 5;
    CascadeEventInfo longer = Event("one");
    longer.StageInfos.push_back({{"d", 40}, {}});
    const struct {
        const char* Name;
        CascadeEventInfo Event;
        int Items;  // before the new config
        CascadeEventProgress Between, End;
    } cases[] = {{"a stage fewer", shorter, 35, {1, 19}, {1, 20}},
                 {"a last stage that asks for less", easier, 35, {2, 4}, {2, 5}},
                 {"a stage fewer, after the victory", shorter, 60, {1, 20}, {1, 20}},
                 {"a stage more, after the victory", longer, 60, {3, 40}, {3, 40}}};
    for (const auto& test : cases) {
        INFO(std::string(test.Name));
        Saved.clear();
        auto& manager = Run();
        manager.AddItemsToProgress(test.Items);
        IsOutdated = true;
        Configure({test.Event});
        IsOutdated = false;
        Configure({test.Event});
        CHECK(manager.GetEventProgress() == test.Between);
        manager.AddItemsToProgress(1);
        CHECK(manager.IsActiveEventCompleted());
        CHECK(manager.GetEventProgress() == test.End);
    }
    CHECK(Faults.empty());
}

TEST_CASE_FIXTURE(Host, "The rewards between two positions") {
    const auto& manager = Run();
    CHECK(manager.CalcProgressAdvance({0, 8}, 25) == CascadeEventProgress{2, 3});
    CHECK(manager.CalcProgressAdvance({0, 0}, INT32_MAX) == CascadeEventProgress{2, 30});
    CHECK(manager.CalcProgressAdvance({7, 1}, 5) == CascadeEventProgress{7, 1});
    CHECK(manager.GetAllRewardsIds({0, 3}, {1, 12}) == Lines{"a5", "b10", "a"});
    CHECK(manager.GetAllRewardsIds({0, 5}, {1, 9}) == Lines{"a"});
    CHECK(manager.GetAllRewardsIds({0, 4}, {0, 5}) == Lines{"a5"});
    CHECK(!manager.GetSubRewardsIds({2, 0}, {2, 30}));
    CHECK(manager.GetRequiredItemsForSubReward("b10", 1) == 10);
    CHECK(manager.GetRequiredItemsForSubReward("b10", 0) == -1);
    CHECK(Faults.empty());
}

TEST_CASE_FIXTURE(
    Host, "An event that loses its pictures goes on when they are back, unless another comes between") {
    Run().AddItemsToProgress(12);
    SetPictures(false);
    CHECK(!Run().HasActiveEvent());
    SetPictures(true);
    SUBCASE("the same") {
        CHECK(Run().GetEventProgress() == CascadeEventProgress{1, 2});
    }
    SUBCASE("another") {
        CHECK(!Run({Event("two")}).GetBackupState());
        CHECK(Run().GetEventProgress() == CascadeEventProgress{0, 0});
    }
}

TEST_CASE_FIXTURE(Host,
                  "A new config ends the event that it lacks, and cannot move the end of one that it has") {
    auto& manager = Run();
    Configure({Event("one", Start, End.AddDays(5))});
    Tick();
    CHECK(manager.ActiveEventEndTime() == End);

    Configure({Event("two")});
    manager.AddItemsToProgress(50);
    CHECK(manager.GetEventProgress() == CascadeEventProgress{0, 50});
    Tick();
    CHECK(manager.ActiveEventId() == "two");
}

TEST_CASE_FIXTURE(Host,
                  "An event that only an outdated config lacks, or its stage, waits unseen for the next, at "
                  "most until its end") {
    Run().AddItemsToProgress(12);
    IsOutdated = true;
    CascadeEventInfo shorter = Event("one");
    shorter.StageInfos.resize(1);
    CHECK(!Run({shorter}).HasActiveEvent());
    CascadeEventInfo easier = Event("one");
    easier.StageInfos[1].RequiredItems = 2;  // all that the player has
    CHECK_MESSAGE(Run({easier}).HasActiveEvent(), "the next stage takes what is too much");
    easier.StageInfos.resize(2);
    CHECK(!Run({easier}).HasActiveEvent());
    CHECK(!Run({Event("two", Start, End.AddDays(5))}).HasActiveEvent());
    System->ActiveEventManager().AddItemsToProgress(1);
    SUBCASE("which has it") {
        IsOutdated = false;
        CHECK(Run({Event("two"), Event("one")}).GetEventProgress() == CascadeEventProgress{1, 2});
    }
    SUBCASE("which lacks it too") {
        IsOutdated = false;
        Configure({Event("two")});
        Tick();
        CHECK(System->ActiveEventManager().ActiveEventId() == "two");
    }
    SUBCASE("which never comes") {
        Now = End;
        Tick();
        CHECK(System->ActiveEventManager().ActiveEventId() == "two");
    }
    CHECK(Faults.empty());
}

TEST_CASE_FIXTURE(Host, "An event that a wrong clock has started is over when the clock is right") {
    const auto run = [this](DateTime now) {
        Now = now;
        return Run({Event("early"), Event("late", Start.AddDays(100), End.AddDays(100))}).ActiveEventId();
    };
    REQUIRE(run(Start.AddDays(100)) == "late");
    System->ActiveEventManager().AddItemsToProgress(3);
    CHECK(run(Start.AddDays(99)) == "late");
    CHECK(run(Start.AddDays(1)) == "early");
    CHECK_MESSAGE(run(Start.AddDays(100)).empty(), "it has paid already");
}

TEST_CASE_FIXTURE(Host, "An event outlasts a start with an early date, and pays nothing twice") {
    Run().AddItemsToProgress(12);
    Now = DateTime(2000, 1, 1);
    CHECK(!Run().HasActiveEvent());
    Tick();
    CHECK(!System->ActiveEventManager().HasActiveEvent());
    Now = Start.AddDays(2);
    CHECK(Run().GetEventProgress() == CascadeEventProgress{1, 2});
    Now = End;
    Tick();
    Now = Start;
    CHECK(!Run().HasActiveEvent());
}

TEST_CASE_FIXTURE(Host,
                  "An event that its host has kept after the end stays over when the clock is set back") {
    bool mayDrop = false;
    Dependencies.AllowResetState = [&](Reason) { return mayDrop; };
    Run().AddItemsToProgress(3);
    Now = End;
    Tick();
    Now = Start;
    mayDrop = true;
    Tick();
    CHECK(!System->ActiveEventManager().HasActiveEvent());
}

TEST_CASE_FIXTURE(Host, "An end that is years away was mistyped: the mended one counts") {
    Run({Event("one", Start, DateTime::MaxValue())});
    Run();
    CHECK(System->ActiveEventManager().ActiveEventEndTime() == End);
}

TEST_CASE_FIXTURE(Host, "A host may keep an event that has ended, or drop one that was won") {
    bool mayDrop = false;
    Dependencies.AllowResetState = [&](Reason) { return mayDrop; };
    auto& manager = Run();
    System->FinishActiveEvent(Reason::Cheat);
    CHECK(manager.IsActiveEventRunning());
    CHECK(manager.ActiveEventFinishReason() == Reason::Cheat);
    mayDrop = true;
    manager.AddItemsToProgress(60);
    CHECK(!manager.HasActiveEvent());
    CHECK(Points == "0");
    CHECK(Faults.empty());
}

TEST_CASE_FIXTURE(Host,
                  "A broken save, and questions without an event, are reported and answered with nothing") {
    Saved = "{\"ActiveEventState\":{\"Id\":\"one\",";
    Level = 0;
    auto& manager = Run();
    CHECK(Faults.size() == 1);
    CHECK(!manager.ActiveEventInfo());
    CHECK(manager.CurrentItemsCount() == 0);
    CHECK(Faults.back() == "CascadeEventActiveEventManager.CurrentItemsCountIndex: event is not active");
    manager.CheatAdvanceStage();
    System->FinishActiveEvent(Reason::Cheat);
    System->UpdateConfig(nullptr);
    CHECK(Faults.size() == 6);
    CHECK(System->GetResourcePackIds() == Lines{"view"});
}
