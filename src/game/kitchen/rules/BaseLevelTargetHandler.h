#pragma once

#include <cstdint>
#include <functional>
#include <memory>

#include "game/screens/level/KitchenRules.h"

namespace Rerorod {

struct LevelTargetInfo;

/// Counts what a kitchen level asks for, from its making until DeInit, and reports each step as
/// LevelTargetProgressChanged.
class BaseLevelTargetHandler : public ILevelTarget {
public:
    /// Without one the level is always active.
    using LevelActiveCheck = std::function<bool()>;

    BaseLevelTargetHandler(const BaseLevelTargetHandler&) = delete;

    int32_t CurLevelTarget() const override { return _curLevelTarget; }
    int32_t CurLevelTargetProgress() const override { return _curLevelTargetProgress; }
    bool CurLevelActive() const { return !_isLevelActive || _isLevelActive(); }

protected:
    BaseLevelTargetHandler(int32_t target, LevelActiveCheck activeCheck)
        : _curLevelTarget(target), _isLevelActive(std::move(activeCheck)) {}

    /// Only while the level is active.
    void AddProgress(int32_t amount);

private:
    const int32_t _curLevelTarget;
    const LevelActiveCheck _isLevelActive;
    int32_t _curLevelTargetProgress = 0;
};

/// The one that counts that target, while the level is being played.
std::shared_ptr<BaseLevelTargetHandler> CreateLevelTargetHandler(const LevelTargetInfo& target);

}  // namespace Rerorod
