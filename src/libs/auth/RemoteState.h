#pragma once

#include <cstdint>
#include <memory>

namespace QL {

/// A save that came from the cloud.
struct IRemoteState {
    virtual ~IRemoteState() = default;
    /// The unique number of the version that wrote it.
    virtual int32_t ClientVersion() const = 0;
};

/// Which save is the better one.
enum class StateCompareResult : int32_t { Unspecified, Local, Remote };

struct IStateDataComparator {
    virtual ~IStateDataComparator() = default;
    virtual StateCompareResult Compare(const IRemoteState& remoteState) const = 0;
};

enum class CheckRemoteStateResultType : int32_t {
    /// The cloud has no save, or none that is better.
    Success,
    Cancelled,
    NotAuthenticated,
    /// The cloud's save is better, and now waits in StateDataToReplace.
    NeedReplaceState,
    RemoteStateEntityVersionHigherButLocalStateIsPreferred,
    /// A newer client wrote it: it is neither compared nor taken.
    RemoteStateClientVersionHigher,
    Fail
};

struct CheckRemoteStateResult {
    /// The device's save may take the place of the cloud's.
    bool IsLocalPreferred() const {
        using enum CheckRemoteStateResultType;
        return ResultType == Success || ResultType == RemoteStateEntityVersionHigherButLocalStateIsPreferred;
    }

    CheckRemoteStateResultType ResultType = CheckRemoteStateResultType::Fail;
    /// -1 without an entity.
    int32_t RemoteStateEntityVersion = -1;
    std::shared_ptr<const IRemoteState> RemoteState = nullptr;
};

}  // namespace QL
