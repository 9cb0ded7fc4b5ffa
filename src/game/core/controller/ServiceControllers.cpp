/*
 * Gives the service controllers their constructors and destructors. Every constructor forwards the
 * GameState to its base and leaves its other references unused.
 */
#include "game/core/controller/ServiceControllers.h"

#include "game/core/controller/state/PlayerStates.h"

namespace Rerorod {

SessionController::SessionController(GameState& owner) : StateController(owner) {}
SessionController::~SessionController() = default;

// The record of this controller is the second template argument of its base, the device's local
// state; the first is a plain BaseState.
GeoInformationController::GeoInformationController(GameState& owner) : StateController(owner) {}
GeoInformationController::~GeoInformationController() = default;

AbTestConfigSelectionController::AbTestConfigSelectionController(GameState& owner, OrvantaContext&)
    : StateController(owner) {}
AbTestConfigSelectionController::~AbTestConfigSelectionController() = default;

// The config selection controller must be constructed first, although the reference is not kept.
AbTestController::AbTestController(GameState& owner, AbTestConfigSelectionController&)
    : StateController(owner) {}
AbTestController::~AbTestController() = default;

// Derives from BaseStateController directly, so it names no record type.
NetworkController::NetworkController(GameState& owner, DefsController&) : BaseStateController(owner) {}
NetworkController::~NetworkController() = default;

AnalyticsController::AnalyticsController(GameState& owner) : StateController(owner) {}
AnalyticsController::~AnalyticsController() = default;

PartialConfigRolloutController::PartialConfigRolloutController(GameState& owner, OrvantaContext&)
    : StateController(owner) {}
PartialConfigRolloutController::~PartialConfigRolloutController() = default;

}  // namespace Rerorod
