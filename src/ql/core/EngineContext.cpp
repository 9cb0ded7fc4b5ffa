/*
 * Passes the engine's calls on to the context's channels and callbacks, and enters the context in
 * the debug GUI once somebody wants to draw there.
 */
#include "ql/core/EngineContext.h"

#include <utility>

#include "engine/debug/DebugGui.h"

namespace QL {

void EngineContextHooks::OnFrame() {
    static_cast<EngineContext*>(this)->_callbacks.Update();
}

void EngineContextHooks::OnPause(bool isPaused) {
    // Seen through EngineContext the name means the channel, which hides the hook; without the
    // cast it would name this method itself.
    static_cast<EngineContext*>(this)->OnPause.Fire(isPaused);
}

void EngineContextHooks::OnFocus(bool hasFocus) {
    static_cast<EngineContext*>(this)->OnFocus.Fire(hasFocus);
}

void EngineContextHooks::OnQuit() {
    static_cast<EngineContext*>(this)->OnQuit.Fire();
}

void EngineContextHooks::OnDestroy() {
    static_cast<EngineContext*>(this)->_callbacks.Destroy();
}

void EngineContext::AddOnGuiCallback(Runtime::Action action) {
    // A game without menus has no use for the GUI.
    if (!std::exchange(_hasGui, true))
        Engine::DebugGui::Get().AddMenu({this, "callbacks", [this] { _callbacks.OnGui(); }});
    _callbacks.AddOnGuiCallback(std::move(action));
}

}  // namespace QL
