/*
 * Keeps the last downloaded config and its ETag hash together in one JSON file in the data folder.
 * LoadDeviceState has to run before the getters can give what an earlier run stored, since they
 * read only the State in memory. Saving a config replaces both values there and then writes the
 * file.
 */
#include "libs/ad_system/state/AdSystemDeviceState.h"

#include "engine/files/Files.h"
#include "libs/ad_common/AdCommonSettings.h"
#include "ql/docs/EncodingUtils.h"
#include "ql/json/ObjectJsonSerializer.h"

namespace Quenlor {

DESCRIBE(AdSystemDeviceState, "Quenlor.AdSystem.State.Device.AdSystemDeviceState") {
    type.member("ConfigETagHash", &AdSystemDeviceState::ConfigETagHash);
    type.member("ConfigBase64", &AdSystemDeviceState::ConfigBase64);
}

static std::string DeviceStatePath() {
    return Engine::Device::Shared().DataFolder() + "/AdSystem/state.json";
}

// A missing file is no error and leaves State as it was. So does one that cannot be read, because
// the assignment comes only after parsing has succeeded.
void AdSystemDeviceStateManager::LoadDeviceState() {
    const std::string path = DeviceStatePath();
    if (!Engine::Files::Exists(path)) return;
    try {
        State = QL::ObjectJsonSerializer().ToObject<AdSystemDeviceState>(Engine::Files::ReadText(path));
        _commonSettings.Log(
            "Quenlor.AdSystemDeviceStateManager.LoadDeviceState: device state successfully loaded from '{0}'",
            path);
    } catch (const std::exception& error) {
        _commonSettings.LogError(
            "Quenlor.AdSystemDeviceStateManager.LoadDeviceState: failed to load device state from '{0}' = "
            "{1}",
            path, error);
    }
}

void AdSystemDeviceStateManager::SaveDeviceState() const {
    const std::string path = DeviceStatePath();
    try {
        Engine::Files::CreateFolder(Engine::Files::FolderOf(path));
        Engine::Files::Write(path, QL::ObjectJsonSerializer().ToJson(State));
        _commonSettings.Log(
            "Quenlor.AdSystemDeviceStateManager.SaveDeviceState: device state successfully saved to '{0}'",
            path);
    } catch (const std::exception& error) {
        _commonSettings.LogError(
            "Quenlor.AdSystemDeviceStateManager.SaveDeviceState: failed to save device state to '{0}' = {1}",
            path, error);
    }
}

// Both values are replaced at once, so the hash keeps belonging to the text. The text is stored as
// Base64, "{}" as "e30=". If the write fails, the new values still stand in memory.
void AdSystemDeviceStateManager::SaveConfigJsonToCache(std::string etag, const std::string& json) {
    State = {std::move(etag), QL::EncodingUtils::StringToBase64(json)};
    SaveDeviceState();
}

std::string AdSystemDeviceStateManager::TryGetCachedConfigText() {
    if (State.ConfigBase64.empty()) return {};
    const QL::Result<std::string> text = QL::EncodingUtils::TryToDecodeStringFromBase64(State.ConfigBase64);
    if (!text.Success()) {
        _commonSettings.LogError(
            "Quenlor.AdSystemDeviceStateManager.TryGetCachedConfigText: failed to get cached config text "
            "from '{0}' = {1}",
            State.ConfigBase64, text.Exception->Message());
        // The hash is dropped along with the text; otherwise it would stand for a config that can
        // no longer be read. The error is logged first, while the bad text is still in State.
        ClearCache();
        return {};
    }
    _commonSettings.Log("Quenlor.AdSystemDeviceStateManager.TryGetCachedConfigText: value = '{0}'",
                        text.ValueOrDefault());
    return text.ValueOrDefault();
}

// The reference is to the field in State, so a later save or load changes what it shows.
const std::string& AdSystemDeviceStateManager::TryGetCachedConfigEtagHash() const {
    _commonSettings.Log("Quenlor.AdSystemDeviceStateManager.TryGetCachedConfigEtagHash: value = '{0}'",
                        State.ConfigETagHash);
    return State.ConfigETagHash;
}

}  // namespace Quenlor
