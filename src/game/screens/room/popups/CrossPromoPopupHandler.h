#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// Opens the invitation to another game: when it is new, and again after its pause.
class CrossPromoPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "cross_promo"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
