#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// Opens the question for a rating, but not during prestige rounds.
class RateDialogPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "rate_dialog"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
