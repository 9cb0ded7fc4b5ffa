/*
 * Opens the game's common windows, each with the set-up it needs. Apart from the forced update,
 * requests go through ShowWindow, which logs a throw, takes the pause and runs the set-up lambda;
 * that lambda prepares the window and usually ends in ShowThen. Set-ups capture by value so that
 * they can run after the call has returned, and what they report back travels in shared_ptr cells.
 * WaitFor turns a window's promise into a cancellable task, on which the longer flows for login,
 * rewards and sales build.
 */
#include "game/screens/dialogs/CommonWindowsHelper.h"

#include "engine/objects/World.h"
#include "engine/tasks/Waits.h"
#include "game/core/rewards/RewardsController.h"
#include "game/core/shop/PurchasesController.h"
#include "game/core/shop/SalesSubController.h"
#include "game/core/state/DefsController.h"
#include "game/core/state/GameState.h"
#include "game/core/state/PauseController.h"
#include "game/events/WindowEvents.h"
#include "game/screens/account/login/LoginInformationWindow.h"
#include "game/screens/account/login/LoginScreen.h"
#include "game/screens/account/login/LoginWindow.h"
#include "game/screens/boosters/BoosterWindow.h"
#include "game/screens/dialogs/AttPreviewWindow.h"
#include "game/screens/dialogs/ErrorWindow.h"
#include "game/screens/dialogs/ExitConfirmationWindow.h"
#include "game/screens/dialogs/ForceUpdateWindow.h"
#include "game/screens/dialogs/PrivacyPreviewWindow.h"
#include "game/screens/lives/LifePurchaseWindow.h"
#include "game/screens/rewards/RewardWindow.h"
#include "game/screens/room/upgrades/UpgradesWindow.h"
#include "game/screens/shop/PurchaseFailWindow.h"
#include "game/screens/shop/offers/NoAdsOfferWindow.h"
#include "game/screens/shop/offers/OneTimeOfferConfirmWindow.h"
#include "game/screens/shop/offers/SaleWindow.h"
#include "game/screens/shop/window/ShopWindow.h"
#include "ql/core/EventManager.h"
#include "ql/log/Log.h"

