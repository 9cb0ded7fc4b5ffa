#pragma once

#include "ql/log/Log.h"
#include "runtime/Exception.h"

namespace Rerorod {

/// Runs a step whose failure must not keep the next ones from their turn: it is logged as an important one.
/// False when there was one.
template <class Step>
bool Guarded(const Step& step) {
    try {
        step();
        return true;
    } catch (...) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
        return false;
    }
}

}  // namespace Rerorod
