#include <thread>

#include "game/basics/Configs.h"
#include "game/core/account/CloudController.h"
#include "game/core/account/CloudControllerState.h"
#include "game/core/analytics/CustomCrashlyticsLogger.h"
#include "game/core/analytics/FirebaseController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/HelpshiftController.h"
#include "game/core/environment/VersionController.h"
#include "game/core/localization/LocaleController.h"
#include "game/core/notifications/NotificationsController.h"
#include "ql/log/Log.h"
#include "services/Services.h"
#include "services/crash_reports/CrashReportsStandIn.h"
#include "services/push/PushMessagesStandIn.h"
#include "services/support_desk/SupportDeskStandIn.h"
#include "support/AnalyticsRecorder.h"

using namespace Rerorod;
using Services::Manner;
using Services::Script;

namespace {

Services::PushMessagesStandIn& Push() {
    return Script<Services::PushMessagesStandIn>();
}

Services::SupportDeskStandIn& Desk() {
    return Script<Services::SupportDeskStandIn>();
}

}  // namespace

TEST_CASE("the push token and the desk's messages are handed on, on the main thread") {
    AnalyticsRecorder analytics;
    // The push service hangs from the launch on, so no token of the launch itself can reach the
    // desk and blur the counts below.
    Player player(Progress::AfterWins(1),
                  analytics.Watch({.Prepare = [] { Push().Manner = Manner::Hangs; }}));
    player.Wait(2);
    Push().DeleteToken();
    Push().Manner = Manner::AnswersFromAnotherThread;
    Push().RequestToken();
    Push().Push({{"origin", "helpshift"}, {"issue", "7"}});
    // Without the desk's origin this message is not for the desk. It is pushed last, so the check
    // on the desk's last call below would catch it if it were handed on.
    Push().Push({{"issue", "8"}});
    Engine::Clock::Get().TimeScale = 0;  // the main thread's turn does not come
    player.Wait(2);
    // Counts are never negative, so a sum of zero means that neither the token nor a message got
    // through while time stood still.
    CHECK(Desk().CountCalls("RegisterPushToken") + Desk().CountCalls("HandlePush") == 0);

    Engine::Clock::Get().TimeScale = 1;
    player.Wait(2);
    CHECK(Desk().CountCalls("RegisterPushToken " + Push().Token()) == 1);
    CHECK(analytics.UserProperty("fcm_token") == Push().Token());
    CHECK(Desk().Calls().back() == "HandlePush origin=helpshift issue=7");

    Player::State().LocaleController->SetCurrentLocale(Engine::SystemLanguage::English);
    CHECK(Push().Calls().back() == "Subscribe lang_english");
}

TEST_CASE("a player who switches notifications off keeps no token, even one that was on its way") {
    Player player(Progress::AfterWins(1));
    player.Wait(3);
    const auto turn = [](bool on) { Player::State().NotificationsController->SetNotificationsState(on); };
    turn(false);
    CHECK(Push().Token().empty());
    turn(true);
    // No wait stands between on and off, so the token asked for by switching on is still on its
    // way when the player changes their mind.
    turn(false);
    player.Wait(2);
    CHECK(Push().Token().empty());
    // One registration for the whole run: the request cut short by the last switch adds none.
    CHECK(Desk().CountCalls("RegisterPushToken") == 1);

    player.Restart();
    player.Wait(3);
    CHECK(Push().CountCalls("RequestToken") == 0);
}

TEST_CASE("a crash report tells who played where") {
    Player player(Progress::AfterWins(1));
    player.ExpectError("bad luck");
    auto& reports = Script<Services::CrashReportsStandIn>();
    // Drops what the launch has reported, so that the counts below belong to this one fault.
    reports.ForgetCalls();
    const auto fault = Runtime::ExceptionPtr::Make<Runtime::IOException>("bad luck");
    // Traced off the main thread, and joined before the scene changes. The report must therefore
    // carry the scene of the moment of the fault, not the one current when it is sent.
    std::thread([&] { QL::Log::TraceException(fault, true); }).join();
    OrvantaContext::Instance().CustomCrashlyticsLogger->SetCurrentScene("Later");  // too late for this report
    player.Wait(1);
    CHECK(reports.CountCalls("SetUserId " + Engine::Device::Shared().UniqueId()) > 0);
    CHECK(reports.CountCalls("SetCustomKey scene=Start") > 0);
    CHECK(reports.CountCalls("SetCustomKey level_id=Rido,1") > 0);
    CHECK(reports.CountCalls("RecordException IOException") == 1);
}

TEST_CASE("the support desk is told about the player, and a conversation has the save uploaded") {
    Player player(Progress::AfterWins(1));
    Player::State().HelpshiftController->ShowFaq();
    const QL::JsonValue& fields = *Desk().Config.GetDict("customIssueFields");
    // Pins the number of fields: whoever adds or removes one has to change it here. Values travel
    // as text, even the boolean "False" and the number "0".
    CHECK(fields.AsDict()->Count() == 12);
    CHECK(fields.GetDict("paid")->ToString() == R"({"type":"boolean","value":"False"})");
    CHECK(fields.GetDict("total_spent")->GetStr("value") == "0");
    CHECK(fields.GetDict("analytics_id")->GetStr("value") ==
          GameAnalytics::Facade().CustomAnalytics->UserId());

    player.Tap("Contact us");
    player.Tap("OK");
    // Reads the file on disk, so the choice has to be saved by the time of the check, not merely
    // held in memory.
    CHECK(Engine::Files::ReadText(player.Folder / "save.json")
              .find(R"("IsAnonymousStateUploadOverrideEnabled":true)") != std::string::npos);

    Player::State().ResetGame(false);
    // A reset must not install the desk a second time, though it may log out more than once.
    CHECK(Desk().CountCalls("Install") == 1);
    CHECK(Desk().CountCalls("Logout") > 0);
}

TEST_CASE("off phones the support desk is a web page") {
    Player player(Progress::AfterWins(1), {.Arguments = {"--platform=desktop"}, .Prepare = [] {
                                               Configs::Current().HelpshiftDesktopUrl = "https://help.test";
                                           }});
    Player::State().HelpshiftController->ShowReviewConversation();
    // Compares the whole list, so a page opened twice would fail as well.
    CHECK(Engine::Device::Shared().OpenedUrls == std::vector<std::string>{"https://help.test"});
    CHECK(Desk().Calls().empty());
}