namespace Rerorod {

namespace {

// Lets code that knows just the SystemDialogs interface reach these windows. The methods hold no
// state and forward to the static functions of the helper or to WindowManager.
const struct DialogsForRules final : SystemDialogs {
    void OpenError(ErrorWindowType type, const std::string& devErrorText, Action hideAction) const override {
        CommonWindowsHelper::ShowErrorWindow(type, devErrorText, std::move(hideAction));
    }
    void OpenForceUpdate(const std::string& storeLink, ForceUpdateReason reason,
                         Action closeAction) const override {
        // Goes straight to WindowManager, so the game is not paused for this window. Setup
        // registers closeAction and shows the window itself, which is why no ShowThen follows.
        WindowManager::Get().ShowWindow<ForceUpdateWindow>(
            [=](ForceUpdateWindow& window) { window.Setup(storeLink, reason, closeAction); });
    }
    Engine::Task<bool> OpenRewards() const override {
        // The null hide action means that this does not wait for a RewardWindow that is already
        // open.
        return CommonWindowsHelper::TryShowCommonRewardWindow(Engine::CancellationToken(), nullptr,
                                                              RewardsTrack::General);
    }
    Engine::Task<bool> OpenLoginScreen() const override { return CommonWindowsHelper::TryShowLoginScreen(); }
    Engine::Task<bool> OpenLoginWarning() const override {
        return CommonWindowsHelper::TryShowLoginWindow(LoginWindow::Mode::AreYouSure);
    }
} dialogsForRules{};

/// For windows whose set-up needs to know nothing.
template <class T>
Engine::Promise<bool> ShowPlainWindow(const CommonWindowsHelper::Action& hideAction = {}) {
    // T needs an Init without arguments. The lambda copies hideAction, because the reference may
    // be gone when the set-up runs.
    return CommonWindowsHelper::ShowWindow<T>([hideAction](T& window) {
        window.Init();
        CommonWindowsHelper::ShowThen(window, hideAction);
    });
}

}  // namespace

CommonWindowsHelper::CommonWindowsHelper() {
    // OnWindowHide is virtual, so the pointer to it reaches the override of a derived helper. The
    // subscription holds a plain this and has to end before the object does.
    QL::EventManager::Subscribe<WindowHide>(this, {this, &CommonWindowsHelper::OnWindowHide});
}

CommonWindowsHelper::~CommonWindowsHelper() {
    DeInit();
}

void CommonWindowsHelper::DeInit() {
    // The destructor calls this again after an explicit DeInit, so it must stand being repeated.
    QL::EventManager::Unsubscribe<WindowHide>({this, &CommonWindowsHelper::OnWindowHide});
}

void CommonWindowsHelper::ShowThen(BaseWindow& window, Action hideAction) {
    // An empty action is not registered, as calling an empty std::function throws.
    if (hideAction) window.Controller()->Hidden().Then(std::move(hideAction));
    window.Controller()->Show();
}

Engine::Task<bool> CommonWindowsHelper::WaitFor(Engine::Promise<bool> outcome, CancellationToken token) {
    // The lambda may refer to outcome because the coroutine keeps its parameters until it ends.
    // Cancelling gives up only the wait: the window is not hidden here, and Value is not read from
    // an unsettled promise.
    const bool isOver = co_await Engine::Until([&] { return outcome.IsSettled(); }, token);
    if (!isOver) co_return false;
    co_return outcome.Value();
}

Engine::Promise<bool> CommonWindowsHelper::Logged(const std::function<Engine::Promise<bool>()>& request) {
    try {
        // Catches only what is thrown before the promise is returned. The exception is traced and
        // passed on, so callers still have to deal with it.
        return request();
    } catch (...) {
        QL::Log::TraceException(Runtime::ExceptionPtr::Current(), true);
        throw;
    }
}

void CommonWindowsHelper::PauseFor(const BaseWindow& window) {
    if (PauseController* pause = PauseController::Instance()) pause->PauseBy(window.Controller().Get());
}

// Errors and questions

void CommonWindowsHelper::ShowErrorWindow(ErrorWindowType type, const std::string& devErrorText,
                                          Action hideAction) {
    ShowWindow<ErrorWindow>([=](ErrorWindow& window) {
        // The window gets hideAction through Setup, which registers it. Giving it to ShowThen as
        // well would run it twice.
        window.Setup(type, devErrorText, hideAction);
        ShowThen(window);
    });
}

void CommonWindowsHelper::TryShowExitConfirmationWindow() {
    ShowPlainWindow<ExitConfirmationWindow>();
}

// The start waits for the action, so it also runs when the window could not be shown; but not when
// the player quits in front of it.
void CommonWindowsHelper::ShowAttPreviewWindow(Action hideAction) {
    const bool isWanted = GameState::Instance().DefsController->AttWindowInfo()->ShowWindow;
    // Shared, because the set-up and the continuation both use it and may run after this function
    // has returned.
    const auto wasShown = std::make_shared<bool>(false);
    const Setup<AttPreviewWindow> setup = [wasShown](AttPreviewWindow& window) {
        window.Init();
        ShowThen(window);
        *wasShown = true;
    };
    const auto outcome = isWanted ? ShowWindow(setup) : Engine::Promise<bool>::Resolved(false);
    outcome.Then([hideAction, wasShown](bool hasHidden) {
        // Switched off: the outcome is false and nothing was shown, so the action runs. Shown and
        // hidden: true, so it runs. Shown but ended with its scene: false with wasShown set, so it
        // does not.
        if (hideAction && (hasHidden || !*wasShown)) hideAction();
    });
}

void CommonWindowsHelper::ShowPrivacyPreviewWindow(Action hideAction) {
    ShowPlainWindow<PrivacyPreviewWindow>(hideAction);
}

// The account

Engine::Task<bool> CommonWindowsHelper::TryShowLoginWindow(LoginWindowMode mode, CancellationToken token,
                                                           Action hideAction) {
    return ShowWindowAsync<LoginWindow>(
        [=](LoginWindow& window) {
            window.Init(mode);
            ShowThen(window, hideAction);
        },
        token);
}

Engine::Task<bool> CommonWindowsHelper::TryShowLoginScreen(CancellationToken token) {
    const auto noLoginError = std::make_shared<bool>(false);
    const Setup<LoginScreen> setup = [noLoginError](LoginScreen& screen) {
        screen.Init();
        // The answer is read while the screen still exists; after the wait the reference could no
        // longer be relied on.
        ShowThen(screen, [noLoginError, &screen] { *noLoginError = screen.NoLoginError(); });
    };
    const Engine::Task<bool> showing = ShowWindowAsync(setup, token);
    co_await showing;
    // The result of the wait itself is not used. If the wait ends before the screen hides, or no
    // screen opens, the flag keeps its initial false.
    co_return *noLoginError;
}

void CommonWindowsHelper::TryShowLoginInformationWindowLogoutChoice(
    Action hideAction, Action confirmAction, const std::string& authenticationTypeName) {
    // LoginInformationWindow serves four cases, and the Init function called selects one. The two
    // choices hand confirmAction to the window, while hideAction is tied to the hiding and not to
    // a button.
    ShowWindow<LoginInformationWindow>([=](LoginInformationWindow& window) {
        window.InitLogoutChoice(confirmAction, authenticationTypeName);
        ShowThen(window, hideAction);
    });
}

void CommonWindowsHelper::TryShowLoginInformationWindowLogoutInformation(
    Action hideAction, const std::string& authenticationTypeName) {
    ShowWindow<LoginInformationWindow>([=](LoginInformationWindow& window) {
        window.InitLogoutInformation(authenticationTypeName);
        ShowThen(window, hideAction);
    });
}

void CommonWindowsHelper::TryShowLoginInformationWindowDeleteUserChoice(Action hideAction,
                                                                        Action confirmAction) {
    ShowWindow<LoginInformationWindow>([=](LoginInformationWindow& window) {
        window.InitDeleteUserChoice(confirmAction);
        ShowThen(window, hideAction);
    });
}

void CommonWindowsHelper::TryShowLoginInformationWindowDeleteUserInformation(Action hideAction) {
    ShowWindow<LoginInformationWindow>([=](LoginInformationWindow& window) {
        window.InitDeleteUserInformation();
        ShowThen(window, hideAction);
    });
}

void CommonWindowsHelper::ShowGoogleLogoutInformationWindow() {
    // With no set-up given, ShowWindow shows the window itself.
    ShowWindow<GoogleLogoutInstructionWindow>();
}

// Rewards

Engine::Task<bool> CommonWindowsHelper::TryShowCommonRewardWindow(CancellationToken token, Action hideAction,
                                                                  RewardsTrack track,
                                                                  const RewardTitleInfo* titleInfo) {
    // Copied before the first co_await, since the caller's object may be gone when the coroutine
    // resumes.
    const RewardTitleInfo title = titleInfo ? *titleInfo : RewardTitleInfo::Default;
    // A late payment's goods may be on the screen. Whoever goes on after the rewards does so all the same.
    while (const auto other = hideAction ? Engine::World::Get().FindComponent<RewardWindow>() : nullptr) {
        // The loop looks again after each close, as another RewardWindow may have opened
        // meanwhile.
        const Engine::Promise<bool> closed = other->Controller()->Closed();
        const bool hasHidden = co_await closed;
        // Here hideAction is dropped: whoever waited is cancelled, or the window did not end by
        // hiding.
        if (!hasHidden || token.IsCancelled()) co_return false;
    }
    // Has to come after the wait, because the window that just closed may have collected the
    // rewards of this track.
    if (!GameState::Instance().RewardsController->HasPendingRewards(track)) {
        if (hideAction) hideAction();
        // False says that no window opened, although hideAction has already run.
        co_return false;
    }
    const Setup<RewardWindow> setup = [track, title, hideAction](RewardWindow& window) {
        window.BaseInit(track);
        window.Init(title);
        ShowThen(window, hideAction);
    };
    const Engine::Task<bool> showing = ShowWindowAsync(setup, token);
    co_return co_await showing;
}

void CommonWindowsHelper::TryShowCommonRewardWindow(Action hideAction, RewardsTrack track,
                                                    const RewardTitleInfo* titleInfo) {
    // The token as first argument selects the coroutine overload and not this function again. The
    // result is dropped, so hideAction is the caller's only sign of the end.
    TryShowCommonRewardWindow(CancellationToken(), std::move(hideAction), track, titleInfo).Forget();
}

// What the player can get

void CommonWindowsHelper::TryShowBoosterWindow(BoosterType boosterType, bool momentOfNeed) {
    ShowWindow<BoosterWindow>([=](BoosterWindow& window) {
        window.InitWindow(boosterType, momentOfNeed);
        ShowThen(window);
    });
}

void CommonWindowsHelper::TryShowEnergyWindow() {
    // No ShowThen follows, so showing the window is left to Init. The same goes for the two
    // ShopWindow set-ups below.
    ShowWindow<LifePurchaseWindow>([](LifePurchaseWindow& window) { window.Init(); });
}

void CommonWindowsHelper::ShowUpgradeWindow(bool openedManually, Action startLevelCallback) {
    ShowWindow<UpgradesWindow>([=](UpgradesWindow& window) {
        window.Init(openedManually, startLevelCallback);
        ShowThen(window);
    });
}

void CommonWindowsHelper::TryShowShopWindow(std::function<void(ShopWindow&)> onShowAction,
                                            const std::string& source) {
    ShowWindow<ShopWindow>([=](ShopWindow& window) {
        // The 0 stands where TryShowShopMomentOfNeedWindow passes its required count. onShowAction
        // runs after Init and so gets a prepared window.
        window.Init(0, source);
        if (onShowAction) onShowAction(window);
    });
}

void CommonWindowsHelper::TryShowShopMomentOfNeedWindow(int32_t requiredCount, const std::string& source,
                                                        CurrencyType) {
    ShowWindow<ShopWindow>([=](ShopWindow& window) { window.Init(requiredCount, source); });
}

void CommonWindowsHelper::TryShowNoAdsOfferWindow(Action onHideAction) {
    ShowPlainWindow<NoAdsOfferWindow>(onHideAction);
}

Engine::Task<bool> CommonWindowsHelper::ShowNoAdsOfferWindowAsync() {
    // The same window as in TryShowNoAdsOfferWindow, but the caller learns of its end through the
    // task instead of an action.
    return WaitFor(ShowPlainWindow<NoAdsOfferWindow>(), {});
}

void CommonWindowsHelper::TryShowPurchaseFailedWindow(PurchaseFailReason failReason) {
    ShowWindow<PurchaseFailWindow>([=](PurchaseFailWindow& window) {
        window.Setup(failReason);
        ShowThen(window);
    });
}

Engine::Promise<bool> CommonWindowsHelper::TryShowSaleWindow(
    std::shared_ptr<const PurchaseInfo> purchaseInfo, const std::string& reason,
    std::function<void(const SaleWindowFinishResult&)> onHideAction) {
    // The null check has to come first, since CanShow is given the pointer. On this path the
    // action runs before the function returns, so callers must have their state ready for it.
    if (!purchaseInfo || !SaleWindow::CanShow(purchaseInfo)) {
        if (onHideAction) onHideAction({SaleWindowCloseReason::Failed, PurchaseFailReason::Unknown});
        return Engine::Promise<bool>::Resolved(false);
    }
    // Holding self keeps the helper alive until the set-up has run. It requires that a shared_ptr
    // owns the helper; otherwise shared_from_this throws.
    return ShowWindow<SaleWindow>([=, self = shared_from_this()](SaleWindow& window) {
        window.Setup(*self, purchaseInfo, reason, onHideAction);
        ShowThen(window);
    });
}

Engine::Task<bool> CommonWindowsHelper::RunSaleWindowFlow(std::shared_ptr<const PurchaseInfo> purchaseInfo,
                                                          std::string saleWindowOpenReason,
                                                          CancellationToken token) {
    using Reason = SaleWindowCloseReason;
    // Stays empty until the sale window or a refused offer reports a result, which tells "no
    // answer" apart from a failure.
    const auto result = std::make_shared<std::optional<SaleWindowFinishResult>>();
    const Engine::Promise<bool> outcome = TryShowSaleWindow(
        purchaseInfo, saleWindowOpenReason, [result](const SaleWindowFinishResult& told) { *result = told; });
    const bool hasHidden = co_await WaitFor(outcome, token);
    // Without an answer, or once cancelled, the flow stops before the sales controller hears of a
    // closed offer.
    if (!*result || token.IsCancelled()) co_return false;

    // Also reached when no window opened. For a null purchaseInfo the result is Failed with
    // Unknown and hasHidden is false, so this call is made, the failure window is requested and
    // the flow ends with false.
    GameState::Instance().PurchasesController->SalesSubController->OnOneTimeOfferClosed();
    const Reason reason = (*result)->Reason;
    if (reason == Reason::Failed) TryShowPurchaseFailedWindow((*result)->FailReason);
    // Only purchases with money or hard currency get the PurchaseResult title. Ad and free offers
    // pass null, which becomes the default title.
    const bool isPaid = reason == Reason::BoughtIapSale || reason == Reason::BoughtHardSale;
    if (isPaid || reason == Reason::BoughtAdSale || reason == Reason::BoughtFreeSale) {
        const RewardTitleInfo* title = isPaid ? &RewardTitleInfo::PurchaseResult : nullptr;
        const Engine::Task<bool> rewards =
            TryShowCommonRewardWindow(token, nullptr, RewardsTrack::AllPurchases, title);
        co_await rewards;
    }
    // Tells whether the offer itself was hidden. The outcome of the reward window does not count,
    // and the failure window is not waited for.
    co_return hasHidden && !token.IsCancelled();
}

void CommonWindowsHelper::ShowOneTimeOfferConfirmWindow(const std::string& saleName,
                                                        std::function<void(bool)> hideCallback) {
    ShowWindow<OneTimeOfferConfirmWindow>([=](OneTimeOfferConfirmWindow& window) {
        // hideCallback takes a bool, which a plain hide action could not supply, so the window
        // receives it and ShowThen gets none.
        window.Init(saleName, hideCallback);
        ShowThen(window);
    });
}

}  // namespace Rerorod
