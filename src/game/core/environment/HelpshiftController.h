#pragma once

#include <string>

#include "game/core/state/StateController.h"
#include "runtime/OrderedMap.h"

namespace QL {
class JsonValue;
}

namespace Rerorod {

struct HelpshiftException : Runtime::Exception {
    using Exception::Exception;
};

/// The player's way to the support desk. On phones its screens open inside the game, and the desk is told
/// what it needs to know about the player; elsewhere its web page opens, if the settings name one. A
/// conversation that starts has the save uploaded, so that the desk can look into it.
class HelpshiftController : public StateController<BaseState> {
public:
    using StateController::StateController;

    bool IsActive() const;
    void ShowFaq();
    void ShowConversation(const QL::JsonValue& conversationConfig);
    void ShowDefaultConversation();
    void ShowReviewConversation();

    void RegisterPushToken(const std::string& token);
    void HandlePushNotification(const Runtime::OrderedMap<std::string, std::string>& hsPushData);

    void PostLoad() override;
    void Reset() override;

private:
    QL::JsonValue CreateIssueConfig() const;
};

}  // namespace Rerorod
