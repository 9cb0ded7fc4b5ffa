/*
 * Turns what happens to the network and its ads into named events with parameters and passes them
 * to the wrapper. Ad and purchase events go through Send, which drops them unless TryPrepare has
 * found an app config. The initialization event waits for the wrapper's callback, and only that
 * callback leads on to install. The session index and the install mark are kept in the persistent
 * state and saved after each change.
 */
#include "libs/ad_network/analytics/AnalyticsHandler.h"

#include <utility>

#include "libs/ad_network/LogUtility.h"
#include "runtime/Numbers.h"
#include "runtime/Text.h"

namespace Quenlor::Ostrel {

namespace {

using Parameters = IAnalyticsWrapper::Parameters;

void AddSource(Parameters& parameters) {
    parameters.Set("ad_network_source", "epom");
}

Parameters OnlySource() {
    Parameters parameters;
    AddSource(parameters);
    return parameters;
}

void AddDurations(Parameters& parameters, const RequestTimer& timer) {
    for (const auto& [name, seconds] : timer.Collect())
        parameters.Set(name, QL::JsonValue::Number{Runtime::NumberText(seconds)});
}

void AddChunks(Parameters& parameters, std::string_view keyPattern, std::string_view text) {
    int index = 0;
    // Numbers the pieces from 0: a request of 2500 visible ASCII characters becomes request_0 and
    // request_1 with 1024 each and request_2 with 452. Empty text adds no parameter.
    for (std::string& chunk : AnalyticsHandler::CompactAndSplitStringFieldToChunks(text))
        parameters.Set(Runtime::Format(keyPattern, index++), std::move(chunk));
}

Parameters DescribeAd(const CompleteAdResponse& ad, const Parameters& more, const RequestTimer& timer) {
    Parameters parameters{{"ad_type", ad.AdType},
                          {"company_id", ad.AdCompanyId},
                          {"creative_id", ad.AdUnitId},
                          {"custom_creative_id", ad.CustomCreativeId}};
    for (const auto& [name, value] : more) parameters.Set(name, value);
    parameters.Set("placement_id", ad.PlacementId);
    AddSource(parameters);
    AddDurations(parameters, timer);
    return parameters;
}

}  // namespace

AnalyticsHandler::AnalyticsHandler(const NetworkContext& context, IAnalyticsWrapper& wrapper,
                                   AppConfigProvider& configProvider, PersistantStateManager& persistantState,
                                   const RuntimeStateManager& runtimeState)
    : _context(context),
      _wrapper(wrapper),
      _configProvider(configProvider),
      _persistantState(persistantState),
      _runtimeState(runtimeState) {
    if (!configProvider.IsConfigAvailable()) return;
    // The index starts at -1, so the first counted run has 0 and the next 1. Saving at once keeps
    // the count even if the run ends early.
    Saved().SessionIndex = Runtime::SaturatingAdd(Saved().SessionIndex, 1);
    context.Log.Info("AnalyticsHandler: advance session index to {0}", Saved().SessionIndex);
    persistantState.Save();
}

bool AnalyticsHandler::TryPrepare() {
    // Only the first call looks for the config and sets the user properties; later calls repeat
    // its answer. The first event must therefore not come before the config is there.
    if (std::exchange(_isPrepared, true)) return _isActive;
    const std::optional<AdAppConfig>& app = _configProvider.CurrentConfig();
    if (!app) {
        _context.Log.Info("AnalyticsHandler: no config provided for platform '{0}'",
                          _context.Settings.Platform);
        return false;
    }
    _wrapper.SetUserProperty("project_name", app->Name);
    _wrapper.SetUserProperty("adnetwork_version", AdNetworkConfig::Version);
    _wrapper.SetUserProperty("game_version", Engine::Device::Shared().AppVersion);
    _wrapper.SetUserProperty("session_index", std::to_string(CurrentSessionIndex()));
    return _isActive = true;
}

void AnalyticsHandler::TrySendInitializationEvent(const std::string& userId) {
    if (!TryPrepare()) return;
    if (_isInitializedSuccessfully)
        return _context.Log.Info("AnalyticsHandler.TrySendInitializationEvent: already initialized");
    if (userId.empty())
        return _context.Log.Info("AnalyticsHandler.TrySendInitializationEvent: no UserID provided");
    // The callback holds this handler's address, so the handler must live until the wrapper has
    // reported. The "or" keeps an earlier success when another attempt fails late, and install is
    // tried after either outcome.
    LogEvent(AnalyticsEvents::Initialization, OnlySource(), [this, userId](bool success) {
        _isInitializedSuccessfully |= success;
        TrySendFirstStartEvent(userId);
    });
}

void AnalyticsHandler::TrySendFirstStartEvent(const std::string& userId) {
    // Both must hold: a changed id sends install again, even though one was sent before.
    if (Saved().IsFirstStartEventSent && Saved().FirstStartUserId == userId) {
        return _context.Log.Info(
            "AnalyticsHandler.TrySendFirstStartEvent: first start event was already sent for User ID = '{0}'",
            Shortened(userId));
    }
    LogEvent(AnalyticsEvents::Install, OnlySource(), [this, userId](bool success) {
        if (!success) return;
        // Marked only on success, so an install that failed can be tried again in a later run.
        Saved().IsFirstStartEventSent = true;
        Saved().FirstStartUserId = userId;
        _persistantState.Save();
    });
}

void AnalyticsHandler::SendAdWatchedEvent(const CompleteAdResponse& ad, bool click,
                                          const RequestTimer& timer) {
    Send("SendAdWatchedEvent", AnalyticsEvents::AdWatched,
         DescribeAd(ad, {{"click", click}, {"from_cache", ad.IsCached}}, timer));
}

void AnalyticsHandler::SendAdCachedEvent(const CompleteAdResponse& ad, const RequestTimer& timer) {
    Send("SendAdCachedEvent", AnalyticsEvents::AdCached, DescribeAd(ad, {}, timer));
}

void AnalyticsHandler::SendAdFailedEvent(CloseReason reason, const AdData& data, RequestFlags flags,
                                         const RequestTimer& timer) {
    Parameters parameters{{"ad_type", data.AdType},
                          {"reason", Runtime::ToText(reason)},
                          {"background", flags.Background},
                          {"from_cache", flags.FromCache},
                          {"url", data.Url}};
    AddSource(parameters);
    if (!data.ErrorName.empty()) parameters.Set("error_name", data.ErrorName);
    if (!data.ErrorDetails.empty()) {
        // The details go as one list parameter, unlike the request and the response, which are
        // spread over numbered keys.
        const std::vector<std::string> chunks = CompactAndSplitStringFieldToChunks(data.ErrorDetails);
        parameters.Set("error_details", QL::JsonValue::List(chunks.begin(), chunks.end()));
    }
    AddChunks(parameters, "request_{0}", data.Request);
    AddChunks(parameters, "response_{0}", data.Response);
    AddDurations(parameters, timer);
    Send("SendAdFailedEvent", AnalyticsEvents::AdFailed, std::move(parameters));
}

void AnalyticsHandler::SendRegisterIAPEvent(double price) {
    Send("SendRegisterIAPEvent", AnalyticsEvents::RegisteredIAP, {{"price", price}});
}

void AnalyticsHandler::SendRegisterDLCEvent(const std::string& id) {
    Send("SendRegisterDLCEvent", AnalyticsEvents::RegisteredDLC, {{"id", id}});
}

void AnalyticsHandler::Send(const char* operation, const char* name, Parameters parameters) {
    // The operation is named only in the warning; the wrapper gets the event name, and no
    // callback, as nothing follows these events.
    if (TryPrepare())
        LogEvent(name, std::move(parameters), {});
    else
        _context.Log.Warning("AnalyticsHandler.{0}: event is skipped, not ready to use yet", operation);
}

void AnalyticsHandler::LogEvent(const char* name, Parameters parameters,
                                IAnalyticsWrapper::Callback callback) {
    // Set anew before each event, as the status can change during a run, unlike the properties
    // that TryPrepare sets once.
    _wrapper.SetUserProperty("ostrel_status", Runtime::ToText(_runtimeState.State.Status));
    _wrapper.LogEvent(name, std::move(parameters), std::move(callback));
}

std::vector<std::string> AnalyticsHandler::CompactAndSplitStringFieldToChunks(std::string_view text) {
    std::vector<std::string> chunks;
    // Starts as if a full chunk stood before, so the first visible character opens one and back()
    // has a chunk to add to. Text of white space alone gives no chunks.
    size_t length = AnalyticsStringFieldLimit;
    for (const char32_t character : Runtime::ToUtf32(text)) {
        const std::string bytes = Runtime::ToUtf8(character);
        if (Runtime::IsBlank(bytes)) continue;
        const size_t units = Runtime::Utf16Length(bytes);
        // Measured in UTF-16 units but cut between whole characters: after 1023 letters, an emoji
        // of 2 units makes 1025 and opens the next chunk instead of being split.
        if (length + units > AnalyticsStringFieldLimit) {
            chunks.emplace_back();
            length = 0;
        }
        chunks.back() += bytes;
        length += units;
    }
    return chunks;
}

}  // namespace Quenlor::Ostrel
