#include "game/core/state/GameStateSerializer.h"

#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "game/basics/Configs.h"
#include "game/basics/Guarded.h"
#include "game/basics/RerorodLogTag.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/VersionController.h"
#include "game/core/environment/VersionUtility.h"
#include "game/core/state/BaseStateController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"
#include "game/core/state/StateExceptions.h"
#include "game/core/state/UnusableSaves.h"
#include "ql/core/PlatformDetector.h"
#include "ql/core/SafeCallWrapper.h"
#include "ql/docs/DiskUtils.h"
#include "ql/docs/DocumentFile.h"
#include "ql/docs/EncodingUtils.h"
#include "ql/docs/XmlUtils.h"
#include "ql/json/JsonValue.h"
#include "ql/log/Log.h"
#include "runtime/Text.h"

namespace Rerorod {

using QL::JsonLoadResult;
using Runtime::ExceptionPtr;
using Runtime::Format;

namespace Files = Engine::Files;

namespace {

std::string FolderOf(const GameState& state) {
    return state.DocumentPath.empty() ? QL::XmlUtils::GetDefaultDataDirectory() : state.DocumentPath;
}

QL::DocumentFile FileOf(const GameState& state, bool localSave, std::string_view suffix = {}) {
    return QL::DocumentFile(FolderOf(state), GameStateSerializer::GetStateName(localSave, suffix));
}

std::string LatestResultKey(bool localSave) {
    return GameStateSerializer::GetStateName(localSave) + "_latest_result";
}

void SetLatestResult(bool localSave, const std::string& result) {
    OrvantaContext::DeviceStorage().SetString(LatestResultKey(localSave), result);
}

bool IsFromFuture(const JsonLoadResult& result) {
    const auto* failure = result.Exception ? result.Exception.As<JsonStateException>() : nullptr;
    return failure && failure->LoadResult == StateCheckResult::SaveFromFuture;
}

JsonLoadResult Parse(const GameState& state, const std::string& text, bool localSave) {
    // It may still be in Base64, from before the setting changed.
    const std::string json = QL::EncodingUtils::SafeDecodeStringFromBase64(text, text);
    const auto data = StateData::CreateFromJson(state, json, localSave);
    if (data->ControllerStates.IsEmpty())
        throw JsonStateException("The save holds no records", StateCheckResult::Failed);
    return JsonLoadResult::Loaded(data);
}

void RequireReadable(const JsonLoadResult& result) {
    const auto* failure = result.Exception ? result.Exception.As<Engine::FileException>() : nullptr;
    if (!failure) return;
    UnusableSaves::Get().Unreadable = ExceptionPtr::Make<UnreadableSaveException>(failure->Message());
    UnusableSaves::Get().Unreadable.Rethrow();
}

const StateData& DataOf(const JsonLoadResult& result) {
    return dynamic_cast<const StateData&>(*result.Document);
}

/// The keys of the controllers that would find nothing in that save.
std::vector<std::string> MissingRecords(const GameState& state, const StateData& data, bool localSave) {
    std::vector<std::string> missing;
    for (const auto& [name, controller] : state.GetStateControllers()) {
        if (controller->HasSerializableState(localSave) && !data.ControllerStates.Contains(name))
            missing.push_back(name);
    }
    return missing;
}

JsonLoadResult Load(const GameState& state, const QL::DocumentFile& file, bool localSave) {
    std::vector<std::string> lost;
    const auto isFinal = [&](const JsonLoadResult& result) {
        RequireReadable(result);
        // A newer client's save is not replaced by an older one.
        if (!result.Success()) return IsFromFuture(result);
        lost = MissingRecords(state, DataOf(result), localSave);
        return lost.empty();
    };
    const auto replaces = [&](const JsonLoadResult& result, const JsonLoadResult& backup) {
        RequireReadable(backup);
        if (result.Success()) {
            // Damage to a record's name leaves a save that loads, but without that record.
            if (!backup.Success()) return false;
            std::erase_if(lost, [&](const std::string& name) {
                return !DataOf(backup).ControllerStates.Contains(name);
            });
            if (lost.empty()) return false;
            QL::Log::TraceErrorFormat(RerorodLogTag::State,
                                      "'{0}' has lost what it held under '{1}': its backup counts", file.Path,
                                      Runtime::Join("', '", lost));
        }
        if (backup.Type == QL::JsonLoadResultType::NotFound) return false;
        if (result.Type != QL::JsonLoadResultType::NotFound) UnusableSaves::Get().SetAside(file.Path);
        return true;
    };
    return file.Load(
        {.TryToDecode = Configs::Current().EnableEncryptState},
        [&](const std::string& text) { return Parse(state, text, localSave); }, isFinal, replaces);
}

void Apply(const GameState& state, const StateData& data, bool localSave) {
    for (const auto& [name, controller] : state.GetStateControllers()) {
        const auto* record = data.ControllerStates.Find(name);
        if (record) localSave ? controller->LocalLoad(*record) : controller->Load(*record);
    }
}

StateData Collect(const GameState& state, bool localSave) {
    StateData data;
    data.ClientVersion = VersionUtility::ProgramVersion().ClientUniqueVer();
    for (const auto& [name, controller] : state.GetStateControllers()) {
        if (auto record = localSave ? controller->LocalSave() : controller->Save())
            data.ControllerStates.Add(name, std::move(record));
    }
    return data;
}

void ReportLoadFailure(const std::string& path, bool localSave, const ExceptionPtr& failure) {
    std::string message =
        Format("Failed to load state from '{0}', previousSaveResult: '{1}'", path,
               OrvantaContext::DeviceStorage().GetString(LatestResultKey(localSave), "unknown"));
    if (QL::PlatformDetector::GetPlatform() == Engine::Platform::Android) {
        message += Format(", persistentDataPath: '{0}', filesDir: '{1}', externalFilesDir: '{2}'",
                          QL::XmlUtils::GetDefaultDataDirectory(), QL::AndroidFsWrapper::GetFilesDir(),
                          QL::AndroidFsWrapper::GetExternalFilesDir());
    }
    QL::Log::TraceException(ExceptionPtr::Make<GameStateLoadException>(message, failure), true);
}

}  // namespace

std::string GameStateSerializer::GetStateName(bool localSave, std::string_view suffix) {
    return std::string(localSave ? "localSave.json" : "save.json").append(suffix);
}

void GameStateSerializer::RequireReadableSaves(const std::string& folder) {
    const auto parse = [](const std::string& text) {
        QL::JsonValue::Parse(text);
        return JsonLoadResult::Loaded({});
    };
    const auto isFinal = [](const JsonLoadResult& result) {
        RequireReadable(result);
        return result.Success();
    };
    const auto replaces = [](const JsonLoadResult&, const JsonLoadResult& backup) {
        RequireReadable(backup);
        return false;
    };
    for (const bool localSave : {false, true})
        QL::DocumentFile(folder, GetStateName(localSave)).Load({}, parse, isFinal, replaces);
}

bool GameStateSerializer::TryLoad(GameState& state, bool localSave, std::string_view stateSuffix) {
    const QL::DocumentFile file = FileOf(state, localSave, stateSuffix);
    UnusableSaves& unusable = UnusableSaves::Get();
    unusable.Forget(file);
    const JsonLoadResult result = Load(state, file, localSave);
    if (result.Type == QL::JsonLoadResultType::NotFound) return false;

    ExceptionPtr failure = result.Exception;
    if (result.Success()) {
        try {
            const StateData& data = DataOf(result);
            Apply(state, data, localSave);
            if (data.HasDroppedRecords) unusable.KeepCopy(file.Path);
            return true;
        } catch (...) {
            failure = ExceptionPtr::Current();
        }
    }
    ReportLoadFailure(file.Path, localSave, failure);
    if (IsFromFuture(result)) {
        state.IsFromFuture = true;
        state.VersionController->ForceDeprecatedFlag = true;
        return true;
    }
    unusable.SetAside(file.Path);
    unusable.SetAside(file.BackupPath());
    return false;
}

bool GameStateSerializer::SaveState(GameState& state, bool localSave) {
    return SaveStateWithDocument(state, localSave) != nullptr;
}

std::shared_ptr<const StateData> GameStateSerializer::SaveStateWithDocument(GameState& state,
                                                                            bool localSave) {
    Engine::Preferences::Shared().Save();  // what was set before the save must not be missing beside it
    const QL::DocumentFile file = FileOf(state, localSave);
    std::shared_ptr<const StateData> data;
    const auto compose = [&] {
        UnusableSaves::Get().ClearWayFor(file);
        data = std::make_shared<StateData>(Collect(state, localSave));
        return data->CreateJson();
    };
    const QL::DocumentSaveResult result = file.Save(compose, Configs::Current().EnableEncryptState, true);
    if (!result.Success()) {
        QL::Log::TraceException(
            ExceptionPtr::Make<GameStateSaveException>(
                Format("Failed to save state: '{0}'.", GetStateName(localSave)), result.Exception),
            true);
        GameAnalytics::Facade().LogEvent(SaveFailed("unknown"));
    }
    SetLatestResult(localSave, result.Success() ? "success" : result.Exception->TypeName());
    return result.Success() ? data : nullptr;
}

std::string GameStateSerializer::CreateStateString(const GameState& state) {
    return Collect(state, false).CreateJson();
}

std::shared_ptr<StateData> GameStateSerializer::CreateStateFromJson(const GameState& state,
                                                                    std::string_view content,
                                                                    bool isLocalSave) {
    try {
        return StateData::CreateFromJson(state, content, isLocalSave);
    } catch (...) {
        const std::string message = Format("Failed to load state: 'Save (is local {0}'.", isLocalSave);
        QL::Log::TraceException(ExceptionPtr::Make<GameStateLoadException>(message, ExceptionPtr::Current()),
                                true);
        return nullptr;
    }
}

void GameStateSerializer::ReplaceState(const GameState& state, const StateData& newState) {
    const QL::DocumentFile file = FileOf(state, false);
    UnusableSaves::Get().ClearWayFor(file);
    const std::string text = newState.CreateJson();
    const bool encrypt = Configs::Current().EnableEncryptState;
    file.Write(text, encrypt, true);
    // As a backup that knows more, the replaced save would come back.
    if (!MissingRecords(state, newState, false).empty()) file.Write(text, encrypt, true);
    FileOf(state, true).Delete();
}

void GameStateSerializer::DeleteSaveFiles(const GameState& state, bool localSave) {
    Guarded([&] { FileOf(state, localSave).Delete(); });
}

void GameStateSerializer::DeleteUnusableFiles(const GameState& state) {
    QL::SafeCallWrapper::Call([&] { UnusableSaves::DeleteAll(FolderOf(state)); }, "DeleteUnusableFiles");
}

std::string GameStateSerializer::GetExistedStatePath(const std::string& path) {
    if (Files::Exists(path)) return path;
    const std::string backup = path + std::string(Files::PreviousExtension);
    return Files::Exists(backup) ? backup : std::string();
}

void GameStateSerializer::CopyStateWithExtension(std::string_view stateName, std::string_view extension) {
    Guarded([&] {
        const std::string path = QL::XmlUtils::GetDefaultDocumentPath(stateName);
        Files::Copy(GetExistedStatePath(path), path + std::string(extension), Files::Previous::Keep);
    });
}

}  // namespace Rerorod
