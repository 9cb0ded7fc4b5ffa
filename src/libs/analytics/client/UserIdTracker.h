#pragma once

#include "libs/analytics/client/AnalyticsStateManager.h"

namespace QL {

/// The server keeps one user for each player, and recognises players by the ids that others gave them: the
/// advertising id, a login. When one of those changes, the user id is marked as dirty, which asks the server
/// to assign it anew.
class UserIdTracker {
public:
    using ChangedCallback = std::function<void(const std::string& userId)>;
    using MarkedDirtyCallback = std::function<void(const std::string& name, const std::string& value,
                                                   const std::optional<std::string>& userId)>;

    UserIdTracker(const CustomAnalyticsSettings& settings, AnalyticsStateManager& stateManager,
                  ChangedCallback onChanged, MarkedDirtyCallback onMarkedDirty);

    /// For every user property that is set; only the external ids count.
    void TryMarkUserIdAsDirty(const std::string& name, const std::string& value);
    void AssignNewUserId(const std::string& userId);

private:
    const CustomAnalyticsSettings& _settings;
    AnalyticsStateManager& _stateManager;
    const ChangedCallback _onUserIdChangedCallback;
    const MarkedDirtyCallback _onUserIdMarkedDirtyCallback;
};

}  // namespace QL
