#pragma once

#include <functional>
#include <string>
#include <vector>

#include "runtime/OrderedMap.h"

namespace QL {

enum class CdnPurpose { General, Bundles, Configs };

/// The servers from which the game downloads its files. A mode, "PROD", names a set of servers that all offer
/// the same: a later one is asked when those before it fail. Each purpose has a mode of its own; where
/// changes are enabled, the device remembers them.
class CdnSettings {
public:
    /// "https://cdn.example.com/game", without a "/" at the end.
    using Servers = std::vector<std::string>;
    using Table = Runtime::OrderedMap<std::string, Servers>;

    /// The table is asked for at every use.
    CdnSettings(std::function<Table()> baseCdnsByType, std::string initialMode, bool isChangeEnabled);
    CdnSettings(Table baseCdnsByType, std::string initialMode, bool isChangeEnabled);
    /// Always these.
    explicit CdnSettings(Servers servers);

    std::string CurrentMode(CdnPurpose purpose = CdnPurpose::General) const;
    /// Does nothing while changes are disabled.
    void ChangeMode(const std::string& mode, CdnPurpose purpose = CdnPurpose::General) const;
    /// Those that it can be changed to.
    std::vector<std::string> AvailableModes(CdnPurpose purpose = CdnPurpose::General) const;

    /// Up to the first empty address.
    Servers BaseCdns(CdnPurpose purpose = CdnPurpose::General) const;
    /// The first server. Empty when there is none: the game then lives on what it ships with.
    std::string OriginCdn() const;
    Table BaseCdnsByType() const { return _baseCdnsByType(); }

    static bool CdnConfigsLoadIsActive();
    static void ChangeEnableCdnConfigs(bool enable);

private:
    std::function<Table()> _baseCdnsByType;
    std::string _initialMode;
    bool _isChangeEnabled;
};

}  // namespace QL
