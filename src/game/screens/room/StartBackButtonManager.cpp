/*
 * Answers the back button on the main screen: it refuses while a purchase spinner is active, and
 * otherwise goes back or, failing that, tries to ask about leaving.
 */
#include "game/screens/room/StartBackButtonManager.h"

#include "game/common_ui/views/LoadingAnim.h"
#include "game/screens/dialogs/CommonWindowsHelper.h"
#include "game/screens/shop/offers/BasePurchasesPackWindow.h"
#include "game/screens/shop/window/ShopWindow.h"

namespace Rerorod {

namespace {

bool IsActivePurchaseLoadingAnim() {
    // With no window open the pointer is null, both casts give null, and the empty spinner makes
    // the result false.
    const auto top = WindowManager::Get().CurrentWindow();
    const BaseWindow* window = top ? top->Window().Get() : nullptr;
    Engine::Ref<LoadingAnim> spinner;
    if (const auto* shop = dynamic_cast<const ShopWindow*>(window)) spinner = shop->LoadingAnim;
    if (const auto* offer = dynamic_cast<const BasePurchasesPackWindow*>(window))
        spinner = offer->LoadingAnim;
    return spinner && spinner->Owner().IsActive();
}

}  // namespace

bool StartBackButtonManager::TryGoToBack() {
    if (IsActivePurchaseLoadingAnim()) return false;
    // The result is true even when the base had nowhere to go back to.
    if (!BaseBackButtonManager::TryGoToBack()) CommonWindowsHelper::TryShowExitConfirmationWindow();
    return true;
}

}  // namespace Rerorod
