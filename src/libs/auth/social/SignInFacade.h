#pragma once

#include <memory>
#include <string>

#include "engine/objects/World.h"
#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "ql/log/Log.h"

namespace QL {

/// What the providers' facades share: one implementation, chosen once at the start. Whoever asks before that
/// is logged, and answered by the disabled one.
template <class Interface, class Disabled, class Failure>
class SignInFacade {
public:
    static bool IsInitialized() { return Chosen() != nullptr; }

protected:
    using Token = Engine::CancellationToken;

    template <class Working>
    static void Choose(bool works) {
        if (IsInitialized()) return;
        if (works)
            Chosen() = std::make_unique<Working>();
        else
            Chosen() = std::make_unique<Disabled>();
    }

    static Interface& ServiceImpl(std::string_view operation = "ServiceImpl") {
        if (IsInitialized()) return *Chosen();
        Failure::Report(Runtime::Format("{0}.{1}: not initialized", Failure::Service, operation));
        static Disabled nobody;
        return nobody;
    }

private:
    static std::unique_ptr<Interface>& Chosen() {
        return Engine::World::Get().Part<std::unique_ptr<Interface>>();
    }
};

/// Made to be logged, never thrown.
template <class Self>
struct SignInException : Runtime::Exception {
    using Exception::Exception;

    static void Report(std::string message, Runtime::ExceptionPtr cause = {}) {
        Log::TraceException(Runtime::ExceptionPtr::Make<Self>(std::move(message), std::move(cause)), true);
    }
};

}  // namespace QL
