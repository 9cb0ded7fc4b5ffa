#pragma once

#include <string>

#include "game/basics/enums/RewardEnums.h"
#include "game/core/shop/ICoinPurse.h"
#include "game/core/state/BaseManager.h"

namespace Rerorod {

class CommonWindowsHelper;

/// How a scene's screens take the player's coins: only when there are enough, and with the way to the shop
/// for those who are short.
class CurrencyManager : public BaseManager, public ICoinPurse {
public:
    explicit CurrencyManager(std::shared_ptr<CommonWindowsHelper> windowsHelper);

    /// Counters keep their number while rewards are on their way to them.
    bool FreezeViews = false;

    int32_t GetCurrencyValue(CurrencyType type) const;
    bool IsEnough(CurrencyType type, int32_t count) const;
    /// What the player lacks.
    int32_t GetCurrencyCountToBuy(CurrencyType type, int32_t price) const;

    /// Spends all of it or nothing.
    bool TrySpendCurrency(CurrencyType type, int32_t count, int32_t& insufficientCount,
                          const std::string& sink);
    bool TrySpendCoins(int32_t count, const std::string& sink) override;
    void ShowCurrencyStoreWindow(CurrencyType type, int32_t requiredCount, const std::string& source) const;
    /// Spends with the scene's manager, or else opens the shop for what is missing.
    static bool SpendCoinsOrShowShop(int32_t price, const std::string& sink, const std::string& shopSource);

private:
    std::shared_ptr<CommonWindowsHelper> _windowsHelper;
};

}  // namespace Rerorod
