/*
 * Stands between the screens and the CurrencyController: it compares a price with the balance,
 * spends only if nothing is missing, and otherwise reports the shortfall. That shortfall is what
 * the shop windows are opened with. The balance itself is not kept here but read from the
 * controller on each call.
 */
#include "game/screens/rewards/CurrencyManager.h"

#include "game/core/rewards/CurrencyController.h"
#include "game/core/state/GameState.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/shop/window/ShopWindow.h"

namespace Rerorod {

CurrencyManager::CurrencyManager(std::shared_ptr<CommonWindowsHelper> windowsHelper)
    : _windowsHelper(std::move(windowsHelper)) {
    Name = "CurrencyManager";
}

int32_t CurrencyManager::GetCurrencyValue(CurrencyType type) const {
    return GameState::Instance().CurrencyController->GetCurrencyValue(type);
}

bool CurrencyManager::IsEnough(CurrencyType type, int32_t count) const {
    return GameState::Instance().CurrencyController->IsEnough(type, count);
}

// With a balance of 30, a price of 100 gives 70. A price that can be paid gives 0, not a negative
// number.
int32_t CurrencyManager::GetCurrencyCountToBuy(CurrencyType type, int32_t price) const {
    return IsEnough(type, price) ? 0 : price - GetCurrencyValue(type);
}

bool CurrencyManager::TrySpendCurrency(CurrencyType type, int32_t count, int32_t& insufficientCount,
                                       const std::string& sink) {
    // Written on success too, where it becomes 0, so callers need not clear it.
    insufficientCount = GetCurrencyCountToBuy(type, count);
    if (insufficientCount > 0) return false;
    GameState::Instance().CurrencyController->SpendCurrency(type, count, sink);
    return true;
}

bool CurrencyManager::TrySpendCoins(int32_t count, const std::string& sink) {
    int32_t missing = 0;
    return TrySpendCurrency(CurrencyType::Soft, count, missing, sink);
}

void CurrencyManager::ShowCurrencyStoreWindow(CurrencyType type, int32_t requiredCount,
                                              const std::string& source) const {
    const Engine::Ref<WindowController> current = WindowManager::Get().CurrentWindow();
    // The player is already in the shop, so no second window is put on top.
    if (current && current->Owner().GetComponent<ShopWindow>()) return;
    // Only coins without a stated need lead to the plain shop. A need of 70 coins, or another
    // currency even with a count of 0, goes to the window for a moment of need.
    if (type == CurrencyType::Soft && requiredCount == 0)
        _windowsHelper->TryShowShopWindow({}, source);
    else
        CommonWindowsHelper::TryShowShopMomentOfNeedWindow(requiredCount, source, type);
}

bool CurrencyManager::SpendCoinsOrShowShop(int32_t price, const std::string& sink,
                                           const std::string& shopSource) {
    int32_t missing = 0;
    const auto manager = GameState::TryGetManager<CurrencyManager>();
    if (manager && manager->TrySpendCurrency(CurrencyType::Soft, price, missing, sink)) return true;
    // Reached also when the scene has no manager; then nothing was spent and missing is still 0.
    // The result is false even if the player buys coins afterwards, so the caller has to try
    // again.
    CommonWindowsHelper::TryShowShopMomentOfNeedWindow(missing, shopSource, CurrencyType::Soft);
    return false;
}

}  // namespace Rerorod
