#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/tasks/Task.h"

namespace Services {

enum class Manner { Answers, Fails, Hangs, AnswersFromAnotherThread };

/// Takes the place of an outside service and behaves like it: an answer comes once, and never inside the call
/// that asked for it. It remembers what it was asked, and a test can tell it to misbehave.
class StandIn : public std::enable_shared_from_this<StandIn> {
public:
    virtual ~StandIn() = default;

    Services::Manner Manner = Services::Manner::Answers;

    /// The latest calls in their order, each with what matters of its arguments: "Subscribe lang_en".
    const std::vector<std::string>& Calls() const { return _calls; }
    /// How many of them begin so.
    int CountCalls(std::string_view beginning) const;
    void ForgetCalls() { _calls.clear(); }

protected:
    void Record(std::string call);
    /// Whether the answer should be the service's way of saying no.
    bool Fails() const { return Manner == Services::Manner::Fails; }
    /// Runs the answer in a later frame, after so much real time, in the stand-in's manner.
    void Answer(std::function<void()> answer, double seconds = 0);

private:
    Engine::Task<> Deliver(std::function<void()> answer, double seconds, bool fromAnotherThread);

    std::vector<std::string> _calls;
};

}  // namespace Services
