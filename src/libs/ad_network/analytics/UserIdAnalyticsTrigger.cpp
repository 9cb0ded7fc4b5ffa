/*
 * Runs on the helper's updates and tries to send the initialization event at growing intervals
 * until the handler reports success. Each attempt may first refresh the advertising id, and
 * reaches the handler only with an id and a connection.
 */
#include "libs/ad_network/analytics/UserIdAnalyticsTrigger.h"

namespace Quenlor::Ostrel {

UserIdAnalyticsTrigger::UserIdAnalyticsTrigger(NetworkContext& context, UserDetector& userDetector,
                                               AnalyticsHandler& analyticsHandler,
                                               AppConfigProvider& configProvider)
    : _context(context),
      _userDetector(userDetector),
      _analyticsHandler(analyticsHandler),
      _configProvider(configProvider) {
    context.Helper.SubscribeForUpdate([this] { Update(); });
    context.Log.Info("UserIdAnalyticsTrigger: created");
}

void UserIdAnalyticsTrigger::Update() {
    if (_analyticsHandler.IsInitializedSuccessfully() || !_configProvider.IsConfigAvailable()) return;
    // Time counts only while a config is available, so the first wait of 3 seconds does not start
    // before that.
    _timer += Engine::Clock::Get().RealFrameTime;
    if (_timer < _checkInterval) return;
    _timer = 0;
    _checkInterval *= 2;
    _context.Log.Info(
        "UserIdAnalyticsTrigger.Update: try send initialize event, next check interval = {0} sec",
        _checkInterval);
    TryInitialize(true).Forget();
}

Engine::Task<> UserIdAnalyticsTrigger::TryInitialize(bool tryRefresh) {
    if (tryRefresh && _userDetector.AdvertisingId().empty()) co_await _userDetector.Refresh();
    // The id is read again here, as the refresh may have found one or left it empty.
    if (!_userDetector.AdvertisingId().empty() && _context.Common.IsInternetReachable())
        _analyticsHandler.TrySendInitializationEvent(_userDetector.AdvertisingId());
    else
        _context.Log.Info("UserIdAnalyticsTrigger.TryInitialize: no id or no connection");
}

}  // namespace Quenlor::Ostrel
