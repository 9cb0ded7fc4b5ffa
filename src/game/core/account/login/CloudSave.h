#pragma once

#include <memory>

#include "libs/auth/RemoteState.h"

namespace QL {
class JsonValue;
struct BrainCloudExternalDependencies;
}  // namespace QL

namespace Rerorod {

struct StateData;

/// The player's save as it comes from the cloud. It is checked and migrated like the device's own file.
struct CloudSave : QL::IRemoteState {
    /// Throws for one that is broken. Of a newer client's only the version is read, and one without records
    /// is a save that loses every comparison.
    explicit CloudSave(const QL::JsonValue& json);

    int32_t ClientVersion() const override;
    bool IsBetterThanLocal() const;

    /// What ties the cloud's service to this game and its settings.
    static QL::BrainCloudExternalDependencies ServiceDependencies();

    std::shared_ptr<StateData> Data;
};

}  // namespace Rerorod
