/*
 * Ties a state type of its own to the common controller base and adds no behaviour to it.
 */
#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct NotificationsControllerState;

class NotificationsController : public StateController<BaseState, NotificationsControllerState> {
public:
    explicit NotificationsController(GameState& owner);
    ~NotificationsController() override;
};

}  // namespace Rerorod
