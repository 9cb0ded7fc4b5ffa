#include "game/core/controller/EventControllers.h"

#include "game/core/ads/AdvertisementState.h"
#include "game/core/controller/state/EventStates.h"

namespace Rerorod {

CascadeEventController::CascadeEventController(GameState& owner, OrvantaContext&) : StateController(owner) {}
CascadeEventController::~CascadeEventController() = default;

TournamentController::TournamentController(GameState& owner, OrvantaContext&, TimeController&,
                                           ProgressController&, PlayerInfoController&)
    : StateController(owner) {}
TournamentController::~TournamentController() = default;

CrossPromoController::CrossPromoController(GameState& owner, TimeController&, QL::IConfigsLoader&)
    : StateController(owner) {}
CrossPromoController::~CrossPromoController() = default;

RateDialogController::RateDialogController(GameState& owner) : StateController(owner) {}
RateDialogController::~RateDialogController() = default;

AdvertisementController::AdvertisementController(GameState& owner) : StateController(owner) {}
AdvertisementController::~AdvertisementController() = default;

}  // namespace Rerorod
