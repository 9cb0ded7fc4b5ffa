/*
 * Runs the callbacks of plain objects from a component's OnStart and OnFrame. New frame
 * subscribers wait in a list of their own until the next OnFrame adds them to those being called.
 */
#include "libs/ad_common/AdTicker.h"

#include <utility>

#include "engine/objects/SceneObject.h"

namespace Quenlor {

Engine::Ref<AdTicker> AdTicker::Create(std::string objectName, QL::LogExceptionCallback logException) {
    const Engine::Ref<Engine::SceneObject> object = Engine::SceneObject::Create(std::move(objectName));
    object->SurviveSceneLoads();
    const Engine::Ref<AdTicker> ticker = object->AddComponent<AdTicker>();
    ticker->_logException = std::move(logException);
    return ticker;
}

void AdTicker::OnStart() {
    CallAll(std::exchange(_onStart, {}));
}

void AdTicker::OnFrame() {
    // Merged before the calls, so a callback that subscribes another does not change the list
    // being walked.
    for (Callback& callback : _newOnFrame) _onFrame.push_back(std::move(callback));
    _newOnFrame.clear();
    CallAll(_onFrame);
}

void AdTicker::CallAll(const std::vector<Callback>& callbacks) const {
    for (const Callback& callback : callbacks) {
        // A callback may destroy the ticker; the rest are then skipped.
        if (IsDestroyed()) return;
        try {
            callback();
        } catch (...) {
            _logException(Runtime::ExceptionPtr::Current());
        }
    }
}

}  // namespace Quenlor
