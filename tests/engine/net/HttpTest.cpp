#include <doctest/doctest.h>

#include <chrono>
#include <thread>

#include "engine/files/TemporaryFolder.h"
#include "engine/net/Certificate.h"
#include "engine/net/HttpClient.h"
#include "engine/net/ScriptedHttp.h"
#include "runtime/Text.h"
#include "support/LoopbackServer.h"

using namespace Engine;

namespace {

constexpr auto Answer = &LoopbackServer::Answer;

std::string Serve(const std::string& request) {
    const std::string path = Runtime::Split(request, " ").at(1);
    if (path == "/good") return Answer("200 OK", "ETag: \"v1\"\r\nX-Twice: a\r\nX-Twice: b\r\n", "hello");
    if (path == "/same") return "HTTP/1.1 304 Not Modified\r\n\r\n";
    if (path == "/none") return Answer("404 Not Found", "", "no such page");
    if (path == "/large") return Answer("200 OK", "", std::string(5000, 'x'));
    if (path == "/unannounced") return "HTTP/1.1 200 OK\r\n\r\n" + std::string(5000, 'x');
    if (path == "/huge") return Answer("200 OK", "", std::string(17 << 20, 'x'));
    if (path == "/half") return Answer("200 OK", "", std::string(3000, 'x')).substr(0, 2000);
    if (path == "/silent") return "";
    if (path == "/moved") return Answer("302 Found", "Location: /good\r\n", "elsewhere");
    if (path == "/file") return Answer("302 Found", "Location: file:///etc/passwd\r\n", "");
    if (path == "/loop") return Answer("302 Found", "Location: /loop\r\n", "");
    if (path == "/echo") return Answer("200 OK", "", request);
    return LoopbackServer::Stall;
}

std::shared_ptr<HttpCall> Finish(Http& http, std::shared_ptr<HttpCall> call) {
    CHECK_FALSE(call->IsDone());
    const auto deadline = std::chrono::steady_clock::now() + std::chrono::seconds(20);
    while (!call->IsDone() && std::chrono::steady_clock::now() < deadline) {
        http.Poll();
        std::this_thread::sleep_for(std::chrono::milliseconds(1));
    }
    REQUIRE(call->IsDone());
    return call;
}

}  // namespace

TEST_CASE("every way in which a server can answer has its result") {
    const LoopbackServer server(Serve);
    std::string closedPort;
    {
        const LoopbackServer ended(Serve);
        closedPort = ended.Url("/good");
    }
    struct Case {
        std::string Url;
        HttpResult Result;
        int64_t Status;
        std::string Body;
        std::string Error;
    };
    const Case cases[] = {
        {server.Url("/good"), HttpResult::Success, 200, "hello", ""},
        {server.Url("/same"), HttpResult::Success, 304, "", ""},
        {server.Url("/moved"), HttpResult::Success, 200, "hello", ""},
        {server.Url("/none"), HttpResult::ProtocolError, 404, "no such page", "404 Not Found"},
        {server.Url("/large"), HttpResult::DataProcessingError, 200, "", "larger than 4000 bytes"},
        {server.Url("/unannounced"), HttpResult::DataProcessingError, 200, "", "larger than 4000 bytes"},
        {server.Url("/half"), HttpResult::ConnectionError, 0, "", "bytes"},
        {server.Url("/silent"), HttpResult::ConnectionError, 0, "", "Received no data"},
        {server.Url("/stall"), HttpResult::ConnectionError, 0, "", "timeout"},
        {server.Url("/loop"), HttpResult::ConnectionError, 0, "", "redirects"},
        {server.Url("/file"), HttpResult::ConnectionError, 0, "", "file"},
        {"file:///etc/passwd", HttpResult::ConnectionError, 0, "", "file"},
        {closedPort, HttpResult::ConnectionError, 0, "", "Cannot connect"},
        {"http://" + std::string(64, 'a') + ".invalid/", HttpResult::ConnectionError, 0, "",
         "Cannot resolve"},
    };
    HttpClient http;
    const TemporaryFolder folder;
    for (const Case& expected : cases) {
        CAPTURE(expected.Url);
        // Only a server that stalls is meant to run into it, however busy the machine is.
        const int timeout = expected.Error == "timeout" ? 1 : 30;
        HttpRequest request{.Url = expected.Url, .TimeoutSeconds = timeout, .BodyLimit = 4000};
        const auto call = Finish(http, http.Send(request));
        CHECK(call->Result() == expected.Result);
        CHECK(call->Status() == expected.Status);
        CHECK(call->Body() == expected.Body);
        CHECK(call->Error().empty() == expected.Error.empty());
        CHECK(call->Error().find(expected.Error) != std::string::npos);

        // To a file, only a complete good answer may replace what is there.
        request.FilePath = folder / "download/file";
        Files::CreateFolder(folder / "download");
        Files::Write(request.FilePath, "old");
        CHECK(Finish(http, http.Send(request))->Result() == expected.Result);
        CHECK(Files::ReadBytes(request.FilePath) == (expected.Body == "hello" ? "hello" : "old"));
        CHECK(Files::List(folder / "download") == std::vector{request.FilePath});
    }
}

