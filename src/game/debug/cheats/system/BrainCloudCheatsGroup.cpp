/*
 * Shows how the cloud login and the uploads stand in one label, beside buttons that copy the
 * profile's id and upload the state. The label is given a function that joins two reports: one
 * asks the static login service, the other the game state's cloud controller. Only the second
 * needs the game state.
 */
#include "game/debug/cheats/system/BrainCloudCheatsGroup.h"

#include <limits>

#include "engine/device/Device.h"
#include "game/core/account/CloudController.h"
#include "game/core/state/GameState.h"
#include "libs/auth/BrainCloudAuthService.h"
#include "runtime/Format.h"
#include "runtime/Text.h"

namespace Rerorod {

using Runtime::Format;
using CloudLogin = QL::BrainCloudAuthService;

BrainCloudCheatsGroup::BrainCloudCheatsGroup() {
    AddLabel([] { return LoginReport() + UploadReport(); });
    AddButton("Copy ProfileId", [] { Engine::Device::Shared().SetClipboard(CloudLogin::ProfileId()); });
    AddButton("Save and Upload", [] { State().SaveAndUpload(true); });
}

std::string BrainCloudCheatsGroup::LoginReport() {
    std::vector<std::string> replacements, authTypes;
    // Only the entity types go into the report, not the data that would replace them.
    for (const auto& [entityType, replacement] : CloudLogin::StateDataToReplace())
        replacements.push_back(entityType);
    for (const QL::AuthenticationType type : CloudLogin::CachedAuthTypes())
        authTypes.push_back(Runtime::ToText(type));

    std::string report = Format("IsInitialized: {0}", CloudLogin::IsInitialized());
    report += Format("\nIsAuthenticated: {0}", CloudLogin::IsAuthenticated());
    report += "\nProfileId: " + CloudLogin::ProfileId();
    report += Format("\nCanReconnect: {0}", CloudLogin::CanReconnect());
    report += Format("\nNeedResetState <i>(should be false)</i>: {0}", CloudLogin::NeedResetState());
    report += "\nStateDataToReplace <i>(should be empty)</i>: " + Runtime::Join(",", replacements);
    report += Format("\nHasServerTime: {0}", CloudLogin::HasServerTime());
    // The interpolated time is asked for only once the server's time is known; until then the line
    // reads none.
    report += Format("\nServerTime: {0}",
                     CloudLogin::HasServerTime() ? CloudLogin::InterpolatedServerTime().ToString() : "none");
    return report + "\nCachedAuthTypes <i>(empty when anonymous)</i>: " + Runtime::Join(",", authTypes);
}

// Each line starts with its line break, since this text is joined straight onto the login report,
// which ends without one.
std::string BrainCloudCheatsGroup::UploadReport() {
    const CloudController& cloud = *State().CloudController;
    const float seconds = cloud.TimeSinceLastUpload();
    // The largest float means that nothing has been uploaded, and must not reach FromSeconds; 90
    // seconds, say, does and is shown as a time span.
    const bool hasUploaded = seconds < std::numeric_limits<float>::max();
    return Format("\nNextEntityVersion <i>(main, should be the same as version in BrainCloud)</i>: {0}",
                  cloud.NextEntityVersion()) +
           Format("\nIsStateUploadInProgress: {0}", cloud.IsStateUploadInProgress()) +
           Format("\nTime since last upload: {0}",
                  hasUploaded ? Runtime::TimeSpan::FromSeconds(seconds).ToString() : "<i>never</i>");
}

}  // namespace Rerorod
