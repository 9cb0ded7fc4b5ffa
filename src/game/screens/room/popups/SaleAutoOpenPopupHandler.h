#pragma once

#include <string>
#include <vector>

#include "game/screens/room/popups/PopupHandler.h"

namespace Rerorod {

/// Opens every sale that comes by itself on this occasion. Merely asking forgets how the last level ended.
class SaleAutoOpenPopupHandler : public PopupHandler {
public:
    std::string HandlerName() const override { return "sales"; }
    std::vector<Request> GetRequests(const PopupsRequestArgs& args) override;
};

}  // namespace Rerorod
