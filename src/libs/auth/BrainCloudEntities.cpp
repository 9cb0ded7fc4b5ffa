#include "libs/auth/BrainCloudRequest.h"

// The entities of the BrainCloudAuthService, and the question whose save is the better one.
namespace QL {

using Runtime::Format;
using Services::ReasonCodes;
using CloudError = BrainCloudAuthServiceErrorType;
template <class T>
using OperationWith = BrainCloudAuthService::OperationWith<T>;

namespace {

constexpr int32_t StatusOk = 200;

bool IsLoggedOut(const std::string& methodName) {
    if (BrainCloudAuthService::IsAuthenticated()) return false;
    BrainCloudRequest::Report(methodName + ": not authenticated");
    return true;
}

/// An answer that has what was asked for counts, whatever its status says.
template <class T>
std::pair<BrainCloudAuthServiceResult, std::optional<T>> ReadEntities(const BrainCloudRequest& request,
                                                                      bool (*hasContent)(const T&),
                                                                      std::string_view wrongStatus) {
    if (!request.Success())
        return {request.TryGetTypicalResult().value_or(CloudError::UnknownInternalError), std::nullopt};
    const auto response = request.Read<T>();
    if (!response) return {CloudError::UnknownInternalError, std::nullopt};
    if (response->data && (response->status == StatusOk || hasContent(*response->data)))
        return {CloudError::None, response->data};
    if (response->status == StatusOk) return {CloudError::NoEntity, std::nullopt};
    BrainCloudRequest::Report(Format(wrongStatus, response->status));
    return {CloudError::UnknownInternalError, std::nullopt};
}

template <class T>
bool IsAccepted(const std::optional<DataResponse<T>>& response, std::string_view methodName) {
    if (response && response->status != StatusOk)
        BrainCloudRequest::Report(Format("{0}: unexpected status: '{1}'", methodName, response->status));
    return response && response->status == StatusOk;
}

CheckRemoteStateResult CompareWithLocal(const std::string& entityType, const GetSingletonData& entity) {
    using enum CheckRemoteStateResultType;
    if (entity.data.IsNull()) return {Success, entity.version};
    const BrainCloudExternalDependencies& game = BrainCloudState::Get().Dependencies;
    const std::shared_ptr<const IRemoteState> remote = game.RemoteStateReader(entity.data);
    if (remote->ClientVersion() > game.ClientUniqueVersion)
        return {RemoteStateClientVersionHigher, entity.version, remote};

    const int32_t nextVersion = game.NextEntityVersionGetter ? game.NextEntityVersionGetter(entityType) : -1;
    const StateCompareResult better = game.StateDataComparator ? game.StateDataComparator->Compare(*remote)
                                                               : StateCompareResult::Unspecified;
    if (better == StateCompareResult::Remote) return {NeedReplaceState, entity.version, remote};
    if (better == StateCompareResult::Local) {
        return {
            entity.version > nextVersion ? RemoteStateEntityVersionHigherButLocalStateIsPreferred : Success,
            entity.version, remote};
    }
    BrainCloudRequest::Report(Format("CheckRemoteState: unexpected state comparison result: {0}", better));
    return {Fail, -1, remote};
}

CheckRemoteStateResult JudgeEntity(const std::string& entityType, CloudError error,
                                   const std::optional<GetSingletonData>& entity) {
    if (error == CloudError::Cancelled) return {CheckRemoteStateResultType::Cancelled};
    if (error == CloudError::NoEntity) return {CheckRemoteStateResultType::Success};
    if (error != CloudError::None) {
        BrainCloudRequest::LogError(Format("CheckRemoteState: failed to get entity: error: {0}", error));
        return {};
    }
    try {
        return CompareWithLocal(entityType, *entity);
    } catch (...) {
        BrainCloudRequest::Report("CheckRemoteState: the state is unreadable",
                                  Runtime::ExceptionPtr::Current());
        return {};
    }
}

}  // namespace

OperationWith<int32_t> BrainCloudAuthService::UploadState(std::string entityType, std::string jsonEntityData,
                                                          int32_t entityVersion, Token token) {
    if (IsLoggedOut("UploadState")) co_return {CloudError::NotAuthenticated, INT32_MIN};
    BrainCloudRequest request("UploadState", token);
    BrainCloudState::Client().UpdateSingleton(entityType, jsonEntityData, Services::ICloudClient::AclNone,
                                              entityVersion, request.Callback());
    co_await request.Wait();
    if (request.Success()) {
        const auto response = request.Read<UpdateSingletonData>();
        if (!IsAccepted(response, "UploadState") || !response->data)
            co_return {CloudError::UnknownInternalError, INT32_MIN};
        co_return {CloudError::None, response->data->version};
    }
    if (token.IsCancelled()) co_return {CloudError::Cancelled, INT32_MIN};
    if (request.FailedWith(ReasonCodes::EntityVersionMismatch))
        co_return {CloudError::EntityVersionMismatch, INT32_MIN};
    if (request.FailedWith(ReasonCodes::None)) co_return {CloudError::UnknownInternalError, INT32_MIN};
    co_return {request.GetTypicalResult(), INT32_MIN};
}

OperationWith<std::optional<GetSingletonData>> BrainCloudAuthService::GetEntity(std::string entityType,
                                                                                Token token) {
    if (IsLoggedOut("GetEntity")) co_return {CloudError::NotAuthenticated, std::nullopt};
    BrainCloudRequest request("GetEntity", token);
    BrainCloudState::Client().GetSingleton(entityType, request.Callback());
    co_await request.Wait();
    co_return ReadEntities<GetSingletonData>(
        request, [](const GetSingletonData& entity) { return !entity.data.IsNull(); },
        "GetEntity: unexpected status: '{0}', data is null");
}

OperationWith<std::optional<GetEntitiesData>> BrainCloudAuthService::GetEntitiesByType(std::string entityType,
                                                                                       Token token) {
    if (IsLoggedOut("GetEntitiesByType")) co_return {CloudError::NotAuthenticated, std::nullopt};
    BrainCloudRequest request("GetEntitiesByType", token);
    BrainCloudState::Client().GetEntitiesByType(entityType, request.Callback());
    co_await request.Wait();
    co_return ReadEntities<GetEntitiesData>(
        request, [](const GetEntitiesData& list) { return list.entities.has_value(); },
        "GetEntitiesByType: unexpected status: '{0}', entities is null");
}

BrainCloudAuthService::Operation BrainCloudAuthService::DeleteEntity(std::string entityId, int32_t version,
                                                                     Token token) {
    if (IsLoggedOut("DeleteEntity")) co_return CloudError::NotAuthenticated;
    BrainCloudRequest request("DeleteEntity", token);
    BrainCloudState::Client().DeleteEntity(entityId, version, request.Callback());
    co_await request.Wait();
    if (request.FailedWith(ReasonCodes::EntityVersionMismatch)) co_return CloudError::EntityVersionMismatch;
    if (request.Success() && !IsAccepted(request.Read<DeleteEntityData>(), "DeleteEntity"))
        co_return CloudError::UnknownInternalError;
    co_return request.GetTypicalResult();
}

Engine::Task<CheckRemoteStateResult> BrainCloudAuthService::CheckRemoteState(std::string entityType,
                                                                             Token token) {
    if (IsLoggedOut("CheckRemoteState")) co_return {CheckRemoteStateResultType::NotAuthenticated};
    const auto read = co_await GetEntity(entityType, token);
    const CheckRemoteStateResult result = JudgeEntity(entityType, read.first.ErrorType, read.second);
    if (result.ResultType == CheckRemoteStateResultType::NeedReplaceState)
        BrainCloudState::Get().StateDataToReplace.Set(entityType,
                                                      {result.RemoteState, result.RemoteStateEntityVersion});
    else if (result.IsLocalPreferred())
        ResetStateDataToReplace(entityType);  // the player has overtaken it meanwhile
    co_return result;
}

const Runtime::OrderedMap<std::string, BrainCloudAuthService::Replacement>&
BrainCloudAuthService::StateDataToReplace() {
    return BrainCloudState::Get().StateDataToReplace;
}

void BrainCloudAuthService::ResetStateDataToReplace(const std::string& entityType) {
    BrainCloudState::Get().StateDataToReplace.Remove(entityType);
}

}  // namespace QL
