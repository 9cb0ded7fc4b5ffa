#include "services/StandIn.h"

#include <algorithm>
#include <future>

#include "engine/tasks/Waits.h"

namespace Services {

int StandIn::CountCalls(std::string_view beginning) const {
    return static_cast<int>(
        std::ranges::count_if(_calls, [&](const std::string& call) { return call.starts_with(beginning); }));
}

void StandIn::Record(std::string call) {
    constexpr size_t mostCalls = 4000;  // stand-ins also serve a game that runs for days
    // At 4000 calls the oldest 2000 go at once, so 2001 are left after the push.
    if (_calls.size() == mostCalls) _calls.erase(_calls.begin(), _calls.begin() + mostCalls / 2);
    _calls.push_back(std::move(call));
}

void StandIn::Answer(std::function<void()> answer, double seconds) {
    // The answer is dropped, not postponed: a later change of Manner does not bring it back.
    if (Manner == Services::Manner::Hangs) return;
    Deliver(std::move(answer), seconds, Manner == Services::Manner::AnswersFromAnotherThread).Forget();
}

Engine::Task<> StandIn::Deliver(std::function<void()> answer, double seconds, bool fromAnotherThread) {
    co_await Engine::RealSeconds(seconds);
    if (fromAnotherThread)
        std::async(std::launch::async, answer).get();  // waited for, so that tests stay repeatable
    else
        answer();
}

}  // namespace Services
