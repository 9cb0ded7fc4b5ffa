#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/basics/ids/SoundId.h"
#include "game/core/windows/BaseWindow.h"
#include "game/screens/shop/window/ShopSubWindow.h"

namespace Rerorod {

class CurrencyUI;
class LoadingAnim;
struct PurchaseStarted;
struct PurchaseStateUpdated;

/// The shop. It stays open while the player buys, shows that a payment is on its way, and then what came of
/// it. When it was opened because coins were lacking, it closes after the first purchase, so that the player
/// is back where the coins were needed.
class ShopWindow : public BaseManagedWindow {
public:
    static constexpr const char* ShowShopFromAdSource = "first_interstitial";

    std::vector<Engine::Ref<ShopSubWindow>> SubWindows;
    Engine::Ref<Rerorod::LoadingAnim> LoadingAnim;
    /// May be missing.
    Engine::Ref<Rerorod::CurrencyUI> CurrencyUI;
    bool PlaySound = true;
    SoundId WindowOpenSound{"Store_Open", "Common"};
    SoundId SuccessfullyBuy{"Store_Buy", "Common"};

    /// Shows the window, too.
    void Init(int32_t requiredCount, const std::string& source);
    void ShowMainWindow();
    /// How many the player lacked.
    int32_t RequiredCoinsCount() const { return _requiredCoinsCount; }
    static bool IsActiveNoAdsView();

    /// The first page of that class; empty when there is none.
    template <class T>
    Engine::Ref<T> GetSubWindow() const {
        for (const auto& page : SubWindows) {
            if (T* found = dynamic_cast<T*>(page.Get())) return found;
        }
        return nullptr;
    }

    void OnEnable() override;
    void OnDisable() override;

private:
    void InitWindow() override {}
    void DeInitWindow() override;

    void OnPurchaseStarted(const PurchaseStarted&);
    void OnPurchaseStateUpdated(const PurchaseStateUpdated& event);
    void FinishPurchase(const PurchaseStateUpdated& event);

    int32_t _requiredCoinsCount = 0;
};

}  // namespace Rerorod
