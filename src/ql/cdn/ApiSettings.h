#pragma once

#include <string>

#include "runtime/OrderedMap.h"
#include "runtime/OrderedSet.h"

namespace QL {

struct ApiSetup {
    /// Base addresses by service.
    Runtime::OrderedMap<std::string, std::string> ServicesBase;
    /// The modes that this one may be changed to.
    Runtime::OrderedSet<std::string> AvailableModes;
};

/// The addresses of named services, one set for each mode. The device remembers a changed mode, but a build
/// whose initial mode allows no change pays no heed to that.
class ApiSettings {
public:
    /// Throws when the initial mode has no setup.
    ApiSettings(std::string initialMode, Runtime::OrderedMap<std::string, ApiSetup> setups);

    const std::string& CurrentMode() const { return _currentMode; }
    /// Does nothing for a mode that is not available.
    void SetCurrentMode(const std::string& mode);
    const Runtime::OrderedSet<std::string>& AvailableModes() const {
        return _setups.At(_currentMode).AvailableModes;
    }
    /// Empty for an unknown service.
    std::string GetBaseUrl(const std::string& service) const {
        return _setups.At(_currentMode).ServicesBase.Get(service);
    }

private:
    std::string LoadMode() const;

    const std::string _initialMode;
    const Runtime::OrderedMap<std::string, ApiSetup> _setups;
    std::string _currentMode;
};

}  // namespace QL
