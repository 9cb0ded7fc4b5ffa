#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// Opens an event that the player has not seen yet.
class CascadeEventStartPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "cascade_start"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
