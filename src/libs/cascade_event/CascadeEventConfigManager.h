#pragma once

#include <memory>
#include <string_view>

#include "ql/core/EventBus.h"
#include "ql/log/LogCallbacks.h"

namespace QL {

struct CascadeEventInfo;
struct CascadeEventRootInfo;

/// Holds the list of events that the host gave last.
class CascadeEventConfigManager {
public:
    explicit CascadeEventConfigManager(LogExceptionCallback logException)
        : _logException(std::move(logException)) {}

    EventBus<> OnConfigUpdated;

    /// A missing one is reported, and the last stays.
    void UpdateConfig(std::shared_ptr<const CascadeEventRootInfo> config, bool isOutdated);
    /// Null before the first.
    const std::shared_ptr<const CascadeEventRootInfo>& Config() const { return _config; }
    /// Null when there is no such event.
    const CascadeEventInfo* Find(std::string_view eventId) const;
    /// A newer list is to come.
    bool IsOutdated() const { return _isOutdated; }

private:
    const LogExceptionCallback _logException;
    std::shared_ptr<const CascadeEventRootInfo> _config;
    bool _isOutdated = false;
};

}  // namespace QL
