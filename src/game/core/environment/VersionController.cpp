/*
 * Works out from the latest VersionConfig whether this client must or should be updated, and shows
 * the window that fits. TryRefreshConfig fetches the config that the other methods read; without
 * one, they find neither a deprecation nor an update. ForceDeprecatedFlag outranks the config
 * until Reset clears it.
 */
#include "game/core/environment/VersionController.h"

#include "game/basics/enums/ClientEnums.h"
#include "game/config/main/VersionConfig.h"
#include "game/core/context/OrvantaContext.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/events/SceneEvents.h"
#include "ql/core/EventManager.h"

namespace Rerorod {

namespace {

/// Outlives the controller, which a rebuild of the game state replaces.
struct UpdateNotice : QL::SingleInstance<UpdateNotice> {
    bool IsShown = false;
};

}  // namespace

std::string VersionController::Version() const {
    return _config ? _config->Version.Value : "";
}

bool VersionController::IsDeprecated() const {
    return _config && _config->Info.Deprecated;
}

bool VersionController::IsUpdateRecommended() const {
    return _config && _config->Info.IsUpdateRecommended;
}

bool VersionController::IsSoftUpdateAvailable() const {
    return _config && _config->Info.IsSoftUpdateAvailable;
}

bool VersionController::NeedShowForceUpdateWindow() const {
    // A recommended update counts only until its window has been shown, while a forced one counts
    // at each call.
    return ForceDeprecatedFlag || IsDeprecated() ||
           (IsUpdateRecommended() && !UpdateNotice::Instance().IsShown);
}

void VersionController::ShowForceUpdateWindow(std::function<void()> onCloseOptionalWindow) {
    const std::string storeLink = Owner.DefsController->GetAppStoreLink(false);
    // The order matters: a deprecated client gets the window without a close action even when an
    // update is also recommended. A call while the config asks for nothing ends there too, so ask
    // NeedShowForceUpdateWindow first.
    if (ForceDeprecatedFlag) {
        SystemDialogs::ShowForceUpdateWindow(storeLink, ForceUpdateReason::SaveFromFuture, {});
    } else if (IsDeprecated() || !IsUpdateRecommended()) {
        SystemDialogs::ShowForceUpdateWindow(storeLink, ForceUpdateReason::DeprecatedClientVersion, {});
    } else {
        UpdateNotice::Instance().IsShown = true;
        SystemDialogs::ShowForceUpdateWindow(storeLink, ForceUpdateReason::NewerVersionRecommended,
                                             std::move(onCloseOptionalWindow));
    }
}

void VersionController::TryRefreshConfig() {
    _config = OrvantaContext::Instance().ConfigsLoader->GetLatest<VersionConfig>();
    const std::string previous = std::exchange(_lastConfigVersion, Version());
    // The first load has no earlier version and stays silent. Going from "5" to "6" fires the
    // event with "6".
    if (!previous.empty() && previous != Version()) QL::EventManager::Fire(ConfigVersionUpdated{Version()});
}

void VersionController::Reset() {
    StateController::Reset();
    ForceDeprecatedFlag = false;
    _lastConfigVersion.clear();
}

}  // namespace Rerorod
