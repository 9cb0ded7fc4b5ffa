#pragma once

#include "services/StandIn.h"
#include "services/support_desk/ISupportDesk.h"

namespace Services {

/// Shows a sheet for either screen. The one for the questions leads on to a conversation.
class SupportDeskStandIn : public ISupportDesk, public StandIn {
public:
    using Interface = ISupportDesk;

    bool HasInstance() const override { return !Fails(); }
    void Install(const std::string& appId, const std::string& domain, const Texts& options) override;
    void SetEventsListener(Listener listener) override { _listener = std::move(listener); }

    void ShowFaq(const QL::JsonValue& config) override;
    void ShowConversation(const QL::JsonValue& config) override;
    void RegisterPushToken(const std::string& token) override { Record("RegisterPushToken " + token); }
    void HandlePush(const Texts& data) override { RecordWith("HandlePush", data); }
    void Logout() override { Record("Logout"); }

    /// What the last screen was opened with.
    QL::JsonValue Config;

private:
    void RecordWith(std::string call, const Texts& texts);
    Engine::Task<> ShowFaqSheet();
    Engine::Task<> ShowConversationSheet();

    Listener _listener;
};

}  // namespace Services
