/*
 * Records each call and shows a sheet in place of the help desk's screens. Both ways into a
 * conversation, directly or from the questions, end in ShowConversationSheet, which also tells the
 * listener.
 */
#include "services/support_desk/SupportDeskStandIn.h"

#include "engine/tasks/Scheduler.h"
#include "services/Sheet.h"

namespace Services {

std::shared_ptr<ISupportDesk> ISupportDesk::MakeStandIn() {
    return std::make_shared<SupportDeskStandIn>();
}

void SupportDeskStandIn::Install(const std::string& appId, const std::string& domain, const Texts& options) {
    RecordWith("Install " + appId + " " + domain, options);
}

void SupportDeskStandIn::ShowFaq(const QL::JsonValue& config) {
    Record("ShowFaq");
    Config = config;
    ShowFaqSheet().Forget();
}

void SupportDeskStandIn::ShowConversation(const QL::JsonValue& config) {
    Record("ShowConversation");
    Config = config;
    ShowConversationSheet().Forget();
}

void SupportDeskStandIn::RecordWith(std::string call, const Texts& texts) {
    // Adds each pair to the one recorded line: a=1 and b=2 give "HandlePush a=1 b=2".
    for (const auto& [key, value] : texts) call += " " + key + "=" + value;
    Record(std::move(call));
}

Engine::Task<> SupportDeskStandIn::ShowFaqSheet() {
    const Sheet sheet{"Test help desk",
                      "On a phone you would find answers to common questions here, and a way to reach us.",
                      "Contact us", "Close"};
    const bool wantsToWrite = co_await Sheet::Show(sheet);
    // Config stays the one given to ShowFaq, and no ShowConversation call is recorded.
    if (wantsToWrite) ShowConversationSheet().Forget();
}

Engine::Task<> SupportDeskStandIn::ShowConversationSheet() {
    if (_listener)
        Answer([listener = _listener] {
            Engine::Scheduler::Get().Post(std::bind(listener, "conversationStart"));
        });
    const Sheet sheet{"Test help desk", "On a phone you would write to our team here. Nothing is sent."};
    co_await Sheet::Show(sheet);
}

}  // namespace Services
