#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// Opens the prestige leaderboard: now and then while it runs, and when its time is up.
class LeaderboardPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "leaderboard"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
