#pragma once

#include <cstdint>

#include "engine/tasks/Promise.h"

namespace Rerorod {

/// What a level's session asks of a kitchen. Levels of words have none of it.

/// Ends the level when its time or its visitors run out.
class ILevelLimits {
public:
    virtual ~ILevelLimits() = default;

    virtual void FrameUpdate() {}
    virtual void DeInit() {}
    /// After a last chance: a limit to which it has added nothing is reached again.
    virtual void GoOn() {}
    /// Announces what is left.
    virtual void FireStatus() = 0;
    virtual bool HasTimeLimit() const { return false; }
    virtual void LoseByTarget() = 0;
    /// Restarts the clock, where the level has one.
    virtual void UpdateTimer(float seconds) = 0;
};

/// Counts the way to the level's target.
class ILevelTarget {
public:
    virtual ~ILevelTarget() = default;

    virtual void DeInit() {}
    virtual bool CountsMoney() const { return false; }
    virtual int32_t CurLevelTarget() const = 0;
    virtual int32_t CurLevelTargetProgress() const = 0;
    bool IsCompleteLevelTarget() const { return CurLevelTargetProgress() >= CurLevelTarget(); }
};

/// The manager of a kitchen's visitors.
class IKitchenVisitors {
public:
    virtual ~IKitchenVisitors() = default;

    /// Sends them away, and tells when the last one has gone.
    virtual Engine::Promise<> FinishVisitors() = 0;
};

}  // namespace Rerorod
