/*
 * Scripts the HTTP answers of two servers and checks how many of them a download asks, which
 * status it ends with and whether a failure is logged. Each case builds its own world, scripted
 * HTTP object and settings, steps frames until the response settles, then reads back the recorded
 * requests. A short second test pins the text of an image validation exception.
 */
#include <doctest/doctest.h>

#include "engine/net/ScriptedHttp.h"
#include "engine/objects/World.h"
#include "ql/cdn/CdnRequest.h"
#include "support/LogRecorder.h"

using namespace QL;

TEST_CASE("the servers are asked in turn until one has the file") {
    struct Case {
        std::vector<int64_t> Answers;  // of the first server, the second…
        bool IsOptional;
        size_t Asked;
        int64_t Status;
        bool IsLogged;
    };
    // The last answer decides the outcome. With {500, 404} both servers are asked, and the closing
    // 404 is not logged because the file is optional; with {404, 500} the closing 500 is logged
    // all the same. A 304 counts as an answer and stops the search, while a 300 does not.
    const Case cases[] = {
        {{200, 200}, false, 1, 200, false}, {{304, 200}, false, 1, 304, false},
        {{500, 200}, false, 2, 200, false}, {{300, 404}, false, 2, 404, true},
        {{500, 404}, true, 2, 404, false},  {{404, 500}, true, 2, 500, true},
        {{500, 0}, true, 2, 0, true},
    };
    for (const Case& expected : cases) {
        CAPTURE(
            Runtime::Join(" ", {std::to_string(expected.Answers[0]), std::to_string(expected.Answers[1])}));
        LogRecorder log;
        Engine::World world;
        const auto http = std::make_shared<Engine::ScriptedHttp>();
        Engine::Http::SetShared(http);
        // Answers are polled as part of a frame, which is why the loop below steps the world.
        world.OnPhase(Engine::FramePhase::Input, {http.get(), &Engine::Http::Poll});
        CdnSettings::Servers servers;
        for (const int64_t status : expected.Answers) {
            servers.push_back(Runtime::Format("https://cdn{0}", servers.size()));
            http->Answer(servers.back() + "/a/b.zip",
                         {.Status = status, .Error = status ? "" : "Cannot connect to destination host"});
        }

        const CdnSettings settings(servers);
        WebRequestSettings request;
        // The fraction is dropped, not rounded: 2.9 seconds are sent as 2.
        request.AddIfNoneMatch("v1").SetTimeout(Runtime::TimeSpan::FromSeconds(2.9));
        const auto response = CdnRequest(settings).Get("a/b.zip", expected.IsOptional, request);
        for (int i = 0; i < 10 && !response.IsSettled(); ++i) world.Step();
        CHECK(response.Value().StatusCode() == expected.Status);
        CHECK(response.Value().IsSuccess() == (expected.Status / 100 == 2 || expected.Status == 304));
        CHECK(response.Value().IsTimeOut() == (expected.Status == 0));
        // The bool compares as 0 or 1, so a failure gives exactly one entry even though two
        // servers were asked.
        CHECK(log.Take().size() == expected.IsLogged);
        CHECK(http->Requests.size() == expected.Asked);
        CHECK(http->Requests.back().Headers.Get("If-None-Match") == "v1");
        CHECK(http->Requests.back().TimeoutSeconds == 2);

        // The last argument takes the place of the configured servers. The request is recorded
        // during the call itself, so no frame is needed before the check.
        CdnRequest(settings).Get("a/b.zip", false, {}, {"https://other"});
        CHECK(http->Requests.back().Url == "https://other/a/b.zip");
        // A list whose only address is empty fails like an empty list, and the error is there
        // without a step.
        for (const std::vector<std::string>& none : {std::vector<std::string>(), {""}})
            CHECK(CdnRequest(CdnSettings(none)).Get("a/b.zip").Error()->Message() == "Invalid baseCdnIndex");
        Engine::Http::SetShared(nullptr);
    }
    // An untouched response has -1, which keeps it apart from the 0 of a failed connection.
    CHECK(WebResponse().StatusCode() == -1);
    CHECK_FALSE(WebResponse().IsSuccess());
}

TEST_CASE("Damaged pictures are listed in their exception") {
    const ImageValidateException error({"a.png", "b.png"}, {});
    CHECK(error.Message().find("Invalid Images: \na.png\nb.png'") != std::string::npos);
}
