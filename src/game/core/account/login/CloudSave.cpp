#include "game/core/account/login/CloudSave.h"

#include "game/basics/Configs.h"
#include "game/core/account/CloudController.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/environment/VersionUtility.h"
#include "game/core/state/GameState.h"
#include "game/core/state/StateData.h"
#include "game/core/state/StateDataComparator.h"
#include "game/core/state/StateExceptions.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace {

struct CloudSaveComparator : QL::IStateDataComparator {
    StateCompareResult Compare(const QL::IRemoteState& remoteState) const override {
        const auto* save = dynamic_cast<const CloudSave*>(&remoteState);
        return StateDataComparator::Compare(save ? save->Data.get() : nullptr);
    }
};

int32_t NextEntityVersionOf(const std::string& entityType) {
    if (entityType == QL::BrainCloudAuthService::MainEntityType)
        return GameState::Instance().CloudController->NextEntityVersion();
    QL::Log::TraceError(QL::LogTag::BrainCloud,
                        "nextEntityVersionGetter: unsupported entity type: " + entityType);
    return -1;
}

std::shared_ptr<const QL::IRemoteState> ReadCloudSave(const QL::JsonValue& json) {
    return std::make_shared<CloudSave>(json);
}

}  // namespace

CloudSave::CloudSave(const QL::JsonValue& json) : Data(std::make_shared<StateData>()) {
    if (!json.AsDict()) throw QL::JsonException("The cloud's save is no JSON object");
    if (json.AsDict()->IsEmpty()) return;
    Data->ClientVersion = json.GetInt("client_ver");
    if (Data->ClientVersion > VersionUtility::ProgramVersion().ClientUniqueVer()) return;
    try {
        Data = StateData::CreateFromJson(GameState::Instance(), json.ToString(), false);
    } catch (const JsonStateException& refusal) {
        if (refusal.LoadResult != StateCheckResult::SaveFromFuture) throw;
        Data->ClientVersion = INT32_MAX;  // its records are of a newer form, whatever its number says
    }
}

int32_t CloudSave::ClientVersion() const {
    return Data->ClientVersion;
}

bool CloudSave::IsBetterThanLocal() const {
    return StateDataComparator::Compare(Data.get()) == StateCompareResult::Remote;
}

QL::BrainCloudExternalDependencies CloudSave::ServiceDependencies() {
    const ConfigSettings& settings = Configs::Current();
    return {.SecretKey = settings.BrainCloudSecretKey,
            .AppId = settings.BrainCloudAppId,
            .ClientVersionString = OrvantaContext::Version().ClientVerString(),
            .ClientUniqueVersion = VersionUtility::ProgramVersion().ClientUniqueVer(),
            .NextEntityVersionGetter = &NextEntityVersionOf,
            .StateDataComparator = std::make_shared<CloudSaveComparator>(),
            .JsonSerializer = OrvantaContext::Instance().JsonSerializer.get(),
            .BrainCloudUrl = settings.BrainCloudUrl,
            .RemoteStateReader = &ReadCloudSave,
            .UniversalUserId = settings.UniversalUserId,
            .UniversalPassword = settings.UniversalPassword};
}

}  // namespace Rerorod
