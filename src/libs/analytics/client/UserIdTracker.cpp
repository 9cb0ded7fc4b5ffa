#include "libs/analytics/client/UserIdTracker.h"

#include "libs/analytics/UserProperties.h"

namespace QL {

static bool IsExternalUserId(const std::string& name) {
    using P = UserProperties;
    return name == P::AdvertisingId || name == P::FacebookId || name == P::AppleId ||
           name == P::BrainCloudId || name == P::GooglePlayId || name == P::CrashlyticsId;
}

UserIdTracker::UserIdTracker(const CustomAnalyticsSettings& settings, AnalyticsStateManager& stateManager,
                             ChangedCallback onChanged, MarkedDirtyCallback onMarkedDirty)
    : _settings(settings),
      _stateManager(stateManager),
      _onUserIdChangedCallback(std::move(onChanged)),
      _onUserIdMarkedDirtyCallback(std::move(onMarkedDirty)) {}

void UserIdTracker::TryMarkUserIdAsDirty(const std::string& name, const std::string& value) {
    if (!IsExternalUserId(name)) return;
    CustomAnalyticsPersistentState& state = _stateManager.PersistentState;
    const std::string* known = state.PermanentUserProperties.Find(name);
    if (known && *known == value) return;

    state.PermanentUserProperties.Set(name, value);
    state.IsUserIdDirty = true;
    _settings.Trace(
        "UserIdTracker.TryMarkUserIdAsDirtyUnsafe: value for property '{0}' was changed, mark current UserId "
        "as "
        "dirty, update revision to {1}",
        name, ++_stateManager.RuntimeState.UserIdRevision);
    _stateManager.SavePersistentState();
    _onUserIdMarkedDirtyCallback(name, value, state.UserId);
}

void UserIdTracker::AssignNewUserId(const std::string& userId) {
    _settings.Trace(
        "UserIdTracker.AssignNewUserId: update UserID to '{0}', reset dirty marker, update revision to {1}",
        userId, ++_stateManager.RuntimeState.UserIdRevision);
    CustomAnalyticsPersistentState& state = _stateManager.PersistentState;
    state.UserId = userId;
    state.IsUserIdDirty = false;
    state.UserEventCounter = 0;
    _stateManager.SavePersistentState();
    _onUserIdChangedCallback(userId);
}

}  // namespace QL
