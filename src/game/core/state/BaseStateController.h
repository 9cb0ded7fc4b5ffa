#pragma once

#include <cstdint>
#include <memory>
#include <string>

#include "runtime/DateTime.h"

namespace Rerorod {

class BaseState;
class GameState;

/// One area of what the game knows about its player. The game state owns all controllers and calls their
/// hooks, each on every controller in the order of creation. A rebuild of the game state replaces them all,
/// so nobody keeps a controller: everyone asks the game state for it.
///
/// The hooks here do nothing. Most controllers save something and derive from StateController.
class BaseStateController : public std::enable_shared_from_this<BaseStateController> {
public:
    explicit BaseStateController(GameState& owner) : Owner(owner) {}
    virtual ~BaseStateController() = default;
    BaseStateController(const BaseStateController&) = delete;

    /// All controllers exist.
    virtual void Init() {}
    /// All have passed Init.
    virtual void PostInit() {}

    /// Receives the controller's entry of the save that follows the player, if there is one. The device's own
    /// save, to which the Local operations belong, comes first.
    virtual void Load(std::shared_ptr<BaseState>) {}
    /// All have loaded, or there was nothing to load.
    virtual void PostLoad() {}
    virtual void LocalLoad(std::shared_ptr<BaseState>) {}
    virtual void PostLocalLoad() {}

    /// The record to write, or null. It is the living one, not a copy.
    virtual std::shared_ptr<BaseState> Save() { return nullptr; }
    virtual std::shared_ptr<BaseState> LocalSave() { return nullptr; }
    virtual int32_t GetStateFormatVersion(bool /*localState*/) const { return 0; }
    virtual bool HasSerializableState(bool /*local*/) const { return false; }

    /// The game's clock has gone back by so much, perhaps while the game was closed: then this comes before
    /// PostLoad. Whatever takes time must have no more left than before.
    virtual void OnClockSetBack(Runtime::TimeSpan /*by*/) {}
    /// Configs were refreshed.
    virtual void TryRefreshConfig() {}
    /// Every frame.
    virtual void Update() {}
    /// Before the controller is replaced.
    virtual void Reset() {}

    virtual void OnAppFocus(bool /*inFocus*/) {}
    virtual void OnAppPause(bool /*inPause*/) {}
    virtual void OnAppQuit() {}

    GameState& Owner;

    /// The class's name.
    std::string DebugName() const;

protected:
    /// What Save gives for a record: null when it has nothing to save.
    static std::shared_ptr<BaseState> Prepare(const std::shared_ptr<BaseState>& state);
};

}  // namespace Rerorod
