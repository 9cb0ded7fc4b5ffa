#pragma once

#include "game/core/state/StateController.h"

namespace QL {
class IConfigsLoader;
}

/// Live events, promotions, advertisements and the request for a rating. Where a controller has no
/// operations yet, it keeps its record through loads and saves, and nothing more.
namespace Rerorod {

class OrvantaContext;
class PlayerInfoController;
class ProgressController;
class TimeController;

struct AdvertisementControllerState;
struct CascadeEventControllerState;
struct CrossPromoControllerState;
struct RateDialogControllerState;
struct TournamentControllerState;

class CascadeEventController : public StateController<CascadeEventControllerState> {
public:
    CascadeEventController(GameState& owner, OrvantaContext&);
    ~CascadeEventController() override;
};

class TournamentController : public StateController<TournamentControllerState> {
public:
    TournamentController(GameState& owner, OrvantaContext&, TimeController&, ProgressController&,
                         PlayerInfoController&);
    ~TournamentController() override;
};

class CrossPromoController : public StateController<CrossPromoControllerState> {
public:
    CrossPromoController(GameState& owner, TimeController&, QL::IConfigsLoader&);
    ~CrossPromoController() override;
};

class RateDialogController : public StateController<RateDialogControllerState> {
public:
    explicit RateDialogController(GameState& owner);
    ~RateDialogController() override;
};

class AdvertisementController : public StateController<AdvertisementControllerState> {
public:
    explicit AdvertisementController(GameState& owner);
    ~AdvertisementController() override;
};

}  // namespace Rerorod
