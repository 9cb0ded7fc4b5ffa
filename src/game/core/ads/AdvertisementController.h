#pragma once

#include "game/core/state/StateController.h"

namespace Rerorod {

struct AdvertisementControllerState;

class AdvertisementController : public StateController<AdvertisementControllerState> {
public:
    explicit AdvertisementController(GameState& owner);
    ~AdvertisementController() override;
};

}  // namespace Rerorod
