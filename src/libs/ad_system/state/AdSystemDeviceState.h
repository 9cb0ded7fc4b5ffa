#pragma once

#include <string>

namespace Quenlor {

class AdCommonSettings;

/// The last config that was downloaded, for when the server says that it has not changed.
struct AdSystemDeviceState {
    std::string ConfigETagHash;
    std::string ConfigBase64;
};

/// Keeps that in a file of the device. Failures are logged, and cost no more than another download.
class AdSystemDeviceStateManager {
public:
    explicit AdSystemDeviceStateManager(const AdCommonSettings& commonSettings)
        : _commonSettings(commonSettings) {}

    void LoadDeviceState();
    void SaveDeviceState() const;

    void SaveConfigJsonToCache(std::string etag, const std::string& json);
    void ClearCache() { SaveConfigJsonToCache("", ""); }
    /// Both are empty when nothing is kept.
    std::string TryGetCachedConfigText();
    const std::string& TryGetCachedConfigEtagHash() const;

    AdSystemDeviceState State;

private:
    const AdCommonSettings& _commonSettings;
};

}  // namespace Quenlor
