#pragma once

#include "game/basics/enums/LevelEnums.h"
#include "game/core/state/StateController.h"

namespace Rerorod {

class OrvantaContext;
struct MultiplicationInfo;
struct SkillCheckConfig;

/// Says whether the win window offers its wheel for so many coins at such a level, and by how much each of
/// the wheel's positions multiplies them.
class SkillCheckController : public StateController<BaseState> {
public:
    SkillCheckController(GameState& owner, OrvantaContext& context);
    ~SkillCheckController() override;

    bool CanShowSkillCheckBlock(int32_t coins, int32_t level) const;
    /// 0 where there is no wheel; 1 for a position that the config forgot.
    float GetMultiplicationRewards(SkillCheckPosition position, float curCoins, int32_t curLevel) const;

    void Init() override { TryRefreshConfig(); }
    void TryRefreshConfig() override;

private:
    const MultiplicationInfo* FindInfo(float coins, int32_t level) const;

    OrvantaContext& _context;
    std::shared_ptr<const SkillCheckConfig> _config;
};

}  // namespace Rerorod
