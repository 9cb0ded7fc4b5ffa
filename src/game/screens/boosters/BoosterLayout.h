#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/objects/Ref.h"
#include "game/basics/enums/RewardEnums.h"
#include "runtime/OrderedSet.h"

namespace Rerorod {

class SelectableBoosterButton;

/// The row of boosters from which the player chooses before a level. Crosswords have none.
class BoosterLayout : public Engine::Component {
public:
    /// One for each button, in their order.
    std::vector<BoosterType> BoosterTypes;

    // From Init on
    std::vector<Engine::Ref<SelectableBoosterButton>> BoosterButtons;
    std::vector<BoosterType> RecommendedBoosters;

    static bool CanShow();
    /// After a lost level other boosters are recommended.
    void Init(bool isLost);

    std::vector<BoosterType> ActiveBoosters() const;
    int32_t SelectedBoostersCount() const;
    bool AllBoostersSelected() const;
    bool AreAllBoostersSelected() const { return AllBoostersSelected(); }
    bool AllUnlockedBoostersSelected() const;

    void ForceSelectBooster(BoosterType type, bool lockAfter, bool isSelectedByAd);
    void ForceSelectBoosters(const std::vector<BoosterType>& boosters, bool lockAfter, bool isSelectedByAd);
    void TryPreSelectBoosters(const Runtime::OrderedSet<BoosterType>& preselectedBoosters);
    void TryLockBoosters();
};

}  // namespace Rerorod
