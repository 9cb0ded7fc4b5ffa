#include <algorithm>

#include "engine/tasks/Waits.h"
#include "game/events/SceneEvents.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/room/popups/MetaPopupsManager.h"
#include "ql/core/EventManager.h"
#include "support/QuietPlayer.h"

using namespace Rerorod;

namespace {

/// Writes its name down for each popup that it shows.
struct CountedPopups : PopupHandler {
    CountedPopups(std::string name, int count, std::string& shown)
        : Name(std::move(name)), Count(count), Shown(shown) {}

    std::string HandlerName() const override { return Name; }
    std::vector<Request> GetRequests(const PopupsRequestArgs&) override {
        return std::vector<Request>(Count, [this] { return Show(); });
    }
    Engine::Task<> Show() {
        Shown += Name;
        co_await Engine::NextFrame();
        if (Fails) throw Runtime::Exception("The popup is broken");
        if (LeadsToWindow) CommonWindowsHelper::TryShowExitConfirmationWindow();
    }

    std::string Name;
    int Count;
    std::string& Shown;
    bool Fails = false;
    bool LeadsToWindow = false;
};

constexpr const char* PopupEntries = R"(<popups max_windows_count="2">
    <popup_info handler_name="b" show_priority="5" trigger="Meta"/>
    <popup_info handler_name="a" show_priority="9" trigger="Meta"/>
    <popup_info handler_name="c" show_priority="5" trigger="Meta"/>
    <popup_info handler_name="c" show_priority="5" trigger="LevelWon"/>
    <popup_info handler_name="u" show_priority="1" trigger="Meta" show_even_if_windows_limit_reached="true"/>
    <popup_info handler_name="x" show_priority="3" trigger="Meta" show_if_no_other_windows_scheduled="true"/>
    <popup_info handler_name="y" show_priority="2" trigger="Meta" show_if_no_other_windows_scheduled="true"/>)";

struct PopupDesk : QuietPlayer {
    PopupDesk()
        : QuietPlayer({.Prepare = [] {
              EditConfig("Main/DefsConfig", R"(<popups max_windows_count="2">)", PopupEntries);
          }}) {
        for (const char* name : {"a", "b", "c", "u", "x", "y"})
            Handlers.push_back(std::make_shared<CountedPopups>(name, 0, Shown));
        Popups->Init({Handlers.begin(), Handlers.end()});
    }
    ~PopupDesk() { Popups->DeInit(); }

    /// Each letter is a popup that waits.
    void Offer(std::string_view waiting) {
        for (const auto& handler : Handlers) handler->Count = std::ranges::count(waiting, handler->Name[0]);
    }
    std::string Run(PopupTrigger trigger = PopupTrigger::Meta) {
        Popups->TryStartQueue(trigger).Forget();
        Wait(0.3);
        return std::exchange(Shown, {});
    }

    std::string Shown;
    std::vector<std::shared_ptr<CountedPopups>> Handlers;
    const std::shared_ptr<MetaPopupsManager> Popups = std::make_shared<MetaPopupsManager>();
};

}  // namespace

TEST_CASE_FIXTURE(PopupDesk, "Popups come by priority, up to the limit; fillers only when there are none") {
    const std::pair<const char*, const char*> cases[] = {{"cb", "bc"},     {"abc", "ab"}, {"aaab", "aa"},
                                                         {"abuu", "abuu"}, {"cx", "c"},   {"xxxy", "xx"},
                                                         {"y", ""},        {"", ""}};
    for (const auto& [waiting, expected] : cases) {
        Offer(waiting);
        CHECK(Popups->WillShowAnyWindowOnRequest(PopupTrigger::Meta) == (*expected != 0));
        CHECK(Run() == expected);
    }
    Offer("abc");
    CHECK(Run(PopupTrigger::LevelWon) == "c");
}

TEST_CASE_FIXTURE(PopupDesk, "Popups wait for a quiet main screen, and end with it") {
    Offer("ab");
    Popups->BlockPopupTriggers();
    CHECK(Run() == "");
    Popups->UnblockPopupTriggers();
    CommonWindowsHelper::TryShowExitConfirmationWindow();
    CHECK(Run() == "");
    Tap("Keep playing");

    Leave();
    ComeBack();
    Wait(0.3);
    CHECK(std::exchange(Shown, {}) == "ab");

    Popups->TryStartQueue(PopupTrigger::Meta).Forget();
    Popups->DeInit();
    CHECK(Run() == "a");
    CHECK(Run() == "");
}

TEST_CASE_FIXTURE(PopupDesk, "The next popup waits for the end of the window that the last one has led to") {
    Offer("ab");
    Handlers[0]->LeadsToWindow = true;
    CHECK(Run() == "a");
    Tap("Keep playing");
    Wait(0.1);
    CHECK(Shown == "b");
}

TEST_CASE_FIXTURE(PopupDesk, "A popup that fails does not keep later ones away") {
    ExpectError("The popup is broken");
    Offer("ab");
    Handlers[0]->Fails = true;
    CHECK(Run() == "a");
    Handlers[0]->Fails = false;
    CHECK(Run() == "ab");
}
