#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct AnalyticsControllerState;

class AnalyticsController : public StateController<AnalyticsControllerState> {
public:
    explicit AnalyticsController(GameState& owner);
    ~AnalyticsController() override;
};

}  // namespace Rerorod
