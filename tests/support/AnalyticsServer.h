#pragma once

#include <functional>
#include <list>

#include "engine/net/ScriptedHttp.h"
#include "libs/analytics/upload/RawEvents.h"
#include "ql/json/ObjectJsonSerializer.h"

/// The makers' analytics server without a network. It confirms every event, unless a test gives it other
/// ways.
class AnalyticsServer : public Engine::ScriptedHttp {
public:
    static constexpr const char* Endpoint = "https://analytics.test";
    using Batch = QL::RawEventBatchRequest;

    /// On any thread, so it shares no reader with the game.
    static Batch Read(const std::string& body) { return QL::ObjectJsonSerializer().ToObject<Batch>(body); }
    /// An answer that says the same of every event.
    static std::string Results(const Batch& batch, const std::string& result = R"({"Success":true})") {
        std::vector<std::string> results;
        for (const QL::RawEventRequest& event : batch.Events)
            results.push_back('"' + event.Id + "\":" + result);
        return R"({"Results":{)" + Runtime::Join(",", results) + "}}";
    }

    std::shared_ptr<Engine::HttpCall> Send(Engine::HttpRequest request) override {
        if (request.Url.starts_with(Endpoint)) {
            Requests.push_back(request);
            Engine::ScriptedHttp& line = _lines.emplace_back();
            line.Answer("*", Respond(Batches.emplace_back(Read(request.Body))));
            return line.Send(std::move(request));
        }
        return ScriptedHttp::Send(std::move(request));
    }
    void Poll() override {
        ScriptedHttp::Poll();
        for (Engine::ScriptedHttp& line : _lines) line.Poll();
    }

    std::function<Engine::ScriptedAnswer(const Batch&)> Respond = [](const Batch& batch) {
        return Engine::ScriptedAnswer{.Body = Results(batch)};
    };
    std::vector<Batch> Batches;

private:
    std::list<Engine::ScriptedHttp> _lines;
};
