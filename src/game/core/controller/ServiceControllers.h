#pragma once

#include "game/core/state/StateController.h"

/// What the game's makers and their services want to know about the player, and tell the client. Where a
/// controller has no operations yet, it keeps its record through loads and saves, and nothing more.
namespace Rerorod {

class AbTestConfigSelectionController;
class DefsController;
class OrvantaContext;

struct AbTestControllerState;
struct AfCampaignControllerState;
struct AnalyticsControllerState;
struct GeoInformationControllerState;
struct SessionControllerState;

class SessionController : public StateController<SessionControllerState> {
public:
    explicit SessionController(GameState& owner);
    ~SessionController() override;
};

class GeoInformationController : public StateController<BaseState, GeoInformationControllerState> {
public:
    explicit GeoInformationController(GameState& owner);
    ~GeoInformationController() override;
};

class VersionController : public StateController<BaseState> {
public:
    using StateController::StateController;

    /// A newer client wrote the player's save, so that this one must be updated.
    bool ForceDeprecatedFlag = false;
};

class AbTestConfigSelectionController : public StateController<AfCampaignControllerState> {
public:
    AbTestConfigSelectionController(GameState& owner, OrvantaContext&);
    ~AbTestConfigSelectionController() override;
};

class AbTestController : public StateController<AbTestControllerState> {
public:
    AbTestController(GameState& owner, AbTestConfigSelectionController&);
    ~AbTestController() override;
};

class NetworkController : public BaseStateController {
public:
    NetworkController(GameState& owner, DefsController&);
    ~NetworkController() override;
};

class AnalyticsController : public StateController<AnalyticsControllerState> {
public:
    explicit AnalyticsController(GameState& owner);
    ~AnalyticsController() override;
};

class HelpshiftController : public StateController<BaseState> {
public:
    using StateController::StateController;
};

class PartialConfigRolloutController : public StateController<BaseState> {
public:
    PartialConfigRolloutController(GameState& owner, OrvantaContext&);
    ~PartialConfigRolloutController() override;
};

}  // namespace Rerorod
