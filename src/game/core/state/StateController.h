#pragma once

#include "game/core/state/BaseState.h"
#include "game/core/state/BaseStateController.h"

namespace Rerorod {

/// A controller that keeps one record in the save that follows the player and one that stays on the device;
/// BaseState takes the place of a record that it does not need. Both records are always there: new ones until
/// something is loaded, and again after a reset.
template <class TState, class TLocalState = BaseState>
class StateController : public BaseStateController {
public:
    using BaseStateController::BaseStateController;

    /// A record of another class is as good as none.
    void Load(std::shared_ptr<BaseState> state) override { Use(_state, state); }
    void PostLoad() override { _state->PostLoad(); }
    void LocalLoad(std::shared_ptr<BaseState> state) override { Use(_localState, state); }
    void PostLocalLoad() override { _localState->PostLoad(); }

    std::shared_ptr<BaseState> Save() override { return Prepare(_state); }
    std::shared_ptr<BaseState> LocalSave() override { return Prepare(_localState); }
    int32_t GetStateFormatVersion(bool localState) const override { return Record(localState).CfgVer(); }
    bool HasSerializableState(bool local) const override { return Record(local).ShouldSerialize(); }

    /// All moments in the records move along with the clock.
    void OnClockSetBack(Runtime::TimeSpan by) override {
        _state->MoveTimesBack(by);
        _localState->MoveTimesBack(by);
    }

    void Reset() override {
        Use(_state, nullptr);
        Use(_localState, nullptr);
    }

protected:
    std::shared_ptr<TState> _state = std::make_shared<TState>();
    std::shared_ptr<TLocalState> _localState = std::make_shared<TLocalState>();

private:
    template <class T>
    static void Use(std::shared_ptr<T>& record, const std::shared_ptr<BaseState>& loaded) {
        record = std::dynamic_pointer_cast<T>(loaded);
        if (!record) record = std::make_shared<T>();
    }
    const BaseState& Record(bool local) const {
        return local ? static_cast<const BaseState&>(*_localState) : *_state;
    }
};

}  // namespace Rerorod
