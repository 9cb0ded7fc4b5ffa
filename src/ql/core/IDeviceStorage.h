#pragma once

#include <string>

namespace QL {

/// Small settings that belong to this device and not to the player's progress: texts, flags and numbers under
/// keys. A missing entry, or one of another type, reads as the given default.
class IDeviceStorage {
public:
    virtual ~IDeviceStorage() = default;

    virtual std::string GetString(const std::string& key, const std::string& missing = {}) const = 0;
    virtual void SetString(const std::string& key, const std::string& value) = 0;
    virtual bool GetBool(const std::string& key, bool missing = false) const = 0;
    virtual void SetBool(const std::string& key, bool value) = 0;
    virtual float GetFloat(const std::string& key, float missing = 0) const = 0;
    virtual void SetFloat(const std::string& key, float value) = 0;

    virtual bool HasKey(const std::string& key) const = 0;
    virtual void DeleteKey(const std::string& key) = 0;
    virtual void DeleteAll() = 0;
};

}  // namespace QL
