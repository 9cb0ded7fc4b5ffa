#pragma once

#include <functional>
#include <string>

#include "engine/tasks/Task.h"
#include "game/basics/enums/ClientEnums.h"

namespace Rerorod {

enum class ErrorWindowType : int32_t {
    LoadingError,
    GameError,
    NetworkUnavailable,
    ServerUnavailable,
    UserCancelled,
    LoginError,
    NoAd,
    DiskFull
};

/// The few windows that rules and services open themselves, although they know no window's class. The screens
/// supply the one object that does. Actions may be empty; they run, and tasks end, when the window has
/// hidden.
class SystemDialogs {
public:
    using Action = std::function<void()>;

    /// Only testers get to see the developer's text.
    static void ShowErrorWindow(ErrorWindowType type, const std::string& devErrorText,
                                Action hideAction = {});
    static void ShowNoInternetConnectionErrorWindow(Action hideAction = {}, bool isNoAdsError = false);
    /// Closing it leads to the main screen.
    static void TryShowLoadingErrorWindow(const std::string& errorText);
    static void ShowForceUpdateWindow(const std::string& storeLink, ForceUpdateReason reason,
                                      Action closeAction = {});
    /// Hands over the rewards that wait on the general track, if any.
    static Engine::Task<bool> TryShowCommonRewardWindow();
    /// False also when it was closed after an error.
    static Engine::Task<bool> TryShowLoginScreen() { return _instance->OpenLoginScreen(); }
    static Engine::Task<bool> TryShowAreYouSureLoginWindow() { return _instance->OpenLoginWarning(); }

protected:
    SystemDialogs() { _instance = this; }
    ~SystemDialogs() = default;

    virtual void OpenError(ErrorWindowType type, const std::string& devErrorText,
                           Action hideAction) const = 0;
    virtual void OpenForceUpdate(const std::string& storeLink, ForceUpdateReason reason,
                                 Action closeAction) const = 0;
    virtual Engine::Task<bool> OpenRewards() const = 0;
    virtual Engine::Task<bool> OpenLoginScreen() const = 0;
    virtual Engine::Task<bool> OpenLoginWarning() const = 0;

private:
    static inline const SystemDialogs* _instance = nullptr;
};

}  // namespace Rerorod
