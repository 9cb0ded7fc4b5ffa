#pragma once

#include "game/basics/enums/RewardEnums.h"
#include "game/debug/cheats/CheatsGroup.h"

namespace Rerorod {

/// Cheats for boosters. Its fields add to the one that is chosen.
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

}  // namespace Rerorod
