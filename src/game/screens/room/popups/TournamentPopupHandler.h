#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// Opens a tournament whose time is up.
class TournamentPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "tournament"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
