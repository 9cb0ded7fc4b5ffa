/*
 * Fetches the app's remote config from the CDN and turns the answer into a RemoteConfig or
 * nothing. LoadRemoteConfig builds the address from the app's name, awaits the request and hands
 * the answer to OnRequestFinished, which parses it only if the request succeeded.
 */
#include "libs/ad_network/config/RemoteConfigLoader.h"

#include "libs/ad_network/DescribeRecord.h"
#include "libs/ad_network/Json.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

DESCRIBE_RECORD(RemoteConfig, "Config", is_enabled, start_session)

Engine::Task<std::optional<RemoteConfig>> RemoteConfigLoader::LoadRemoteConfig() {
    const std::optional<AdAppConfig>& app = _configProvider.CurrentConfig();
    if (!app) _context.Log.Info("RemoteConfigLoader.LoadRemoteConfig: no app config available");
    // An empty CDN address ends the call without a log line and before anything is sent.
    if (!app || _context.Settings.Addresses.Cdn.empty()) co_return std::nullopt;

    // Spaces are replaced before escaping, which would otherwise turn them into %20: "My Game"
    // asks for "/configs/My_Game.json".
    const auto request = _context.Helper.Send(
        {.Url = CdnConfigurator::BaseUrl(_context.Settings) + "/configs/" +
                Engine::EscapeUrl(Runtime::ReplaceAll(app->Name, " ", "_")) + ".json",
         .TimeoutSeconds = Runtime::TruncateToInt32(_context.Settings.BackgroundWebRequestTimeOut)});
    const HttpAnswer answer = co_await request;
    co_return OnRequestFinished(answer);
}

std::optional<RemoteConfig> RemoteConfigLoader::OnRequestFinished(const HttpAnswer& answer) const {
    const QL::PrefixedLog log(_context.Common.LogCallback, "Quenlor.RemoteConfigLoader");
    if (!IsSuccess(answer)) {
        log.Warning("OnRequestFinished: request to '{0}' failed with status code {1} and error '{2}'",
                    answer->Request().Url, answer->Status(), answer->Error());
        return {};
    }
    try {
        const auto config = ReadJson<RemoteConfig>(answer->Text());
        // The text "null" is valid JSON but holds no config. Throwing sends it down the same path
        // as malformed text, so it is logged and reported too.
        if (!config) throw QL::JsonException("The config is null");
        log.Info("OnRequestFinished: is_enabled = {0}, start_session = {1}", config->is_enabled,
                 config->start_session);
        return config;
    } catch (...) {
        log.Error("OnRequestFinished: parse config from json failed = '{0}', exception = {1}", answer->Text(),
                  _context.ReportCaught());
        return {};
    }
}

}  // namespace Quenlor::Ostrel
