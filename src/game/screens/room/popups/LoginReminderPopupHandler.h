#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// Now and then suggests a login to a player whose progress is kept on this device alone.
class LoginReminderPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "login_reminder"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
