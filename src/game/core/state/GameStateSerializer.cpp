#include "game/core/state/GameStateSerializer.h"

#include "engine/files/Files.h"
#include "game/basics/Configs.h"
#include "game/core/analytics/GameAnalytics.h"
#include "game/core/analytics/records/PlayerRecords.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/VersionController.h"
#include "game/core/state/BaseStateController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"
#include "game/core/state/StateExceptions.h"
#include "ql/core/Log.h"
#include "ql/core/PlatformDetector.h"
#include "ql/docs/DiskUtils.h"
#include "ql/docs/DocumentFile.h"
#include "ql/docs/XmlUtils.h"

namespace Rerorod {

using QL::JsonLoadResult;
using Runtime::ExceptionPtr;
using Runtime::Format;

namespace {

std::string NameOf(bool localSave) {
    return localSave ? "localSave.json" : "save.json";
}

QL::DocumentFile FileOf(const GameState& state, bool localSave) {
    return QL::DocumentFile(
        state.DocumentPath.empty() ? QL::XmlUtils::GetDefaultDataDirectory() : state.DocumentPath,
        NameOf(localSave));
}

std::string LatestResultKey(bool localSave) {
    return NameOf(localSave) + "_latest_result";
}

void SetLatestResult(bool localSave, const std::string& result) {
    OrvantaContext::DeviceStorage().SetString(LatestResultKey(localSave), result);
}

bool IsFromFuture(const JsonLoadResult& result) {
    const auto* failure = result.Exception ? result.Exception.As<JsonStateException>() : nullptr;
    return failure && failure->LoadResult == StateCheckResult::SaveFromFuture;
}

JsonLoadResult Load(const GameState& state, const QL::DocumentFile& file, bool localSave) {
    return file.Load(
        {.TryToDecode = Configs::Current().EnableEncryptState},
        [&](const std::string& text) {
            return JsonLoadResult::Loaded(StateData::CreateFromJson(state, text, localSave));
        },
        // A newer client's save is not replaced by an older one.
        [](const JsonLoadResult& result) { return result.Success() || IsFromFuture(result); });
}

void Apply(const GameState& state, const StateData& data, bool localSave) {
    for (const auto& [name, controller] : state.GetStateControllers()) {
        const auto* record = data.ControllerStates.Find(name);
        if (record) localSave ? controller->LocalLoad(*record) : controller->Load(*record);
    }
}

StateData Collect(const GameState& state, bool localSave) {
    StateData data;
    data.ClientVersion = OrvantaContext::Version().ClientUniqueVer();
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

void KeepAside(const std::string& path) {
    using namespace Engine::Files;
    try {
        const std::string backup = path + std::string(PreviousExtension);
        Copy(Exists(path) ? path : backup, path + ".unusable", Previous::Keep);
    } catch (...) {
        QL::Log::TraceException(ExceptionPtr::Current(), true);
    }
}

}  // namespace

bool GameStateSerializer::TryLoad(GameState& state, bool localSave) {
    const QL::DocumentFile file = FileOf(state, localSave);
    const JsonLoadResult result = Load(state, file, localSave);
    if (result.Type == QL::JsonLoadResultType::NotFound) return false;

    ExceptionPtr failure = result.Exception;
    if (result.Success()) {
        try {
            Apply(state, dynamic_cast<const StateData&>(*result.Document), localSave);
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
    KeepAside(file.Path);
    return false;
}

bool GameStateSerializer::SaveState(GameState& state, bool localSave) {
    SetLatestResult(localSave, "started");
    const QL::DocumentSaveResult result = FileOf(state, localSave)
                                              .Save([&] { return Collect(state, localSave).CreateJson(); },
                                                    Configs::Current().EnableEncryptState, true);
    if (!result.Success()) {
        QL::Log::TraceException(
            ExceptionPtr::Make<GameStateSaveException>(
                Format("Failed to save state: '{0}'.", NameOf(localSave)), result.Exception),
            true);
        GameAnalytics::Facade().LogEvent(SaveFailed("unknown"));
    }
    SetLatestResult(localSave, result.Success() ? "success" : result.Exception->TypeName());
    return result.Success();
}

std::string GameStateSerializer::CreateStateString(const GameState& state) {
    return Collect(state, false).CreateJson();
}

void GameStateSerializer::ReplaceState(const GameState& state, const StateData& newState) {
    FileOf(state, false).Write(newState.CreateJson(), Configs::Current().EnableEncryptState, true);
    FileOf(state, true).Delete();
}

void GameStateSerializer::DeleteSaveFiles(const GameState& state, bool localSave) {
    try {
        FileOf(state, localSave).Delete();
    } catch (...) {
        QL::Log::TraceException(ExceptionPtr::Current(), true);
    }
}

}  // namespace Rerorod
