#pragma once

#include "engine/files/Preferences.h"
#include "ql/core/IDeviceStorage.h"

namespace QL {

/// Keeps the settings among the device's preferences, where each change is saved at once: write when a
/// setting changes, never every frame. Flags are the numbers 0 and 1.
class PreferenceStorage : public IDeviceStorage {
public:
    explicit PreferenceStorage(Engine::Preferences& preferences = Engine::Preferences::Shared())
        : _preferences(preferences) {}

    std::string GetString(const std::string& key, const std::string& missing = {}) const override {
        return _preferences.GetText(key, missing);
    }
    void SetString(const std::string& key, const std::string& value) override {
        _preferences.SetText(key, value);
    }
    bool GetBool(const std::string& key, bool missing = false) const override {
        return _preferences.GetInt(key, missing) != 0;
    }
    void SetBool(const std::string& key, bool value) override { _preferences.SetInt(key, value); }
    float GetFloat(const std::string& key, float missing = 0) const override {
        return _preferences.GetFloat(key, missing);
    }
    void SetFloat(const std::string& key, float value) override { _preferences.SetFloat(key, value); }

    bool HasKey(const std::string& key) const override { return _preferences.Has(key); }
    void DeleteKey(const std::string& key) override { _preferences.Delete(key); }
    void DeleteAll() override { _preferences.DeleteAll(); }

private:
    Engine::Preferences& _preferences;
};

}  // namespace QL
