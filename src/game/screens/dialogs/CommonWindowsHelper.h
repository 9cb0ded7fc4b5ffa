#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/tasks/Cancellation.h"
#include "engine/tasks/Task.h"
#include "game/core/windows/SystemDialogs.h"
#include "game/core/windows/WindowManager.h"

namespace Rerorod {

class ShopWindow;
enum class BoosterType : int32_t;
enum class CurrencyType : int32_t;
enum class LoginWindowMode : int32_t;
enum class PurchaseFailReason : int32_t;
enum class RewardsTrack : int32_t;
struct PurchaseInfo;
struct RewardTitleInfo;
struct SaleWindowFinishResult;
struct WindowHide;

/// How screens open windows. It knows the set-up that each of the common windows needs, and pauses the game
/// for them. The main screen and the levels each have a helper that derives from it and adds their own.
///
/// Actions may be empty. A task ends with true when its window has hidden, and with false when it was
/// cancelled, when no window opened, or when the window ended with its scene.
class CommonWindowsHelper : public std::enable_shared_from_this<CommonWindowsHelper> {
public:
    using Action = std::function<void()>;
    using CancellationToken = Engine::CancellationToken;
    template <class T>
    using Setup = WindowManager::Setup<T>;

    CommonWindowsHelper();
    virtual ~CommonWindowsHelper();
    CommonWindowsHelper(const CommonWindowsHelper&) = delete;
    void DeInit();

    virtual void ShowWindowOnLevelFail() {}
    virtual void TryShowStartLevelWindowWithRecommendation(BoosterType) {}

    /// The set-up prepares the window and shows it. The window's controller holds a pause of the game.
    template <class T>
    static Engine::Promise<bool> ShowWindow(Setup<T> init = {}) {
        return Logged([&] {
            return WindowManager::Get().ShowWindow<T>([init](T& window) {
                PauseFor(window);
                if (init)
                    init(window);
                else
                    window.Controller()->Show();
            });
        });
    }
    template <class T>
    static Engine::Task<bool> ShowWindowAsync(Setup<T> init = {}, CancellationToken token = {}) {
        return WaitFor(ShowWindow<T>(std::move(init)), std::move(token));
    }
    /// When no other window is open, and without a pause.
    template <class T>
    static Engine::Promise<bool> ShowOrEnqueueSingleWindow(Setup<T> init = {}) {
        return WindowManager::Get().ShowOrEnqueueSingleWindow<T>(std::move(init));
    }
    template <class T>
    static Engine::Task<bool> ShowOrEnqueueSingleWindowAsync(Setup<T> init = {},
                                                             CancellationToken token = {}) {
        return WaitFor(ShowOrEnqueueSingleWindow<T>(std::move(init)), std::move(token));
    }
    /// The usual end of a set-up.
    static void ShowThen(BaseWindow& window, Action hideAction = {});

    template <class T>
    static bool IsWindowDownloaded() {
        return WindowManager::Get().IsWindowBundleLoaded<T>();
    }
    template <class T>
    static void DownloadWindowBundle() {
        WindowManager::Get().PreloadWindowBundle<T>();
    }
    static void TryToHideAllWindows(const Action& callback = {}) {
        WindowManager::Get().TryToHideAllWindows(callback);
    }

    // Errors and questions
    static void ShowErrorWindow(ErrorWindowType type, const std::string& devErrorText,
                                Action hideAction = {});
    static void ShowNoInternetConnectionErrorWindow(Action hideAction = {}, bool isNoAdsError = false) {
        SystemDialogs::ShowNoInternetConnectionErrorWindow(std::move(hideAction), isNoAdsError);
    }
    static void TryShowLoadingErrorWindow(const std::string& errorText) {
        SystemDialogs::TryShowLoadingErrorWindow(errorText);
    }
    static void TryShowExitConfirmationWindow();
    /// The action runs at once when the config has the window switched off.
    static void ShowAttPreviewWindow(Action hideAction);
    static void ShowPrivacyPreviewWindow(Action hideAction);

    // The account
    static Engine::Task<bool> TryShowLoginWindow(LoginWindowMode mode, CancellationToken token = {},
                                                 Action hideAction = {});
    /// Ends with the screen's NoLoginError.
    static Engine::Task<bool> TryShowLoginScreen(CancellationToken token = {});
    static void TryShowLoginInformationWindowLogoutChoice(Action hideAction, Action confirmAction,
                                                          const std::string& authenticationTypeName);
    static void TryShowLoginInformationWindowLogoutInformation(Action hideAction,
                                                               const std::string& authenticationTypeName);
    static void TryShowLoginInformationWindowDeleteUserChoice(Action hideAction, Action confirmAction);
    static void TryShowLoginInformationWindowDeleteUserInformation(Action hideAction);
    static void ShowGoogleLogoutInformationWindow();

    // Rewards. When none wait on the track, the action runs at once; others that are on the screen already
    // are collected before it. Null stands for the usual title.
    static Engine::Task<bool> TryShowCommonRewardWindow(CancellationToken token, Action hideAction,
                                                        RewardsTrack track,
                                                        const RewardTitleInfo* titleInfo = nullptr);
    static void TryShowCommonRewardWindow(Action hideAction, RewardsTrack track,
                                          const RewardTitleInfo* titleInfo = nullptr);

    // What the player can get
    void TryShowBoosterWindow(BoosterType boosterType, bool momentOfNeed);
    void TryShowEnergyWindow();
    void ShowUpgradeWindow(bool openedManually, Action startLevelCallback);
    void TryShowShopWindow(std::function<void(ShopWindow&)> onShowAction, const std::string& source);
    static void TryShowShopMomentOfNeedWindow(int32_t requiredCount, const std::string& source,
                                              CurrencyType currencyType);
    void TryShowNoAdsOfferWindow(Action onHideAction);
    Engine::Task<bool> ShowNoAdsOfferWindowAsync();
    void TryShowPurchaseFailedWindow(PurchaseFailReason failReason);
    /// Without an offer the action hears of a failure at once.
    Engine::Promise<bool> TryShowSaleWindow(std::shared_ptr<const PurchaseInfo> purchaseInfo,
                                            const std::string& reason,
                                            std::function<void(const SaleWindowFinishResult&)> onHideAction);
    /// The offer, and after it what was bought or why that failed.
    Engine::Task<bool> RunSaleWindowFlow(std::shared_ptr<const PurchaseInfo> purchaseInfo,
                                         std::string saleWindowOpenReason, CancellationToken token = {});
    void ShowOneTimeOfferConfirmWindow(const std::string& saleName, std::function<void(bool)> hideCallback);

protected:
    virtual void OnWindowHide(const WindowHide&) {}

    static Engine::Task<bool> WaitFor(Engine::Promise<bool> outcome, CancellationToken token);

private:
    static Engine::Promise<bool> Logged(const std::function<Engine::Promise<bool>()>& request);
    static void PauseFor(const BaseWindow& window);
};

}  // namespace Rerorod