TEST_CASE("a body of more than 16 MB goes to a file or nowhere") {
    const LoopbackServer server(Serve);
    const TemporaryFolder folder;
    HttpClient http;
    HttpRequest request{.Url = server.Url("/huge")};
    const auto refused = Finish(http, http.Send(request));
    CHECK(refused->Result() == HttpResult::DataProcessingError);
    CHECK(refused->Body().empty());
    request.FilePath = folder / "huge";
    CHECK(Finish(http, http.Send(request))->Result() == HttpResult::Success);
    CHECK(Files::Size(request.FilePath) == 17 << 20);
}

TEST_CASE("a request arrives as it was written, and headers are found in any letter case") {
    const LoopbackServer server(Serve);
    HttpClient http;
    HttpRequest request{
        .Url = server.Url("/echo"), .Method = HttpMethod::Put, .Body = std::string("a\0b", 3)};
    request.Headers.Set("If-None-Match", "\"v1\"");
    request.Headers.Set("X-Empty", "");
    CHECK_THROWS_AS(request.Headers.Set("X", "1\r\nX-Forged: 2"), Runtime::ArgumentException);
    const std::string echo = Finish(http, http.Send(request))->Body();
    CHECK(echo.starts_with("PUT /echo HTTP/1.1\r\n"));
    CHECK(echo.find("\r\nIf-None-Match: \"v1\"\r\n") != std::string::npos);
    CHECK(echo.find("\r\nX-Empty:") != std::string::npos);
    CHECK(echo.find("Expect") == std::string::npos);
    CHECK(echo.ends_with(std::string("\r\n\r\na\0b", 7)));

    const auto good = Finish(http, http.Send({.Url = server.Url("/good")}));
    CHECK(good->Headers().Get("etag") == "\"v1\"");
    CHECK(good->Headers().Get("x-twice") == "a, b");
    const auto head = Finish(http, http.Send({.Url = server.Url("/good"), .Method = HttpMethod::Head}));
    CHECK(head->Headers().Get("Content-Length") == "5");
    CHECK(head->Body().empty());
}

TEST_CASE("only a pinned key makes an unknown certificate trusted") {
    const LoopbackServer server(Serve, LoopbackServer::Security::SelfSigned);
    const std::string key = PublicKeyText(server.Certificate());
    CHECK(key.size() == 130);
    CHECK_THROWS_AS(PublicKeyText("no certificate"), Runtime::FormatException);

    HttpClient http;
    for (const std::string& pinned : {std::string(), key, Runtime::ToLower(key), std::string(130, '0')}) {
        CAPTURE(pinned);
        const auto call = Finish(http, http.Send({.Url = server.Url("/good"), .PublicKey = pinned}));
        CHECK(call->Result() == (pinned == key ? HttpResult::Success : HttpResult::ConnectionError));
        CHECK(call->Error().starts_with(pinned == key ? "" : "SSL"));
    }
}

TEST_CASE("aborted calls end at once, and the rest goes on") {
    const LoopbackServer server(Serve);
    auto http = std::make_unique<HttpClient>();
    const auto aborted = http->Send({.Url = server.Url("/stall")});
    const auto abandoned = http->Send({.Url = server.Url("/stall")});
    http->Poll();
    aborted->Abort();
    CHECK(aborted->Result() == HttpResult::ConnectionError);
    const auto good = Finish(*http, http->Send({.Url = server.Url("/good")}));
    good->Abort();
    CHECK(good->Result() == HttpResult::Success);
    http.reset();
    CHECK(abandoned->Error() == "Request aborted");
}

TEST_CASE("a scripted server answers by address, bit by bit, and can fail") {
    ScriptedHttp http;
    http.Answer("https://cdn/*.xml", {.Status = 503});
    http.Answer("https://cdn/*.xml", {.Body = "0123456789", .Polls = 2});
    http.Answer("https://cdn/stall", {.Body = "0123456789", .StopAfter = 4, .Stalls = true});
    http.Answer("https://cdn/half", {.Body = "0123456789", .StopAfter = 4});
    http.Answer("https://cdn/down", {.Error = "Cannot connect to destination host"});

    CHECK(Finish(http, http.Send({.Url = "https://cdn/a.xml"}))->Result() == HttpResult::ProtocolError);
    const auto call = http.Send({.Url = "https://cdn/b.xml", .Method = HttpMethod::Post, .Body = "ask"});
    CHECK_FALSE(call->IsDone());
    http.Poll();
    CHECK(call->DownloadedBytes() == 5);
    CHECK(call->Progress() == 0.5f);
    http.Poll();
    CHECK(call->Result() == HttpResult::Success);
    CHECK(call->Text() == "0123456789");
    CHECK(http.Requests.back().Body == "ask");

    const TemporaryFolder folder;
    const auto stalled = http.Send({.Url = "https://cdn/stall", .FilePath = folder / "file"});
    for (int i = 0; i < 10; ++i) http.Poll();
    CHECK(stalled->DownloadedBytes() == 4);
    CHECK_FALSE(stalled->IsDone());
    stalled->Abort();
    CHECK(Files::List(folder.Path).empty());

    CHECK(Finish(http, http.Send({.Url = "https://cdn/half"}))->Result() == HttpResult::ConnectionError);
    CHECK(Finish(http, http.Send({.Url = "https://cdn/down"}))->Error() ==
          "Cannot connect to destination host");
    CHECK(Finish(http, http.Send({.Url = "https://other/"}))->Error() == "Cannot resolve destination host");
}
