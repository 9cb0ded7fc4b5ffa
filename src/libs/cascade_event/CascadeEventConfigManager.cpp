#include "libs/cascade_event/CascadeEventConfigManager.h"

#include <algorithm>

#include "libs/cascade_event/CascadeEventInfo.h"

namespace QL {

void CascadeEventConfigManager::UpdateConfig(std::shared_ptr<const CascadeEventRootInfo> config,
                                             bool isOutdated) {
    if (!config) {
        _logException(Runtime::ExceptionPtr::Make<Runtime::ArgumentNullException>(
            "CascadeEventActiveEventManager.UpdateConfig: config is null!"));
        return;
    }
    _config = std::move(config);
    _isOutdated = isOutdated;
    OnConfigUpdated.Fire();
}

const CascadeEventInfo* CascadeEventConfigManager::Find(std::string_view eventId) const {
    if (!_config) return nullptr;
    const auto found = std::ranges::find(_config->EventInfos, eventId, &CascadeEventInfo::Id);
    return found == _config->EventInfos.end() ? nullptr : &*found;
}

}  // namespace QL
