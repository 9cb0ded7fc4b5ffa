/*
 * Posts a form through the scripted servers and checks what was sent, answered and logged, then
 * checks how a chosen server mode is kept. The second test changes a mode through one settings
 * object and reads it through others built afterwards, so the choice has to live outside the
 * object that made it.
 */
#include "Online.h"
#include "ql/cdn/ApiSettings.h"
#include "ql/cdn/CdnSettings.h"
#include "ql/cdn/WebRequestManager.h"

using namespace QL;

TEST_CASE_FIXTURE(Online, "A request carries its settings, and a refused header never shows its value") {
    Http->Answer("https://api/*", {.Status = 409, .Body = "taken"});
    WebRequestSettings settings;
    settings.SetFormBody({{"a b", "ü&"}, {"c", "d"}})
        .AddBasicAuthorization("user", "key")
        .AddHeader("X-Key", "secret\r\n");
    // Once the form body is set, asking for the JSON content type throws instead of replacing it.
    CHECK_THROWS(settings.AddJsonContentTypeHeader());

    int answers = 0;
    WebRequestManager().Post(
        "https://api/form",
        [&](const WebResponse& response) {
            ++answers;
            CHECK(response.IsConflict());
            CHECK(response.DataAsText() == "taken");
            CHECK_FALSE(response.DataAsTexture2D());
            // An exception from the handler does not leave World.Run; it becomes the second log
            // entry below.
            throw Runtime::InvalidOperationException("handler");
        },
        settings);
    // Post returns before the handler is called; the answer comes only while frames run.
    CHECK(answers == 0);
    World.Run(1);
    CHECK(answers == 1);

    const Engine::HttpRequest& sent = Http->Requests.at(0);
    CHECK(sent.Method == Engine::HttpMethod::Post);
    // A space becomes %20 rather than a plus, ü becomes its two UTF-8 bytes, and the & inside a
    // value is escaped so that it does not read as a separator between fields.
    CHECK(sent.Body == "a%20b=%C3%BC%26&c=d");
    CHECK(sent.Headers.Get("Authorization") == "Basic dXNlcjprZXk=");
    CHECK(sent.Headers.Get("Content-Length").empty());
    CHECK(Log.Take() ==
          Texts{"Error: Failed to set header: 'X-Key'", "Exception: InvalidOperationException: handler"});
}

TEST_CASE_FIXTURE(Online, "A changed mode is remembered for its purpose, by the builds that allow changes") {
    const CdnSettings::Table table{{"DEV", {"https://dev"}}, {"PROD", {"https://a", "https://b"}}};
    CdnSettings(table, "DEV", true).ChangeMode("PROD", CdnPurpose::Bundles);
    const CdnSettings open(table, "DEV", true), fixed(table, "DEV", false);
    CHECK(open.BaseCdns(CdnPurpose::Bundles) == Texts{"https://a", "https://b"});
    // The current mode, now PROD, is not offered.
    CHECK(open.AvailableModes(CdnPurpose::Bundles) == Texts{"DEV"});
    // The change was made for bundles only, so the call without a purpose still answers with DEV.
    CHECK(open.OriginCdn() == "https://dev");
    CHECK(fixed.CurrentMode(CdnPurpose::Bundles) == "DEV");
    CHECK(fixed.AvailableModes().empty());
    // An unknown name does not leave PROD in place: the mode falls back to DEV, which the settings
    // were built with.
    open.ChangeMode("no mode", CdnPurpose::Bundles);
    CHECK(open.CurrentMode(CdnPurpose::Bundles) == "DEV");

    const Runtime::OrderedMap<std::string, ApiSetup> setups{{"qa", {{{"shop", "https://qa"}}, {"dev"}}},
                                                            {"dev", {{{"shop", "https://dev"}}, {}}},
                                                            {"prod", {{{"shop", "https://prod"}}, {}}}};
    ApiSettings api("qa", setups);
    api.SetCurrentMode("prod");
    // The setup of qa lists only dev as a mode to change to, so prod is ignored.
    CHECK(api.CurrentMode() == "qa");
    api.SetCurrentMode("dev");
    CHECK(ApiSettings("qa", setups).GetBaseUrl("shop") == "https://dev");
    // The remembered dev does not apply here, because the list of prod is empty.
    CHECK(ApiSettings("prod", setups).GetBaseUrl("shop") == "https://prod");
}
