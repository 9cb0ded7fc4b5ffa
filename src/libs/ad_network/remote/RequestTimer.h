#pragma once

#include "engine/tasks/Clock.h"
#include "libs/ad_network/NetworkContext.h"
#include "runtime/OrderedMap.h"

namespace Quenlor::Ostrel {

/// How many seconds the steps of one ad took, by their names. Copies share them, so that the timer can follow
/// its ad through all hands.
class RequestTimer {
public:
    using Durations = Runtime::OrderedMap<std::string, float>;
    struct Stopwatch {
        double Start;
    };

    explicit RequestTimer(const NetworkContext& context) : _context(&context) {}

    static Stopwatch StartNew() { return {Engine::Clock::Get().RealTime}; }
    void Record(const std::string& requestName, Stopwatch stopwatch) const {
        Record(requestName, static_cast<float>(Engine::Clock::Get().RealTime - stopwatch.Start));
    }
    void Record(const std::string& requestName, float duration) const;

    /// 0 when there was no such step.
    float Get(const std::string& requestName) const { return _storage->Get(requestName); }
    Durations Collect() const { return *_storage; }

private:
    const NetworkContext* _context;
    std::shared_ptr<Durations> _storage = std::make_shared<Durations>();
};

}  // namespace Quenlor::Ostrel
