/*
 * Passes static calls on to the one registered object, whose virtual methods open the actual
 * windows. The constructor of SystemDialogs registers it, so an object of a derived class must
 * exist before the first call.
 */
#include "game/core/windows/SystemDialogs.h"

#include "game/core/context/OrvantaContext.h"
#include "game/core/loading/LoadingService.h"
#include "runtime/Describe.h"

namespace Rerorod {

DESCRIBE_ENUM(ErrorWindowType, "Rerorod.Common.UI.CommonWindows.ErrorWindowType", LoadingError, GameError,
              NetworkUnavailable, ServerUnavailable, UserCancelled, LoginError, NoAd, DiskFull)

void SystemDialogs::ShowErrorWindow(ErrorWindowType type, const std::string& devErrorText,
                                    Action hideAction) {
    _instance->OpenError(type, devErrorText, std::move(hideAction));
}

void SystemDialogs::ShowNoInternetConnectionErrorWindow(Action hideAction, bool isNoAdsError) {
    // Both cases share one path and differ only in the type; there is no developer's text to pass
    // on.
    ShowErrorWindow(isNoAdsError ? ErrorWindowType::NoAd : ErrorWindowType::NetworkUnavailable, "",
                    std::move(hideAction));
}

void SystemDialogs::TryShowLoadingErrorWindow(const std::string& errorText) {
    // Runs as the hide action, so the way back to the start begins only when the window has
    // hidden. The context is looked up then, not now.
    ShowErrorWindow(ErrorWindowType::LoadingError, errorText,
                    [] { OrvantaContext::Instance().LoadingService->GoToStart(); });
}

void SystemDialogs::ShowForceUpdateWindow(const std::string& storeLink, ForceUpdateReason reason,
                                          Action closeAction) {
    _instance->OpenForceUpdate(storeLink, reason, std::move(closeAction));
}

Engine::Task<bool> SystemDialogs::TryShowCommonRewardWindow() {
    // The task goes to the caller as it is, to be awaited there.
    return _instance->OpenRewards();
}

}  // namespace Rerorod
