#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/debug/cheats/CheatsGroup.h"

/// Cheats for what the player owns and can buy.
namespace Rerorod {

struct SaleState;

/// Coins.
class BalanceCheatsSubGroup final : public CheatsGroup {
public:
    BalanceCheatsSubGroup();
};

/// Lives; they can be set above the maximum.
class EnergyCheatsSubGroup final : public CheatsGroup {
public:
    EnergyCheatsSubGroup();

private:
    static void SetNewEnergyAmount(int32_t amount);
};

/// Its fields add to the booster that is chosen.
class BoostersCheatsSubGroup final : public CheatsGroup {
public:
    static constexpr int ColumnsNumber = 2;
    static constexpr size_t FirstSelectedItem = 1;

    BoostersCheatsSubGroup();

private:
    void AddBoosterChoice();
    void OnBoosterSelected(const std::string& name);
    void AddEndlessBooster(int32_t minutes) const;
    void DisableEndlessBoosters() const;

    const std::vector<BoosterType> _boosterTypes;
    BoosterType _selectedBoosterType = BoosterType::None;
};

/// The channel of payments.
class IapCheatsSubGroup final : public CheatsGroup {
public:
    IapCheatsSubGroup();
};

/// Tells which sales run, and what those wait for that cannot be seen yet.
class SalesCheatsSubGroup final : public CheatsGroup {
public:
    SalesCheatsSubGroup();

private:
    static std::string LogAllSalesState();
    static std::string GetSaleStatus(const SaleState& sale);
};

}  // namespace Rerorod
