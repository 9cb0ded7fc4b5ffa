#include "ql/cdn/CdnSettings.h"

#include <algorithm>

#include "ql/core/IDeviceStorage.h"
#include "ql/core/ProjectContext.h"

namespace QL {

namespace {

/// Despite its name, true under this key means that configs are loaded.
constexpr const char* PrefsDisableCdnConfigs = "cdn_configs_disable";

const char* PrefsKey(CdnPurpose purpose) {
    constexpr const char* keys[] = {"cdn_mode", "cdn_mode_bundles", "cdn_mode_configs"};
    return keys[static_cast<int>(purpose)];
}

}  // namespace

CdnSettings::CdnSettings(std::function<Table()> baseCdnsByType, std::string initialMode, bool isChangeEnabled)
    : _baseCdnsByType(std::move(baseCdnsByType)),
      _initialMode(std::move(initialMode)),
      _isChangeEnabled(isChangeEnabled) {}

CdnSettings::CdnSettings(Table baseCdnsByType, std::string initialMode, bool isChangeEnabled)
    : CdnSettings([table = std::move(baseCdnsByType)] { return table; }, std::move(initialMode),
                  isChangeEnabled) {}

CdnSettings::CdnSettings(Servers servers) : CdnSettings(Table{{"", std::move(servers)}}, "", false) {}

std::string CdnSettings::CurrentMode(CdnPurpose purpose) const {
    if (!_isChangeEnabled) return _initialMode;
    const std::string stored = ProjectContextResolver::DeviceStorage()->GetString(PrefsKey(purpose));
    return BaseCdnsByType().Contains(stored) ? stored : _initialMode;
}

void CdnSettings::ChangeMode(const std::string& mode, CdnPurpose purpose) const {
    if (_isChangeEnabled) ProjectContextResolver::DeviceStorage()->SetString(PrefsKey(purpose), mode);
}

std::vector<std::string> CdnSettings::AvailableModes(CdnPurpose purpose) const {
    std::vector<std::string> modes;
    if (!_isChangeEnabled) return modes;
    for (const auto& [mode, servers] : BaseCdnsByType()) modes.push_back(mode);
    std::erase(modes, CurrentMode(purpose));
    return modes;
}

CdnSettings::Servers CdnSettings::BaseCdns(CdnPurpose purpose) const {
    Servers servers = BaseCdnsByType().Get(CurrentMode(purpose));
    servers.erase(std::find(servers.begin(), servers.end(), ""), servers.end());
    return servers;
}

std::string CdnSettings::OriginCdn() const {
    const Servers servers = BaseCdns();
    return servers.empty() ? "" : servers.front();
}

bool CdnSettings::CdnConfigsLoadIsActive() {
    return ProjectContextResolver::DeviceStorage()->GetBool(PrefsDisableCdnConfigs);
}

void CdnSettings::ChangeEnableCdnConfigs(bool enable) {
    ProjectContextResolver::DeviceStorage()->SetBool(PrefsDisableCdnConfigs, enable);
}

}  // namespace QL
