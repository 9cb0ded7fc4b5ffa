#pragma once

#include <functional>
#include <string>

#include "libs/cascade_event/CascadeEventProgress.h"
#include "ql/json/JsonValue.h"
#include "ql/log/LogCallbacks.h"
#include "ql/packs/CdnResourcesExternalSettings.h"
#include "runtime/DateTime.h"

namespace QL {

/// All that the library knows of its host.
struct CascadeEventSystemExternalDependencies {
    QL::LogCallback LogCallback;
    QL::LogExceptionCallback LogExceptionCallback;
    std::function<Runtime::DateTime()> CurrentTimeGetter;
    /// Asks the host to keep the system's GetState. May be empty.
    std::function<void()> SaveCallback;
    std::function<void(const std::string& name, const JsonValue::Object& properties)>
        AmplitudeLogEventCallback;
    std::function<void(const std::string& name, const std::string& value)> AmplitudeUpdatePropertyCallback;
    QL::CdnResourcesExternalSettings CdnResourcesExternalSettings;
    std::function<int32_t()> CurrentLevelGetter;
    /// Whether an event that has ended is dropped. One that is kept ends again with every check, until the
    /// answer is yes.
    std::function<bool(CascadeEventFinishReason)> AllowResetState = [](CascadeEventFinishReason reason) {
        return reason != CascadeEventFinishReason::Victory;
    };
    /// The "type" of every analytics event.
    std::string EventType;

    template <class Fault, class... Args>
    void Report(Args&&... args) const {
        LogExceptionCallback(Runtime::ExceptionPtr::Make<Fault>(std::forward<Args>(args)...));
    }
};

}  // namespace QL
