#include "ql/core/EngineContext.h"

namespace QL {

void EngineContextHooks::OnFrame() {
    static_cast<EngineContext*>(this)->_callbacks.Update();
}

void EngineContextHooks::OnPause(bool isPaused) {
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

}  // namespace QL
