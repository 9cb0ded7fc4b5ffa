#include "ql/cdn/ApiSettings.h"

#include "ql/core/IDeviceStorage.h"
#include "ql/core/ProjectContext.h"
#include "ql/log/Log.h"

namespace QL {

static constexpr const char* ApiModePrefsKey = "api_mode";

ApiSettings::ApiSettings(std::string initialMode, Runtime::OrderedMap<std::string, ApiSetup> setups)
    : _initialMode(std::move(initialMode)), _setups(std::move(setups)), _currentMode(LoadMode()) {}

void ApiSettings::SetCurrentMode(const std::string& mode) {
    if (!AvailableModes().Contains(mode)) return;
    ProjectContextResolver::DeviceStorage()->SetString(ApiModePrefsKey, mode);
    _currentMode = LoadMode();
}

std::string ApiSettings::LoadMode() const {
    if (_setups.At(_initialMode).AvailableModes.IsEmpty()) return _initialMode;
    const std::string mode = ProjectContextResolver::DeviceStorage()->GetString(ApiModePrefsKey);
    const ApiSetup* setup = _setups.Find(mode);
    if (!setup) return _initialMode;

    std::string report = Runtime::Format("New Api Mode is '{0}'", mode);
    for (const auto& [service, url] : setup->ServicesBase)
        report += Runtime::Format("\n'{0}' => '{1}'", service, url);
    Log::Trace(LogTag::Web, report);
    return mode;
}

}  // namespace QL
