#pragma once

#include <memory>

namespace Rerorod {

/// A limit of a kitchen level. It reports what is left as LevelTypeProgress. When nothing is, it completes a
/// level whose target is reached; otherwise it fires the event on which the session offers a last chance.
class BaseLevelTypeHandler : public std::enable_shared_from_this<BaseLevelTypeHandler> {
public:
    virtual ~BaseLevelTypeHandler() = default;

    virtual void DeInit() = 0;
    virtual void FrameUpdate() = 0;
    virtual void GoOn() = 0;
    virtual void FireStatus() = 0;
    virtual bool IsLevelActive() const = 0;
    /// Uses the limit up.
    virtual void LoseByTarget() = 0;

protected:
    /// Wins the level if its target is met. True when it is not, and the player is due a last chance.
    static bool SettleAtLimit();
};

}  // namespace Rerorod
