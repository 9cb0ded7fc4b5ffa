#pragma once

#include "ql/core/EventBus.h"
#include "ql/core/MBCallback.h"
#include "ql/core/SingleBehaviour.h"

namespace QL {

class EngineContext;

/// Receives the engine's calls for the context, whose channels bear the names of these hooks.
class EngineContextHooks : public SingleBehaviour<EngineContext> {
public:
    void OnFrame() override;
    void OnPause(bool isPaused) override;
    void OnFocus(bool hasFocus) override;
    void OnQuit() override;
    void OnDestroy() override;
};

/// Through it plain objects hear what the engine tells components: every frame, pauses, lost and regained
/// focus, the end of the program. They may also draw menus, with the engine's DebugGui.
class EngineContext final : public EngineContextHooks {
public:
    void AddUpdateCallback(Runtime::Action action) { _callbacks.AddUpdateCallback(std::move(action)); }
    void RemoveUpdateCallback(const Runtime::Action& action) { _callbacks.RemoveUpdateCallback(action); }
    void AddDestroyCallback(Runtime::Action action) { _callbacks.AddDestroyCallback(std::move(action)); }
    void AddOnGuiCallback(Runtime::Action action);
    void RemoveOnGuiCallback(const Runtime::Action& action) { _callbacks.RemoveOnGuiCallback(action); }

    // For those who do not know whether there is a context; only adding makes one.
    static void AddUpdateCallbackSafe(Runtime::Action action) {
        Instance().AddUpdateCallback(std::move(action));
    }
    static void AddDestroyCallbackSafe(Runtime::Action action) {
        Instance().AddDestroyCallback(std::move(action));
    }
    static void RemoveUpdateCallbackSafe(const Runtime::Action& action) {
        if (HasInstance()) Instance().RemoveUpdateCallback(action);
    }
    static void ReloadIfDead() { Instance(); }

    EventBus<> OnQuit;
    EventBus<bool> OnPause;
    EventBus<bool> OnFocus;

private:
    friend EngineContextHooks;
    MBCallback _callbacks;
    bool _hasGui = false;
};

}  // namespace QL
