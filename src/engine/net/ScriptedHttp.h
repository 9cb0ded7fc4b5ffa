#pragma once

#include <vector>

#include "engine/net/Http.h"

namespace Engine {

/// What a scripted server does with a request.
struct ScriptedAnswer {
    int64_t Status = 200;
    std::string Body = {};
    HttpHeaders Headers = {};
    /// The body arrives in equal parts over so many polls.
    int Polls = 1;
    /// Sends this many bytes of the body, then falls silent (Stalls) or closes the connection.
    int64_t StopAfter = INT64_MAX;
    bool Stalls = false;
    /// When set, no answer comes but this connection error: "Cannot connect to destination host".
    std::string Error = {};
};

/// The servers of a test: it answers by address, without a network, after a number of polls, and remembers
/// what it was asked. Addresses that the script does not know cannot be resolved.
class ScriptedHttp : public Http {
public:
    /// The pattern may hold * and ?. Several answers to one pattern are given in turn, and the last one
    /// stays; of several patterns that fit, the first counts.
    void Answer(const std::string& pattern, ScriptedAnswer answer);

    std::shared_ptr<HttpCall> Send(HttpRequest request) override;
    void Poll() override;

    std::vector<HttpRequest> Requests;

private:
    struct Script {
        std::vector<ScriptedAnswer> Answers;
        size_t Next = 0;
    };
    struct Transfer {
        std::shared_ptr<HttpCall> Call;
        ScriptedAnswer Answer;
        int Polls = 0;
    };

    static void Advance(Transfer& transfer);

    Runtime::OrderedMap<std::string, Script> _scripts;
    std::vector<Transfer> _transfers;
};

}  // namespace Engine
