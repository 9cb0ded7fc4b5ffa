#include "engine/tasks/Task.h"

namespace Engine {

namespace {
RunningCoroutine* first = nullptr;
}

RunningCoroutine::RunningCoroutine(std::coroutine_handle<> handle) : _handle(handle), _next(first) {
    if (first) first->_previous = this;
    first = this;
}

RunningCoroutine::~RunningCoroutine() {
    (_previous ? _previous->_next : first) = _next;
    if (_next) _next->_previous = _previous;
}

void RunningCoroutine::DestroyAll() {
    while (first) first->_handle.destroy();
}

}  // namespace Engine
